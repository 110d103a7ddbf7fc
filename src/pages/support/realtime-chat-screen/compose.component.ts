/*
 * Shows the chat's footer with the text field, a send button once there is text and, if allowed, a
 * button for attachments. It sends nothing itself: typed text goes to the parent through
 * `currentMessage`, and the form and the attachment button only emit events. As the text is a
 * two-way model, the parent can also clear the field or put unsent text back.
 */
import { Component, inject, model, output } from '@angular/core';
import { addIcons } from 'ionicons';
import { attach, documentOutline, documentTextOutline, imageOutline, send, videocamOutline } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { AppVariables } from '../../../utility/app-variables.ts';

// The template uses `attach` and `send`. The outline icons are named in the menu for attachments.
addIcons({ attach, documentOutline, documentTextOutline, imageOutline, send, videocamOutline });

/** The input field for a new message. It is a separate component, so that typing doesn't render the messages again. */
@Component({
  selector: 'app-chat-compose',
  template: `
    <ion-footer>
      <ion-toolbar class="write">
        <form (submit)="$event.preventDefault(); sendMessage.emit()">
          @if (values.IsChatAttachmentAllowed) {
            <button
              type="button"
              class="tool"
              [attr.aria-label]="'Attach a file' | labelname"
              (click)="attachFile.emit()"
            >
              <ion-icon name="attach" aria-hidden="true" />
            </button>
          }
          <input
            #field
            class="field"
            dir="auto"
            autocomplete="off"
            enterkeyhint="send"
            [placeholder]="'Write your message' | labelname"
            [attr.aria-label]="'Write your message' | labelname"
            [value]="currentMessage()"
            (input)="currentMessage.set(field.value)"
          />
          @if (currentMessage()) {
            <!-- The input keeps the focus, so that a phone's keyboard stays open. -->
            <button class="round send" [attr.aria-label]="'Send' | labelname" (mousedown)="$event.preventDefault()">
              <ion-icon name="send" aria-hidden="true" flip-rtl />
            </button>
          }
        </form>
      </ion-toolbar>
    </ion-footer>
  `,
  styles: ':host { display: contents; }',
  imports: [IONIC, SHARED],
})
export class ChatComposeComponent {
  readonly currentMessage = model.required<string>();
  /**
   * Carries no text, so the parent reads `currentMessage`. The Enter key can submit the form even
   * while the send button is hidden, so the listener has to accept an empty text, as `Draft.send`
   * does.
   */
  readonly sendMessage = output();
  readonly attachFile = output();

  protected readonly values = inject(AppVariables);
}
