import { Directive, ElementRef, afterNextRender, inject } from '@angular/core';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';

/**
 * Names a search field and its button for screen readers in the customer's language. Ionic names them in English only.
 */
@Directive({ selector: 'ion-searchbar' })
export class SearchNameDirective {
  private readonly bar = inject<ElementRef<HTMLIonSearchbarElement>>(ElementRef).nativeElement;
  private readonly labels = inject(AppLanguageValues);

  constructor() {
    afterNextRender(() => this.name());
  }

  private async name(): Promise<void> {
    const field = await this.bar.getInputElement();
    field.ariaLabel = this.bar.ariaLabel ?? field.placeholder;
    const clear = this.bar.querySelector('.searchbar-clear-button');
    if (clear) clear.ariaLabel = this.labels.find('name.clear') ?? null;
  }
}
