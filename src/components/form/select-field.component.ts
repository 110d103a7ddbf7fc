import { Component, computed, inject, input, model, signal, viewChild, type ElementRef } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDown } from 'ionicons/icons';
import type { SelectListItem } from '../../records/envelope.ts';
import { FollowingList } from '../../utility/lists/following-list.ts';
import { Dialogs } from '../../utility/messages/dialogs.ts';
import { loadNow } from '../../utility/pages/load-code.ts';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';
import { LabelnamePipe } from '../pipes/labelname.pipe.ts';
import { ButtonSpinnerComponent } from '../widgets/button-spinner/button-spinner.component.ts';
import { FieldComponent } from './field.component.ts';

addIcons({ chevronDown });

/** So many entries are seen at once. */
const fewEntries = 7;

/** One entry of a list, which opens on a tap; a long one with a search box. */
@Component({
  selector: 'app-select-field',
  template: `
    @let entry = chosen();
    @let text = entry ? inShort()(entry) : '';
    <button
      #button
      type="button"
      class="chooser"
      [attr.aria-label]="label() ? (label() | labelname: of()) + ': ' + text : null"
      [disabled]="disabled() || entries()?.length === 0"
      (click)="choose()"
    >
      <bdi [class.hint]="!entry">{{ entry ? text : (placeholder() | labelname) }}</bdi>
      @if (isWaiting()) {
        <app-button-spinner />
      } @else {
        <ion-icon name="chevron-down" aria-hidden="true" />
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
  /** The `Value` of the chosen entry; empty without one. */
  readonly value = model('');
  readonly options = input.required<readonly SelectListItem[] | FollowingList>();
  /** A label's key, for a field that says more than its name. */
  readonly placeholder = input('');
  readonly disabled = input(false);
  /** Its name, where none stands above it. */
  readonly label = input('');
  /** What it belongs to, where several fields have that name. */
  readonly of = input('');
  /** How the chosen entry shows where there is little room. */
  readonly inShort = input((entry: SelectListItem) => entry.Text);

  private readonly button = viewChild.required<ElementRef<HTMLButtonElement>>('button');
  private readonly field = inject(FieldComponent, { optional: true });
  private readonly dialogs = inject(Dialogs);
  private readonly labels = inject(AppLanguageValues);
  /** Its list is still on the way to whoever has opened it. */
  protected readonly isWaiting = signal(false);
  /** Undefined while they are on the way. Without any there is nothing to open, as for a city before its state is chosen. */
  protected readonly entries = computed(() => {
    const options = this.options();
    return options instanceof FollowingList ? options.entries() : options;
  });
  protected readonly chosen = computed(() => this.entries()?.find(({ Value }) => Value === this.value()));

  protected async choose(): Promise<void> {
    if (this.isWaiting()) return;
    const entries = await this.offered();
    if (!entries) return;
    const title = this.labels.find(this.label() || (this.field?.name() ?? ''));
    const value = await (entries.length > fewEntries ? this.search(entries, title) : this.tap(entries, title));
    if (value !== undefined) this.value.set(value);
  }

  private async offered(): Promise<readonly SelectListItem[] | undefined> {
    const options = this.options();
    if (!(options instanceof FollowingList)) return options;
    this.isWaiting.set(!options.entries());
    return options.open().finally(() => this.isWaiting.set(false));
  }

  /** The choice counts at once: the form can be sent while the choices still move away. */
  private tap(entries: readonly SelectListItem[], header?: string): Promise<string | undefined> {
    const choices = entries.map(({ Text: text, Value: data }) => ({ text, data }));
    return this.dialogs.choose(choices, { header, cancel: this.labels.find('Common.Cancel'), atOnce: true });
  }

  private async search(entries: readonly SelectListItem[], title?: string): Promise<string | undefined> {
    const part = loadNow(
      async () => (await import('../popups/search-select/search-select.component.ts')).SearchSelectComponent,
    );
    const list = entries.map(({ Text: name, Value }) => ({ name, Value }));
    const answer = await this.dialogs.open<{ item: (typeof list)[0] }>(part, { list, title });
    return answer?.item.Value;
  }

  focus(options?: FocusOptions): void {
    this.button().nativeElement.focus(options);
  }
}
