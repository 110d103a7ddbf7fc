import { Component, ElementRef, booleanAttribute, inject, input, model } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { LabelnamePipe } from '../../pipes/labelname.pipe.ts';
import { RadioKeysDirective } from '../radio-keys.directive.ts';

@Component({
  selector: 'app-star-rating',
  templateUrl: './star-rating.component.html',
  styleUrl: './star-rating.component.css',
  imports: [LabelnamePipe, RadioKeysDirective],
})
export class StarRatingComponent implements FormValueControl<number> {
  /** The key of the label that says what the stars rate. */
  readonly label = input.required<string>();
  readonly value = model(0);
  readonly isReadOnly = input(false, { transform: booleanAttribute });
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly stars = [1, 2, 3, 4, 5];

  focus(options?: FocusOptions): void {
    this.host.querySelector<HTMLElement>('[tabindex="0"]')?.focus(options);
  }
}
