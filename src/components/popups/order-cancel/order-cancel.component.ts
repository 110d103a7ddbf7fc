/*
 * Binds a text to a validated form, whose submission closes the modal with that text exactly as
 * typed.
 */
import { Component, input, linkedSignal } from '@angular/core';
import { form, maxLength, pattern, required } from '@angular/forms/signals';
import { addIcons } from 'ionicons';
import { closeOutline } from 'ionicons/icons';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { IONIC } from '../../kit.ts';
import { SHARED } from '../../shared.ts';

addIcons({ closeOutline });

const addCommentMessagekMaxLength = 300;

/** Asks for the reason to cancel an order, and returns it. The caller has to cancel the order. */
@Component({
  selector: 'app-order-cancel',
  templateUrl: './order-cancel.component.html',
  imports: [IONIC, SHARED],
})
export class OrderCancelComponent {
  /**
   * The answer `dismissed` has no `cancelComent`, so `Popups.askCancelReason` returns undefined
   * for it.
   */
  protected readonly close = pageCloser<{ cancelComent: string } | { dismissed: true }>();

  readonly reason = input('');
  /**
   * A writable copy that starts with `reason`; a new input value would replace what was typed.
   */
  protected readonly addCommentMessage = linkedSignal(this.reason);
  protected readonly form = form(
    this.addCommentMessage,
    (reason) => {
      required(reason, { message: 'orders.cancel.error.required' });
      // `required` accepts a text of spaces, so this rule demands at least one other character.
      pattern(reason, /\S/, { message: 'news.comments.add.blank.notallowed' });
      maxLength(reason, addCommentMessagekMaxLength);
    },
    { submission: { action: () => this.close({ cancelComent: this.addCommentMessage() }) } },
  );
}
