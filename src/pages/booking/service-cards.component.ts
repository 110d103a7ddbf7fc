import { NgTemplateOutlet } from '@angular/common';
import { Component, TemplateRef, contentChild, input, output } from '@angular/core';
import { SHARED } from '../../components/shared.ts';
import type { CatalogueService, ServiceCategory } from '../../records/booking.ts';
import type { PagedList } from '../../utility/lists/paged-list.ts';

type Listed = ServiceCategory & Partial<Pick<CatalogueService, 'ShortDescription'>>;

/**
 * The services of a list side by side, or their categories, and how the list goes on. Inside stand an `ng-template` with what each has at its
 * end, and the button that leads on from an empty list.
 */
@Component({
  selector: 'app-service-cards',
  templateUrl: './service-cards.component.html',
  styleUrl: './service-cards.component.css',
  imports: [NgTemplateOutlet, SHARED],
})
export class ServiceCardsComponent<T extends Listed> {
  readonly list = input.required<PagedList<T, unknown>>();
  /** What stands below the names. */
  readonly words = input<'Description' | 'ShortDescription'>('ShortDescription');
  /** What to do when there is none: a label. */
  readonly hint = input('');
  /** The pictures have no ground of their own to the corners. */
  readonly cutOut = input(false);
  /** A tap on a card leads somewhere. */
  readonly opens = input(true);
  readonly chosen = output<T>();

  protected readonly end = contentChild(TemplateRef);
}
