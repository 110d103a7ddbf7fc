import { NgTemplateOutlet } from '@angular/common';
import { Component, TemplateRef, contentChild, input, output } from '@angular/core';
import { SHARED } from '../../components/shared.ts';
import type { ServiceOverview, ServiceCategory } from '../../records/booking.ts';
import type { PagedList } from '../../utility/lists/paged-list.ts';

type ListedService = ServiceCategory & Partial<Pick<ServiceOverview, 'ShortDescription'>>;

/**
 * Shows a list of services or of service categories as cards. An `ng-template` inside the element is added at the end
 * of each card. Anything else inside is shown only if the list is empty.
 */
@Component({
  selector: 'app-service-cards',
  templateUrl: './service-cards.component.html',
  styleUrl: './service-cards.component.css',
  imports: [NgTemplateOutlet, SHARED],
})
export class ServiceCardsComponent<T extends ListedService> {
  readonly list = input.required<PagedList<T, unknown>>();
  /** The field whose text is shown below the name. */
  readonly textField = input<'Description' | 'ShortDescription'>('ShortDescription');
  /** The label key of the text for an empty list. */
  readonly hint = input('');
  /** Whether the pictures have a transparent background instead of filling their frame. */
  readonly hasCutOutPictures = input(false);
  /** Whether a tap on a card emits `chosen`. */
  readonly hasTappableCards = input(true);
  readonly chosen = output<T>();

  protected readonly cardEndTemplate = contentChild(TemplateRef);
}
