import { Component, ElementRef, afterNextRender, inject, model, viewChild } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { IonInputOtp } from '@ionic/angular/ion-input-otp';
import { toLatinDigits } from '../../common/typed-numbers.ts';
import { LabelnamePipe } from '../../components/pipes/labelname.pipe.ts';
import { translateNames } from '../../components/widgets/translate-names.ts';

export const codeLength = 4;

@Component({
  selector: 'app-code-field',
  template: `
    <ion-input-otp
      type="number"
      [length]="length"
      [value]="value()"
      [attr.aria-label]="'Enter Verification Code' | labelname"
      (ionInput)="value.set(toLatinDigits($event.detail.value ?? ''))"
    />
  `,
  styles: `
    ion-input-otp {
      --height: 50px;
      --width: 50px;
      --border-radius: var(--r-m);
      --highlight-color-focused: var(--accent-text);
      direction: ltr;
      font-size: 1rem;
      justify-content: start;
    }
  `,
  imports: [IonInputOtp, LabelnamePipe],
})
export class CodeFieldComponent implements FormValueControl<string> {
  readonly value = model('');
  protected readonly toLatinDigits = toLatinDigits; // a pasted code can contain other digits, such as Arabic ones
  protected readonly length = codeLength;
  private readonly codeInput = viewChild.required(IonInputOtp);

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterNextRender(() => translateNames(element, (name) => name.replace(/^Input (\d+) of (\d+)$/, '$1 / $2')));
  }

  focus(): void {
    void this.codeInput().setFocus();
  }
}
