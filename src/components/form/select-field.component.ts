import { Component, computed, inject, input, model, viewChild, type ElementRef } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDown } from 'ionicons/icons';
import type { SelectListItem } from '../../records/envelope.ts';
import { Popups } from '../popups.ts';
import { FieldComponent } from './field.component.ts';

addIcons({ chevronDown });

/** One entry of a list, which opens on a tap. */
@Component({
  selector: 'app-select-field',
  template: `
    <button #button type="button" class="chooser" [disabled]="disabled()" (click)="choose()">
      <bdi>{{ chosen()?.Text }}</bdi>
      <ion-icon name="chevron-down" aria-hidden="true" />
    </button>
  `,
  imports: [IonIcon],
})
export class SelectFieldComponent implements FormValueControl<string> {
  /** The `Value` of the chosen entry; empty without one. */
  readonly value = model('');
  readonly options = input.required<readonly SelectListItem[]>();
  readonly disabled = input(false);

  private readonly button = viewChild.required<ElementRef<HTMLButtonElement>>('button');
  private readonly field = inject(FieldComponent, { optional: true });
  private readonly popups = inject(Popups);
  protected readonly chosen = computed(() => this.options().find(({ Value }) => Value === this.value()));

  protected async choose(): Promise<void> {
    const choices = this.options().map((data) => ({ name: data.Text, data }));
    const choice = await this.popups.pick(choices, this.field?.name() ?? '');
    if (choice) this.value.set(choice.data.Value);
  }

  focus(options?: FocusOptions): void {
    this.button().nativeElement.focus(options);
  }
}
