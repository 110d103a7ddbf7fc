import { Component, input } from '@angular/core';
import { SafeHtmlPipe } from '../../pipes/safe-html.pipe.ts';
import { TitleCasePipe } from '../../pipes/title-case.pipe.ts';

/** A line on the slip of a cart or an order: what, how many of it, and what they cost. Further lines stand between. */
@Component({
  selector: 'app-order-line',
  template: `
    <h3>
      <bdi>{{ name() | titlecase }}</bdi>
    </h3>
    <span class="price">{{ amount() }}</span>
    <small>
      @if (quantity() !== 1) {
        <div>
          <bdi dir="ltr">
            @if (quantity()) {
              {{ quantity() }} ×
            }
            {{ unitPrice() }}
          </bdi>
        </div>
      }
      <ng-content />
      @if (attributes()) {
        <div dir="auto" [innerHTML]="attributes() | safeHtml"></div>
      }
    </small>
  `,
  imports: [SafeHtmlPipe, TitleCasePipe],
  host: { class: 'item' },
})
export class OrderLineComponent {
  readonly name = input.required<string>();
  /** Some servers leave it out of an order: then the price of one unit stands alone. */
  readonly quantity = input.required<number | undefined, unknown>({ transform: (given) => Number(given) || undefined });
  readonly unitPrice = input.required<string>();
  readonly amount = input.required<string>();
  /** What was chosen, as the server writes it. */
  readonly attributes = input<string | null>();
}
