import { Component, inject, input, model, output, viewChild, type ElementRef } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { locationOutline } from 'ionicons/icons';
import { Popups } from '../../../components/popups/popups.ts';
import type { UserLocation } from '../../../records/location.ts';

addIcons({ locationOutline });

@Component({
  selector: 'app-place-field',
  template: `
    <button #button type="button" class="chooser" [disabled]="disabled()" (click)="locatePlace()">
      <bdi>{{ value() }}</bdi>
      <ion-icon name="location-outline" aria-hidden="true" />
    </button>
  `,
  imports: [IonIcon],
})
export class PlaceFieldComponent implements FormValueControl<string> {
  readonly value = model('');
  readonly disabled = input(false);
  readonly located = output<UserLocation>();

  private readonly button = viewChild.required<ElementRef<HTMLButtonElement>>('button');
  private readonly popups = inject(Popups);

  protected async locatePlace(): Promise<void> {
    const place = await this.popups.choosePlace();
    if (!place) return;
    this.value.set(place.DisplayAddress || place.FullAddress || '');
    this.located.emit(place);
  }

  focus(options?: FocusOptions): void {
    this.button().nativeElement.focus(options);
  }
}
