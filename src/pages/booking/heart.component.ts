/*
 * Fills a button that has the `heart` attribute with a full or an outlined heart; its owner
 * handles clicks and keeps the state.
 */
import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { heart, heartOutline } from 'ionicons/icons';

addIcons({ heart, heartOutline });

@Component({
  selector: 'button[heart]',
  template: `<ion-icon [name]="heart() ? 'heart' : 'heart-outline'" aria-hidden="true" />`,
  imports: [IonIcon],
  host: { class: 'round', '[class.on]': 'heart()', '[attr.aria-pressed]': 'heart()' },
})
export class HeartComponent {
  /**
   * Null and undefined count as off, so `aria-pressed` then says "false" instead of being absent.
   */
  readonly heart = input(false, { transform: (isOn: boolean | null | undefined) => !!isOn });
}
