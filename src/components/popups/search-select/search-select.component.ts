import { Component, computed, inject, input, signal } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { searchMatcher } from '../../../common/search-matcher.ts';
import { IONIC } from '../../kit.ts';
import { LabelnamePipe } from '../../pipes/labelname.pipe.ts';
import { NoRecordFoundComponent } from '../../widgets/no-record-found/no-record-found.component.ts';
import { ResultCountComponent } from '../../widgets/result-count/result-count.component.ts';

export interface PickItem {
  name: string;
}

/**
 * A list to choose from, with a search box, opened as a modal. It returns `{ item }`, or undefined if nothing was
 * chosen.
 */
@Component({
  selector: 'app-search-select',
  templateUrl: './search-select.component.html',
  imports: [IONIC, LabelnamePipe, NoRecordFoundComponent, ResultCountComponent],
})
export class SearchSelectComponent {
  readonly list = input<PickItem[]>([]);
  readonly title = input('');

  private readonly overlay = inject(IonModalToken);
  protected readonly searchText = signal('');
  protected readonly foundItems = computed(() => {
    const matches = searchMatcher(this.searchText());
    return this.list().filter(({ name }) => matches(name));
  });

  protected readonly resultCount = computed(() => (this.searchText() ? this.foundItems().length : undefined));

  protected searchItems(event: Event): void {
    this.searchText.set((event.target as HTMLIonSearchbarElement).value ?? '');
  }

  protected selectedItem(item: PickItem): void {
    void this.overlay.dismiss({ item });
  }

  protected close(): void {
    void this.overlay.dismiss();
  }
}
