/*
 * Tests the form directive, the fields and `fillUnchangedFields` together on a small page. `open`
 * renders that page and returns helpers that type and submit through real DOM events, while the
 * mock `send` decides how a submission ends. One test covers when errors show, the other what
 * happens to typed values.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { email, form, required, type FieldTree, type TreeValidationResult } from '@angular/forms/signals';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonUtility } from '../../utility/common-utility.ts';
import { SHARED } from '../shared.ts';
import { fillUnchangedFields } from './fill-unchanged-fields.ts';

interface Invitation {
  friend: string;
  password: string;
  day: string;
  hour: string;
}

/**
 * Shared by both tests, so it is reset before each; otherwise calls and queued answers would leak
 * from one to the next.
 */
const send = vi.fn<(sent: FieldTree<Invitation>) => Promise<TreeValidationResult>>();

/**
 * The field for the day sits inside the one for the time, which checks that each shows only the
 * error of its own control.
 */
@Component({
  template: `
    <form [appForm]="form">
      <app-field name="Friend"><input type="email" [formField]="form.friend" /></app-field>
      <app-field name="Password"><app-password-field [formField]="form.password" /></app-field>
      <app-field name="Time">
        <app-field><app-select-field label="Day" [options]="days" [formField]="form.day" /></app-field>
        <input [formField]="form.hour" />
      </app-field>
      <app-send label="Send" />
    </form>
  `,
  imports: [SHARED],
})
class InvitationPage {
  readonly days = [{ Text: 'Monday', Value: '1' }];
  readonly form = form(
    signal<Invitation>({ friend: '', password: '', day: '', hour: '' }),
    (path) => {
      // Each rule has its own message, so a test can tell which one failed: an empty friend gives
      // "Whom?", "maren" gives "Where?".
      required(path.friend, { message: 'Whom?' });
      email(path.friend, { message: 'Where?' });
      required(path.password, { message: 'Which?' });
      required(path.day, { message: 'When?' });
      required(path.hour, { message: 'How late?' });
    },
    { submission: { action: send } },
  );
}

async function open() {
  const showFailure = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: CommonUtility, useValue: { showFailure } },
      { provide: NavController, useValue: {} },
    ],
  });
  const fixture = TestBed.createComponent(InvitationPage);
  const page = fixture.nativeElement as HTMLElement;
  // Only elements in the document can take the focus, which the tests read from
  // `document.activeElement`.
  document.body.append(page);
  await fixture.whenStable();
  const [friend, password] = page.querySelectorAll('input');
  return {
    showFailure,
    fields: fixture.componentInstance.form,
    friend,
    password,
    errors: () => [...page.querySelectorAll('.error')].map((error) => error.textContent),
    type: async (field: HTMLInputElement, text: string) => {
      // Setting the value from code fires no event, so the form would miss it without the next
      // line.
      field.value = text;
      field.dispatchEvent(new Event('input'));
      await fixture.whenStable();
    },
    press: async () => {
      page.querySelector('form')!.dispatchEvent(new Event('submit', { cancelable: true }));
      await fixture.whenStable();
    },
  };
}

beforeEach(() => send.mockReset());

it('shows all errors from the first press on the button, each at its field', async () => {
  const { errors, friend, password, press, type } = await open();
  await type(friend, 'maren');
  friend.dispatchEvent(new Event('blur'));
  // The address is wrong and the field has been left, yet nothing shows before the first attempt
  // to send.
  expect(errors()).toEqual([]);
  await press();
  expect(errors()).toEqual(['Where?', 'Which?', 'When?', 'How late?']);
  expect(document.activeElement).toBe(friend);
  await type(friend, 'maren@example.com');
  expect(errors()).toEqual(['Which?', 'When?', 'How late?']);
  await press();
  expect(document.activeElement).toBe(password);
  expect(send).not.toHaveBeenCalled();
});

it('is sent only once at a time, and keeps the typed values after a refusal, a failure or a newly loaded record', async () => {
  const { errors, fields, friend, password, press, showFailure, type } = await open();
  // Nothing has been typed yet, so the record fills every field.
  fillUnchangedFields(fields, { friend: 'ines@example.com', password: '', day: '1', hour: '20' });
  await type(password, ' 1357 ');

  const refuse = Promise.withResolvers<TreeValidationResult>();
  send.mockReturnValueOnce(refuse.promise);
  // The first submission still waits for `refuse`, so the second press is ignored.
  await Promise.all([press(), press()]);
  expect(send).toHaveBeenCalledTimes(1);
  // Naming the field puts the refusal at that field and gives it the focus. Typing there clears it
  // again.
  refuse.resolve({ kind: 'refused', message: 'She is here already.', fieldTree: fields.friend });
  await vi.waitFor(() => expect(errors()).toEqual(['She is here already.']));
  expect(document.activeElement).toBe(friend);
  await type(friend, 'bram@example.com');
  expect(errors()).toEqual([]);

  send.mockRejectedValueOnce('No connection');
  await press();
  expect(showFailure).toHaveBeenCalledExactlyOnceWith('No connection');
  // Friend and password were typed, so they stay. The day came from a record and doesn't count as
  // changed, so it is emptied.
  fillUnchangedFields(fields, { friend: 'ines@example.com', password: '', day: '', hour: '20' });
  expect(fields().value()).toEqual({ friend: 'bram@example.com', password: ' 1357 ', day: '', hour: '20' });

  const saved = { friend: 'bram@example.com', password: '', day: '1', hour: '20' };
  // Makes the form valid again, as the required day was just emptied; otherwise `send` wouldn't be
  // called.
  fields.day().value.set('1');
  send.mockResolvedValueOnce(undefined);
  await press();
  // Success resets the form, so no field counts as changed any more and the record replaces even
  // the typed password.
  fillUnchangedFields(fields, saved);
  expect(fields().value()).toEqual(saved);
});
