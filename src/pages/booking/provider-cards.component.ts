/*
 * Takes a paged list of providers from its parent and reports the chosen provider back.
 */
import { Component, input, output } from '@angular/core';
import { SHARED } from '../../components/shared.ts';
import type { ServiceProvider } from '../../records/booking.ts';
import type { PagedList } from '../../utility/lists/paged-list.ts';

@Component({
  selector: 'app-provider-cards',
  templateUrl: './provider-cards.component.html',
  imports: [SHARED],
})
export class ProviderCardsComponent {
  /**
   * The reply type is `unknown` because only the providers matter here, not the reply they were
   * read from.
   */
  readonly list = input.required<PagedList<ServiceProvider, unknown>>();
  /** The label key of the text for an empty list. */
  readonly hint = input('');
  readonly chosen = output<ServiceProvider>();
}
