import { Component, inject, input } from '@angular/core';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { SearchBarLabelsDirective } from '../../../components/widgets/search-name.directive.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { closeKeyboard } from '../../../utility/pages/close-keyboard.ts';
import type { VendorMenu } from './vendor-menu.ts';

/** The search field of a menu. It is shown above the dishes, and in the header once the page is scrolled. */
@Component({
  selector: 'app-menu-search',
  template: `
    <ion-searchbar
      enterkeyhint="search"
      [placeholder]="search"
      [value]="menu().searchtext()"
      (ionInput)="menu().searchtext.set($event.detail.value ?? '')"
      (ionClear)="menu().clearSearch()"
      (keydown.enter)="onEnter()"
    />
  `,
  imports: [IonSearchbar, SearchBarLabelsDirective],
})
export class MenuSearchComponent {
  readonly menu = input.required<VendorMenu>();
  protected readonly search = inject(CommonUtility).getLanguageResoureString('Admin.Common.Search');

  protected onEnter(): void {
    this.menu().search();
    closeKeyboard();
  }
}
