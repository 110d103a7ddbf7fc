/*
 * Tests the contents of four modals without opening a modal. `show` creates the component
 * directly, and a substitute for the modal token records in `dismiss` what would be handed back to
 * the caller. `fixture` is shared: `show` has to run first, because `type` waits for the component
 * created last.
 */
import type { Type } from '@angular/core';
import { TestBed, type ComponentFixture } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { NavController } from '@ionic/angular/nav-controller';
import { throwError } from 'rxjs';
import { AppApiService } from '../../services/server/app-api.service.ts';
import { CouponsListPage } from './coupons-list/coupons-list.page.ts';
import { DeliveryTimeSlotPage } from './delivery-time-slot/delivery-time-slot.page.ts';
import { OrderCancelComponent } from './order-cancel/order-cancel.component.ts';
import { VerifyEwalletPasswordPage } from './verify-ewallet-password/verify-ewallet-password.page.ts';

const dismiss = vi.fn();
const AvailableDiscounts = vi.fn();
let fixture: ComponentFixture<unknown>;

async function show(component: Type<unknown>, inputs: object = {}): Promise<HTMLElement> {
  fixture = TestBed.createComponent(component);
  // `setInput` sets inputs as a parent would, before the first wait for rendering.
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  return fixture.nativeElement as HTMLElement;
}

async function type(field: Element | null, text: string): Promise<void> {
  // Assigning a value in code triggers no event, so the input event is dispatched by hand. If the
  // field is missing, this assignment throws and the test fails.
  (field as HTMLInputElement).value = text;
  field?.dispatchEvent(new Event('input'));
  await fixture.whenStable();
}

beforeEach(() => {
  // The mock is shared by all tests, and leftover calls would break the checks for exactly one
  // call.
  dismiss.mockClear();
  // The modal's substitute is a real `EventTarget`, so that components can also listen to events
  // on it.
  TestBed.configureTestingModule({
    providers: [
      { provide: AppApiService, useValue: { AvailableDiscounts } },
      { provide: IonModalToken, useValue: Object.assign(new EventTarget(), { dismiss }) },
      { provide: NavController, useValue: {} },
    ],
  });
});

it('lists the latest time first and hands back the tapped one', async () => {
  // Three half-hour slots in ascending order, such as 17:00 to 17:30; the one in the middle is
  // disabled.
  const slots = ['17:00', '18:00', '19:00'].map((FromTime) => ({
    FromTime,
    ToTime: FromTime.replace(':00', ':30'),
    TimeSlot: `from ${FromTime}`,
    DisableSlot: FromTime === '18:00',
  }));
  const TimeSlots = [{ Date: '2027-01-31T00:00:00', DayString: 'Sunday', DeliveryTimeSlots: slots }];
  const page = await show(DeliveryTimeSlotPage, { TimeSlots });
  const rows = [...page.querySelectorAll<HTMLButtonElement>('.choice')];
  expect(rows.map((row) => row.textContent.trim())).toEqual(['from 19:00', 'from 18:00', 'from 17:00']);
  // The reversed display must not reorder the caller's array, whose first slot is still 17:00.
  expect(TimeSlots[0].DeliveryTimeSlots[0].FromTime).toBe('17:00');

  // The rows are in reverse order: the second is the disabled 18:00, which must not answer, and
  // the third is 17:00.
  rows[1].click();
  expect(dismiss).not.toHaveBeenCalled();
  rows[2].click();
  expect(dismiss).toHaveBeenCalledExactlyOnceWith({
    selctedTimeSlot: {
      selectedDate: '2027-01-31T00:00:00',
      itemSlot: '17:00-17:30',
      fromTime: '17:00',
      toTime: '17:30',
      TimeSlot: 'from 17:00',
    },
  });
});

it('takes a wallet password of four characters or more, exactly as typed', async () => {
  const page = await show(VerifyEwalletPasswordPage);
  // The event has to be cancelable, as a real submit event is, or `preventDefault` would have no
  // effect.
  const submit = () => page.querySelector('form')!.dispatchEvent(new Event('submit', { cancelable: true }));
  await type(page.querySelector('input'), 'abc');
  submit();
  expect(dismiss).not.toHaveBeenCalled();
  // Two letters and two spaces make four characters, so the spaces count towards the minimum and
  // aren't trimmed from the answer.
  await type(page.querySelector('input'), ' ab ');
  submit();
  expect(dismiss).toHaveBeenCalledExactlyOnceWith({ password: ' ab ' });
});

it('takes a reason to cancel as typed, and says what is missing', async () => {
  const page = await show(OrderCancelComponent);
  // Returns the message shown after submitting, or undefined if there is none. The wait is needed
  // because the message appears only after rendering.
  const submitted = async (reason: string) => {
    await type(page.querySelector('textarea'), reason);
    page.querySelector('form')!.dispatchEvent(new Event('submit', { cancelable: true }));
    await fixture.whenStable();
    return page.querySelector('.error')?.textContent;
  };
  expect(await submitted('')).toBe('orders.cancel.error.required');
  // Spaces alone get a message different from that for an empty field.
  expect(await submitted('   ')).toBe('news.comments.add.blank.notallowed');
  expect(dismiss).not.toHaveBeenCalled();
  await submitted(' Too late ');
  expect(dismiss).toHaveBeenCalledExactlyOnceWith({ cancelComent: ' Too late ' });
});

it('asks for coupons of any vendor and delivery method without an order, and ends when the server fails', async () => {
  // The observable fails as soon as it is subscribed to, as a failed request would.
  AvailableDiscounts.mockReturnValue(throwError(() => new Error('no answer')));
  const page = await show(CouponsListPage, { isApply: true });
  // The empty-list notice shows that loading has ended despite the error; the check is repeated
  // until it appears.
  await vi.waitFor(() => expect(page.querySelector('no-record-found')).not.toBeNull());
  // No order details were passed in, so all three arguments fall back to 0.
  expect(AvailableDiscounts).toHaveBeenCalledExactlyOnceWith(0, 0, 0);
});
