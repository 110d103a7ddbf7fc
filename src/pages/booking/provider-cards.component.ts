import { Component, input, output } from '@angular/core';
import { SHARED } from '../../components/shared.ts';
import type { ServiceProvider } from '../../records/booking.ts';
import type { PagedList } from '../../utility/lists/paged-list.ts';

/** The providers of a list side by side, and how the list goes on. */
@Component({
  selector: 'app-provider-cards',
  templateUrl: './provider-cards.component.html',
  imports: [SHARED],
})
export class ProviderCardsComponent {
  readonly list = input.required<PagedList<ServiceProvider, unknown>>();
  /** What to do when there is none: a label. */
  readonly hint = input('');
  readonly chosen = output<ServiceProvider>();
}
