/*
 * Shows the options of a product and reports what the customer picks. The choices belong to the
 * parent: they come in through a two-way model, and each tap writes a new list back.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, input, model } from '@angular/core';
import { AttributeControlType } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { GoodsOptionChoice } from '../../../records/shop.ts';
import type { ProductAttribute } from '../../../records/storefront.ts';
import { chosenValue, withChoice } from './product-rules.ts';

/**
 * The options of a product, such as sizes and colours. Nothing is preselected, and the server checks whether a required
 * choice is missing.
 */
@Component({
  selector: 'app-variants',
  templateUrl: './variants.component.html',
  imports: [IONIC, NgTemplateOutlet, SHARED],
})
export class VariantsComponent {
  readonly attributes = input.required<readonly ProductAttribute[]>();
  readonly choices = model.required<readonly GoodsOptionChoice[]>();

  /**
   * A template can reach only members of its class, so the enum is exposed here.
   */
  protected readonly Type = AttributeControlType;

  protected chosenValue(attribute: ProductAttribute) {
    // The bare name is the imported function, not this method.
    return chosenValue(this.choices(), attribute);
  }

  protected selectProductAttribute(attribute: ProductAttribute, valueId: number): void {
    // withChoice returns a new array. Changing the old one in place would leave the signal unaware
    // of the change.
    this.choices.update((choices) => withChoice(choices, attribute, valueId));
  }
}
