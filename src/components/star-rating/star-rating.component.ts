import { Component, booleanAttribute, input, model } from '@angular/core';
import { LabelnamePipe } from '../pipes/labelname.pipe.ts';

/** Five stars with their name: to be tapped, or to be read. */
@Component({
  selector: 'app-star-rating',
  templateUrl: './star-rating.component.html',
  styleUrl: './star-rating.component.css',
  imports: [LabelnamePipe],
})
export class StarRatingComponent {
  /** A label's key. */
  readonly label = input.required<string>();
  readonly value = model(0);
  readonly isFixed = input(false, { transform: booleanAttribute });
  /** The label of what is missing, while it is. */
  readonly error = input('');

  protected readonly stars = [1, 2, 3, 4, 5];
}
