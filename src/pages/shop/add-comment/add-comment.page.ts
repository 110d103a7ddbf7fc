/*
 * Holds a title and a message in one signal form and checks both before the form may be submitted.
 * The messages for failed checks are mostly label keys, and dismiss closes the page with a typed
 * result.
 */
import { Component, input, signal } from '@angular/core';
import { form, maxLength, pattern, required } from '@angular/forms/signals';
import { addIcons } from 'ionicons';
import { closeOutline } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';

addIcons({ closeOutline });

const addCommentMessagekMaxLength = 300;

/**
 * The form for a comment on news. The server can't receive comments yet: sending never ends, and the text is lost when
 * the modal closes.
 */
@Component({
  selector: 'app-add-comment',
  templateUrl: './add-comment.page.html',
  styleUrl: './add-comment.page.css',
  imports: [IONIC, SHARED],
})
export class AddCommentPage {
  readonly newsId = input<number>();

  protected readonly dismiss = pageCloser<{ dismissed: true }>();
  protected readonly form = form(
    signal({ addCommentTitle: '', addCommentMessage: '' }),
    ({ addCommentMessage, addCommentTitle }) => {
      // Refuses only an empty value. Three spaces aren't empty, so they pass here and are left to
      // the pattern below.
      required(addCommentTitle, { message: 'news.comments.commenttitle.required' });
      required(addCommentMessage, { message: 'news.comments.commenttext.required' });
      // Matches as soon as one character isn't white space: " a " passes, "   " doesn't.
      pattern(addCommentTitle, /\S/, { message: 'news.comments.add.blank.notallowed' });
      pattern(addCommentMessage, /\S/, { message: 'news.comments.add.blank.notallowed' });
      // A message of 300 characters is accepted, one of 301 isn't. The title has no such limit.
      maxLength(addCommentMessage, addCommentMessagekMaxLength);
    },
    { submission: { action: () => new Promise<void>(() => undefined) } },
  );
}
