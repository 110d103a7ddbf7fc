import { Component, computed, inject, input, model, viewChild, type ElementRef } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDown } from 'ionicons/icons';
import type { SelectListItem } from '../../records/envelope.ts';
import { AppLanguageValues } from '../../utility/app-language-values.ts';
import { Dialogs } from '../../utility/dialogs.ts';
import { LabelnamePipe } from '../pipes/labelname.pipe.ts';
import { FieldComponent } from './field.component.ts';
import { late } from '../../utility/late.ts';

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
      [attr.aria-label]="label() ? (label() | labelname) + ': ' + text : null"
      [disabled]="disabled()"
      (click)="choose()"
    >
      <bdi [class.hint]="!entry">{{ entry ? text : (placeholder() | labelname) }}</bdi>
      <ion-icon name="chevron-down" aria-hidden="true" />
    </button>
  `,
  styles: `
    .hint {
      color: var(--ink-2);
    }
  `,
  imports: [IonIcon, LabelnamePipe],
})
export class SelectFieldComponent implements FormValueControl<string> {
  /** The `Value` of the chosen entry; empty without one. */
  readonly value = model('');
  readonly options = input.required<readonly SelectListItem[]>();
  /** A label's key, for a field that says more than its name. */
  readonly placeholder = input('');
  readonly disabled = input(false);
  /** Its name, where none stands above it. */
  readonly label = input('');
  /** How the chosen entry shows where there is little room. */
  readonly inShort = input((entry: SelectListItem) => entry.Text);

  private readonly button = viewChild.required<ElementRef<HTMLButtonElement>>('button');
  private readonly field = inject(FieldComponent, { optional: true });
  private readonly dialogs = inject(Dialogs);
  private readonly labels = inject(AppLanguageValues);
  protected readonly chosen = computed(() => this.options().find(({ Value }) => Value === this.value()));

  protected async choose(): Promise<void> {
    const title = this.labels.find(this.label() || (this.field?.name() ?? ''));
    const value = await (this.options().length > fewEntries ? this.search(title) : this.tap(title));
    if (value !== undefined) this.value.set(value);
  }

  /** The choice counts at once: the form can be sent while the choices still move away. */
  private tap(header?: string): Promise<string | undefined> {
    const choices = this.options().map(({ Text: text, Value: data }) => ({ text, data }));
    return this.dialogs.choose(choices, { header, cancel: this.labels.find('Common.Cancel'), atOnce: true });
  }

  private async search(title?: string): Promise<string | undefined> {
    const part = late(async () => (await import('../search-select/search-select.component.ts')).SearchSelectComponent);
    const list = this.options().map(({ Text: name, Value }) => ({ name, Value }));
    const answer = await this.dialogs.open<{ item: (typeof list)[0] }>(part, { list, title });
    return answer?.item.Value;
  }

  focus(options?: FocusOptions): void {
    this.button().nativeElement.focus(options);
  }
}
