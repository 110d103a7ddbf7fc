import { Component, inject, input } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { addIcons } from 'ionicons';
import { closeOutline } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { MenuSection } from './menu.ts';

addIcons({ closeOutline });

/** Lists the categories of the menu. The dialog returns the category that the customer taps. */
@Component({
  selector: 'app-category-list',
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-title>
          <h1>{{ 'Services' | labelname }}</h1>
        </ion-title>
        <ion-buttons slot="end">
          <button class="tool" [attr.aria-label]="'close' | labelname" (click)="dialog.dismiss()">
            <ion-icon name="close-outline" aria-hidden="true" />
          </button>
        </ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <div class="page">
        @for (category of categories(); track category.Id) {
          <button class="row choice" (click)="dialog.dismiss(category)">
            <span dir="auto">{{ category.Name }} ({{ category.Products.length }})</span>
          </button>
        }
      </div>
    </ion-content>
  `,
  imports: [IONIC, SHARED],
})
export class CategoryListComponent {
  readonly categories = input.required<readonly MenuSection[]>();
  protected readonly dialog = inject(IonModalToken);
}
