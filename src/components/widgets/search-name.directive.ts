import { Directive, ElementRef, afterNextRender, inject } from '@angular/core';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';

/**
 * Adds labels for screen readers to a search field and to the button that clears it, in the customer's language.
 * Ionic's own labels are always in English.
 */
@Directive({ selector: 'ion-searchbar' })
export class SearchBarLabelsDirective {
  private readonly bar = inject<ElementRef<HTMLIonSearchbarElement>>(ElementRef).nativeElement;
  private readonly labels = inject(AppLanguageValues);

  constructor() {
    afterNextRender(() => this.addLabels());
  }

  private async addLabels(): Promise<void> {
    const field = await this.bar.getInputElement();
    field.ariaLabel = this.bar.ariaLabel ?? field.placeholder;
    const clearButton = this.bar.querySelector('.searchbar-clear-button');
    if (clearButton) clearButton.ariaLabel = this.labels.find('name.clear') ?? null;
  }
}
