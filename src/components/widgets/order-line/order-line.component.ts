import { Component, input } from '@angular/core';
import { SafeHtmlPipe } from '../../pipes/safe-html.pipe.ts';
import { TitleCasePipe } from '../../pipes/title-case.pipe.ts';

/** A product in a cart or an order: its name, quantity and price. Further details can be put inside. */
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
  /** Undefined if the server sends no quantity. The line below the name then shows only the price of one unit. */
  readonly quantity = input.required<number | undefined, unknown>({ transform: (given) => Number(given) || undefined });
  readonly unitPrice = input.required<string>();
  readonly amount = input.required<string>(); // the price of all units
  /** The chosen options, as HTML from the server. */
  readonly attributes = input<string | null>();
}
