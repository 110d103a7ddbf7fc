/*
 * Prepares the translated texts for the template, and lets the cart button pulse when something is
 * added to the cart. The cart itself is handled by the base class.
 */
import { Component, viewChild, type ElementRef } from '@angular/core';
import { LabelnamePipe } from '../../../../components/pipes/labelname.pipe.ts';
import { IconComponent } from '../../../../components/widgets/icon/icon.component.ts';
import { HomeLayoutWithCart } from '../cart-layout.ts';
import { provideHomeLayout } from '../home-layout.ts';
import { LAYOUT_PARTS } from '../parts/parts.ts';

/**
 * Label keys, not texts. They are shown in this order.
 */
const searchExamples = [
  'title.fooddelivery.foodcategory',
  'food.delivery.supermarketgrocery',
  'title.fooddelivery.fastfood',
  'title.fooddelivery.drinks',
];

/** A layout with a search button that shows examples of what to search for. */
@Component({
  selector: 'app-food-delivery-home-template1',
  templateUrl: './template1.component.html',
  styleUrls: ['../../food-delivery-home/food-delivery-home.page.css', './template1.component.css'],
  imports: [IconComponent, LabelnamePipe, LAYOUT_PARTS],
  providers: [provideHomeLayout(() => Template1Component)],
})
export class Template1Component extends HomeLayoutWithCart {
  /**
   * Both texts are looked up once, when the layout is created. A layout that already exists keeps
   * them if the language changes.
   */
  protected readonly WelcomeText = this.common.getLanguageResoureString('food.delivery.welcome');
  protected readonly SearchText = searchExamples.map((key) => this.common.getLanguageResoureString(key));
  /**
   * Reading this before the view exists throws an error, so `addToCart` must not be called
   * earlier.
   */
  private readonly cartFabBtn = viewChild.required<ElementRef<HTMLElement>>('cartFabBtn');

  /**
   * The button grows to 1.2 times its size and back, twice at 300 ms each, so the pulse lasts 600
   * ms. It then has its normal style again.
   */
  addToCart(): void {
    const pulse = { scale: [1, 1.2, 1] };
    this.cartFabBtn().nativeElement.animate(pulse, { duration: 300, iterations: 2, easing: 'ease-out' });
  }
}
