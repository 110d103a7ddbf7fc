import { Component, computed, inject } from '@angular/core';
import { AppLanguageValues } from '../../../utility/texts/app-language-values.ts';

/** Something is on its way: in a button while its request runs, and where more will stand. */
@Component({
  selector: 'app-button-spinner',
  template: '',
  host: { role: 'progressbar', '[attr.aria-label]': 'name()' },
})
export class ButtonSpinnerComponent {
  private readonly labels = inject(AppLanguageValues);
  protected readonly name = computed(() => this.labels.find('Common.Loading'));
}
