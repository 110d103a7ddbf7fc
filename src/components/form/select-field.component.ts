import { Component, computed, inject, input, model, signal, viewChild, type ElementRef } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDown, lockClosedOutline } from 'ionicons/icons';
import type { SelectListItem } from '../../records/envelope.ts';
import { DependentList } from '../../utility/lists/dependent-list.ts';
import { Dialogs } from '../../utility/messages/dialogs.ts';
import { loadNow } from '../../utility/pages/load-code.ts';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';
import { LabelnamePipe } from '../pipes/labelname.pipe.ts';
import { ButtonSpinnerComponent } from '../widgets/button-spinner/button-spinner.component.ts';
import { FieldComponent } from './field.component.ts';

addIcons({ chevronDown, lockClosedOutline });

const maxEntriesWithoutSearch = 7;

/** A form field for one entry of a list. The list opens on a tap, and has a search box if it is long. */
@Component({
  selector: 'app-select-field',
  template: `
    @let entry = chosenEntry();
    @let text = entry ? shortText()(entry) : '';
    <button
      #button
      type="button"
      class="chooser"
      [attr.aria-label]="label() ? (label() | labelname: labelAddition()) + ': ' + text : null"
      [disabled]="disabled() || entries()?.length === 0"
      (click)="choose()"
    >
      <bdi [class.hint]="!entry">{{ entry ? text : (placeholder() | labelname) }}</bdi>
      @if (isWaiting()) {
        <app-button-spinner />
      } @else {
        <ion-icon [name]="disabled() ? 'lock-closed-outline' : 'chevron-down'" aria-hidden="true" />
      }
    </button>
  `,
  styles: `
    .hint {
      color: var(--ink-2);
    }
    app-button-spinner {
      width: 20px;
      height: 20px;
      margin-inline-end: 0;
    }
  `,
  imports: [ButtonSpinnerComponent, IonIcon, LabelnamePipe],
})
export class SelectFieldComponent implements FormValueControl<string> {
  /** The `Value` of the chosen entry; empty if nothing is chosen. */
  readonly value = model('');
  readonly options = input.required<readonly SelectListItem[] | DependentList>();
  /** The key of the label that shows while nothing is chosen. */
  readonly placeholder = input('');
  readonly disabled = input(false);
  /**
   * The key of the field's name, for screen readers and as the title of the list. The name of `app-field` is used if
   * this is missing.
   */
  readonly label = input('');
  /**
   * A text that is added to `label` for screen readers, such as a product's name, if several fields have the same
   * label.
   */
  readonly labelAddition = input('');
  /** Shortens the text of the chosen entry, for fields with little room. */
  readonly shortText = input((entry: SelectListItem) => entry.Text); // by default, the whole text is shown

  private readonly button = viewChild.required<ElementRef<HTMLButtonElement>>('button');
  private readonly field = inject(FieldComponent, { optional: true });
  private readonly dialogs = inject(Dialogs);
  private readonly labels = inject(AppLanguageValues);
  /** True if the customer has tapped the field while its list is still loading. */
  protected readonly isWaiting = signal(false);
  /**
   * The list to choose from; undefined while it is loading, and if loading has failed. An empty list disables the
   * field: for example, there are no cities until a state is chosen.
   */
  protected readonly entries = computed(() => {
    const options = this.options();
    return options instanceof DependentList ? options.entries() : options;
  });
  protected readonly chosenEntry = computed(() => this.entries()?.find(({ Value }) => Value === this.value()));

  protected async choose(): Promise<void> {
    if (this.isWaiting()) return;
    const entries = await this.loadEntries();
    if (!entries) return;
    const title = this.labels.find(this.label() || (this.field?.name() ?? ''));
    const value = await (entries.length > maxEntriesWithoutSearch
      ? this.chooseFromSearch(entries, title)
      : this.chooseFromSheet(entries, title));
    if (value !== undefined) this.value.set(value);
  }

  private async loadEntries(): Promise<readonly SelectListItem[] | undefined> {
    const options = this.options();
    if (!(options instanceof DependentList)) return options;
    this.isWaiting.set(!options.entries());
    return options.waitForEntries().finally(() => this.isWaiting.set(false));
  }

  /** Returns the choice without waiting until the list has closed, so that the customer can send the form at once. */
  private chooseFromSheet(entries: readonly SelectListItem[], header?: string): Promise<string | undefined> {
    const choices = entries.map(({ Text: text, Value: data }) => ({ text, data }));
    return this.dialogs.choose(choices, { header, cancel: this.labels.find('Common.Cancel'), atOnce: true });
  }

  private async chooseFromSearch(entries: readonly SelectListItem[], title?: string): Promise<string | undefined> {
    const component = loadNow(
      async () => (await import('../popups/search-select/search-select.component.ts')).SearchSelectComponent,
    );
    const list = entries.map(({ Text: name, Value }) => ({ name, Value }));
    const answer = await this.dialogs.open<{ item: (typeof list)[0] }>(component, { list, title });
    return answer?.item.Value;
  }

  focus(options?: FocusOptions): void {
    this.button().nativeElement.focus(options);
  }
}
