/*
 * Has an empty template; the host element tells screen readers that something is loading, with the
 * label `Common.Loading` as its name.
 */
import { Component, computed, inject } from '@angular/core';
import { AppLanguageValues } from '../../../utility/texts/app-language-values.ts';

@Component({
  selector: 'app-button-spinner',
  template: '',
  host: { role: 'progressbar', '[attr.aria-label]': 'label()' },
})
export class ButtonSpinnerComponent {
  private readonly labels = inject(AppLanguageValues);
  protected readonly label = computed(() => this.labels.find('Common.Loading'));
}
