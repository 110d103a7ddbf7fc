import { Component } from '@angular/core';
import { LabelnamePipe } from '../../../../components/pipes/labelname.pipe.ts';
import { IconComponent } from '../../../../components/widgets/icon/icon.component.ts';
import { CartLayout } from '../cart-layout.ts';
import { asHomeLayout } from '../home-layout.ts';
import { PARTS } from '../parts/parts.ts';

/** Begins with an invitation to look for food. */
@Component({
  selector: 'app-food-delivery-home-template3',
  templateUrl: './template3.component.html',
  styleUrls: ['../../food-delivery-home/food-delivery-home.page.css', './template3.component.css'],
  imports: [IconComponent, LabelnamePipe, PARTS],
  providers: [asHomeLayout(() => Template3Component)],
})
export class Template3Component extends CartLayout {
  /** Under this name the customer came here. */
  protected readonly shopType = this.values.shopType.Name ?? '';

  protected shopping_cart(): void {
    this.goToCart();
  }
}
