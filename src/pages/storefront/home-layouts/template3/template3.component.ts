/*
 * Adds two things to the cart layout for its template: the shop type's name and a handler that
 * opens the cart. The name is read once, when the layout is created, so a shop type chosen later
 * appears only in a new instance.
 */
import { Component } from '@angular/core';
import { LabelnamePipe } from '../../../../components/pipes/labelname.pipe.ts';
import { IconComponent } from '../../../../components/widgets/icon/icon.component.ts';
import { HomeLayoutWithCart } from '../cart-layout.ts';
import { provideHomeLayout } from '../home-layout.ts';
import { LAYOUT_PARTS } from '../parts/parts.ts';

/** A layout that starts with a large search button. */
@Component({
  selector: 'app-food-delivery-home-template3',
  templateUrl: './template3.component.html',
  styleUrls: ['../../food-delivery-home/food-delivery-home.page.css', './template3.component.css'],
  imports: [IconComponent, LabelnamePipe, LAYOUT_PARTS],
  providers: [provideHomeLayout(() => Template3Component)],
})
export class Template3Component extends HomeLayoutWithCart {
  /** The name of the chosen shop type. */
  protected readonly shopType = this.values.shopType.Name ?? '';

  /**
   * Gives the template a name of its own for the inherited `goToCart`.
   */
  protected shopping_cart(): void {
    this.goToCart();
  }
}
