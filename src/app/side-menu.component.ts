/*
 * Shows the skip link and a drawer with the member menu. A choice in the menu emits `chosen`,
 * which closes the drawer through the `Drawer` service.
 */
import { Component, inject } from '@angular/core';
import { IonMenu } from '@ionic/angular/ion-menu';
import { MemberMenuComponent } from '../pages/shell/member-menu/member-menu.component.ts';
import { isOnDevice } from '../platform/device.ts';
import { Drawer } from '../utility/pages/drawer.ts';
import { SkipLinkComponent } from './skip-link/skip-link.component.ts';

/**
 * Ionic finds the content beside the menu by `contentId`, so an element elsewhere on the page
 * needs the id `main-content`. With `swipeGesture` off, dragging from the edge doesn't open the
 * drawer.
 */
@Component({
  selector: 'app-side-menu',
  template: `
    <app-skip-link />
    <ion-menu menuId="main-content" contentId="main-content" type="overlay" [swipeGesture]="false">
      <div class="drawer">
        <app-member-menu [showsVersion]="isOnDevice" (chosen)="drawer.close()" />
      </div>
    </ion-menu>
  `,
  styles: `
    :host {
      display: contents;
    }
    .drawer {
      height: 100%;
      background: var(--paper);
      overflow-y: auto;
    }
  `,
  imports: [IonMenu, MemberMenuComponent, SkipLinkComponent],
})
export class SideMenuComponent {
  protected readonly drawer = inject(Drawer);
  /**
   * Read once when the component is created, then passed to the menu as `showsVersion`.
   */
  protected readonly isOnDevice = isOnDevice();
}
