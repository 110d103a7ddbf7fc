import { Component, computed, signal } from '@angular/core';
import { addIcons } from 'ionicons';
import { chevronForward, closeOutline } from 'ionicons/icons';
import { closer } from '../../utility/closer.ts';
import { KIT } from '../kit.ts';
import { SHARED } from '../shared.ts';

addIcons({ chevronForward, closeOutline });

/** Asks why an order is cancelled. It cancels nothing: the page that opened it does, with the reason as it was typed. */
@Component({
  selector: 'app-order-cancel',
  templateUrl: './order-cancel.component.html',
  styleUrl: './order-cancel.component.css',
  imports: [KIT, SHARED],
})
export class OrderCancelComponent {
  protected readonly close = closer<{ cancelComent: string } | { dismissed: true }>();

  protected readonly addCommentMessage = signal('');
  protected readonly addCommentMessagekMaxLength = 300;
  protected readonly left = computed(() => this.addCommentMessagekMaxLength - this.addCommentMessage().length);
  /** The label of what the last try lacked. */
  protected readonly error = signal('');

  protected typed(event: Event): void {
    this.addCommentMessage.set((event.target as HTMLIonTextareaElement).value ?? '');
  }

  protected submit(): void {
    const reason = this.addCommentMessage();
    if (reason.trim()) return void this.close({ cancelComent: reason });
    this.error.set(reason ? 'news.comments.add.blank.notallowed' : 'orders.cancel.error.required');
  }
}
