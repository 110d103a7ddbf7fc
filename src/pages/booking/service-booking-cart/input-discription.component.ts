import { Component, inject, input, linkedSignal } from '@angular/core';
import { LabelnamePipe } from '../../../components/pipes/labelname.pipe.ts';
import { EventsService } from '../../../services/events.service.ts';

/** A text area that shows how many characters are typed. It publishes the text as an event. */
@Component({
  selector: 'app-input-discription',
  template: `
    <textarea
      #textArea
      class="field"
      dir="auto"
      [attr.aria-label]="label() | labelname"
      [placeholder]="placeholder() | labelname"
      [maxLength]="maxCharCount()"
      [value]="text()"
      (input)="lengthCount(textArea.value)"
    ></textarea>
    <small>
      <bdi dir="ltr">{{ text().length }} / {{ maxCharCount() }}</bdi>
    </small>
  `,
  styles: `
    small {
      display: block;
      margin-top: 6px;
      text-align: end;
    }
  `,
  imports: [LabelnamePipe],
})
export class InputDiscriptionComponent {
  readonly label = input('');
  readonly placeholder = input('');
  readonly maxCharCount = input(1000);
  /** The text that the field contains at first. */
  readonly storageValue = input('');

  private readonly events = inject(EventsService);
  protected readonly text = linkedSignal(this.storageValue);

  protected lengthCount(text: string): void {
    this.text.set(text);
    this.events.publishAddAddtionalInfoCartEventData(text);
  }
}
