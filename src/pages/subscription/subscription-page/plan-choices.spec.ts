/*
 * Follows a customer's choices from the first suggestion to the record for the server. `offer`
 * builds a small vendor offer and `completeChoices` a selection with nothing missing; the tests
 * vary one or both and check what remains. The start day links the parts: it decides which
 * delivery times are possible and which month the selected days belong to. The last group checks
 * the month grid and the limit on selected days.
 */
import { CalendarDay } from '../../../common/calendar-day.ts';
import { SubscriptionScheduleType, SubscriptionType } from '../../../common/enums.ts';
import type { SubscriptionInfo } from '../../../records/subscription.ts';
import { chosenSubscription } from './chosen-subscription.ts';
import { monthGrid, toggleDay } from './month-grid.ts';
import {
  initialChoices,
  missingChoices,
  possibleChoices,
  withMonthDays,
  withSchedule,
  withStart,
  withType,
  withWeekdays,
  type PlanChoices,
} from './plan-choices.ts';
import { planView } from './plan-view.ts';

const { Daily, Monthly, Weekly } = SubscriptionScheduleType;
const { FreeTrial, Subscription } = SubscriptionType;
const day = (text: string) => CalendarDay.parse(`2026-${text}`)!;

// 5 January 2026 is a Monday. The kitchen is closed on Sundays and on the 14th; the customer is away on the 20th.
const monday = day('01-05');
/**
 * By default lunch is over for today and dinner isn't, so a start today leaves only dinner, and a
 * later start leaves both.
 */
const [lunch, dinner] = [1, 2];
/**
 * Each length is enabled for one type only, so a change of type can't keep the chosen length.
 */
const [paid, trial] = [11, 12];

/**
 * The weekday ids count from 1 for Sunday, so the list runs from Monday to the closed Sunday. The
 * cast is needed because the record is incomplete.
 */
const offer = (
  slots: Record<number, boolean> = { [lunch]: false, [dinner]: true },
  schedules: number[] = [Daily, Weekly, Monthly],
) =>
  ({
    SubscriptionTypes: [Subscription, FreeTrial].map((type) => ({ Text: `type ${type}`, Value: String(type) })),
    SubscriptionScheduleTypes: schedules.map((schedule) => ({ Text: '', Value: String(schedule) })),
    ProductSubscriptionTenures: [
      { Id: paid, Name: 'week', NoOfDays: 6, FreeTrialsEnabled: false, SubscriptionEnabled: true },
      { Id: trial, Name: 'taste', NoOfDays: 1, FreeTrialsEnabled: true, SubscriptionEnabled: false },
    ],
    ProductSubscriptionTimeSlots: Object.entries(slots).map(([id, Available]) => ({
      Id: Number(id),
      Name: id,
      Available,
    })),
    Weekdays: [2, 3, 4, 5, 6, 7, 1].map((id) => ({ id, day: '', dayName: '', isDisabled: id === 1 })),
    VendorSchedules: [{ WeekDayId: 1, IsOpen: false }],
    VendorHolidays: [{ Date: '2026-01-14T00:00:00' }],
    CustomerVacationDates: ['2026-01-20T00:00:00'],
  }) as unknown as SubscriptionInfo;
/**
 * Vacation days and a holiday alternate from the 5th to the 7th, so a start on the 8th shows that
 * both lists count.
 */
const firstDaysClosed = {
  ...offer(),
  CustomerVacationDates: ['2026-01-05T00:00:00', '2026-01-07T00:00:00'],
  VendorHolidays: [{ Date: '2026-01-06T00:00:00' }],
};
const noSlotToday = offer({ [lunch]: false, [dinner]: false });

/**
 * `initialChoices` leaves the length and the delivery time at 0, so both are filled in here.
 */
const completeChoices = (info = offer()): PlanChoices => ({
  ...initialChoices(info, monday),
  tenureId: paid,
  slotId: dinner,
});
/**
 * Shortens the result to the start without its year, the slot id and the days of the month, such
 * as '01-09', 2 and '12,9'. An undefined argument selects the default day or offer.
 */
const remainingChoices = (choices: PlanChoices, today = monday, info = offer()) => {
  const { monthDays, slotId, start } = possibleChoices(choices, info, today);
  return [String(start).slice(5), slotId, monthDays.join()];
};

it.each<[string, SubscriptionInfo, string, number[]]>([
  ['today, while a slot is left, and only with that one', offer(), '01-05', [dinner]],
  ['tomorrow without one, and then with all', noSlotToday, '01-06', [lunch, dinner]],
  ['tomorrow, too, where there are no slots at all', offer({}), '01-06', []],
  ['on the first day on which somebody delivers and somebody is there', firstDaysClosed, '01-08', [lunch, dinner]],
])('starts %s', (_when, info, start, slots) => {
  const view = planView(info, initialChoices(info, monday), monday);
  expect(String(view.choices.start)).toBe(`2026-${start}`);
  expect(view.slots.map(({ Value }) => Number(Value))).toEqual(slots);
  // Monday may be offered only if the plan can start on it. Without a free slot it is refused,
  // although the kitchen is open.
  expect(view.isDayOffered(monday)).toBe(start === '01-05');
});

/**
 * The days are unsorted on purpose, and the 20th is a vacation day. Seen from 6 January, the 5th
 * is over and the 20th is closed, which leaves the 12th.
 */
const monthly = withMonthDays(completeChoices(), { start: monday, weekdays: [], monthDays: [12, 5, 20] });

// In the case with the days 12 and 9, the start stays on the 5th, so `withStart` keeps dinner.
// `firstMonthDay` then moves the start to the 9th, and dinner is still offered there. When all of
// today's slots have closed, dinner survives as well, because the start moves to the 6th and later
// days offer every slot.
it.each<[string, PlanChoices, CalendarDay | undefined, SubscriptionInfo | undefined, unknown[]]>([
  ['all while nothing changes', completeChoices(), undefined, undefined, ['01-05', dinner, '']],
  ['no slot after another start', withStart(completeChoices(), day('01-07')), undefined, undefined, ['01-07', 0, '']],
  [
    'the slot after the same start',
    withStart(completeChoices(), day('01-05')),
    undefined,
    undefined,
    ['01-05', dinner, ''],
  ],
  ['no day of the month after another start', withStart(monthly, day('02-02')), undefined, undefined, ['02-02', 0, '']],
  ['a later start, past midnight', completeChoices(), day('01-06'), undefined, ['01-06', dinner, '']],
  [
    'tomorrow and its slots when the last one of today has closed',
    completeChoices(),
    undefined,
    noSlotToday,
    ['01-06', dinner, ''],
  ],
  ['no slot that has closed', { ...completeChoices(), slotId: lunch }, undefined, undefined, ['01-05', 0, '']],
  [
    'the earliest day of the month as the start, with the slot that is offered then',
    withMonthDays(completeChoices(), { start: monday, weekdays: [], monthDays: [12, 9] }),
    undefined,
    undefined,
    ['01-09', dinner, '12,9'],
  ],
  ['the days of the month that are still to come', monthly, day('01-06'), undefined, ['01-12', dinner, '12']],
  ['none of a month that is over', monthly, day('02-02'), undefined, ['02-02', dinner, '']],
])('leaves %s', (_what, choices, today, info, expected) => {
  expect(remainingChoices(choices, today, info)).toEqual(expected);
});

it('replaces what the kitchen has stopped offering', () => {
  const weekly = withWeekdays(completeChoices(), { start: monday, weekdays: [2, 4], monthDays: [] });
  // Closes Wednesday, id 4, after it was selected, so only Monday, id 2, may remain.
  const Weekdays = offer().Weekdays.map((weekday) => ({ ...weekday, isDisabled: weekday.id === 4 }));
  expect(possibleChoices(weekly, { ...offer(), Weekdays }, monday).weekdays).toEqual([2]);
  expect(possibleChoices(weekly, offer(undefined, [Daily]), monday).schedule).toBe(Daily);
  // Leaves the subscription as the only type. A trial chosen earlier then falls back to it through
  // `withType`, which resets the length to 0.
  const trialsOver = { ...offer(), SubscriptionTypes: offer().SubscriptionTypes.slice(0, 1) };
  const tasting = withType(completeChoices(), FreeTrial, offer());
  expect(possibleChoices(tasting, trialsOver, monday)).toMatchObject({ type: Subscription, tenureId: 0 });
});

it('takes over a sheet’s days as a whole', () => {
  const draft = { start: day('01-12'), weekdays: [2, 4], monthDays: [] };
  // Moving the start from the 5th to the 12th clears the slot and the days of the month before the
  // new weekdays are set.
  const weekly = withWeekdays(monthly, draft);
  expect(weekly).toMatchObject({ ...draft, schedule: Weekly, slotId: 0 });
  // The daily schedule selects all open weekdays again.
  expect(withSchedule(weekly, Daily, offer()).weekdays).toEqual([2, 3, 4, 5, 6, 7]);
});

it('offers a trial its own lengths, one portion and no schedule, and a subscription everything anew', () => {
  // The quantity of 3 shows that the change resets it. The trial's first length is selected at
  // once, and the delivery time stays.
  const tasting = withType({ ...completeChoices(), quantity: 3 }, FreeTrial, offer());
  expect(tasting).toMatchObject({ tenureId: trial, quantity: 1, weekdays: [], slotId: dinner });
  // The weekdays are empty, but a trial doesn't need them, so nothing is missing.
  expect(missingChoices(tasting)).toEqual({});
  expect(chosenSubscription(offer(), tasting, { languageId: 1 })).toMatchObject({
    FreeTrialsEnabled: true,
    NoOfDeliveries: 1,
    SelectedDays: '',
    AddressId: 0,
  });
  // A subscription's length isn't selected in advance, so the customer has to choose again.
  const again = withType(tasting, Subscription, offer());
  expect(again).toMatchObject({ tenureId: 0, quantity: 1, weekdays: [2, 3, 4, 5, 6, 7] });
});

it('begins with a schedule that the kitchen offers', () => {
  // The daily schedule is preferred, but isn't offered here, so the first one in the list is
  // taken.
  expect(initialChoices(offer({}, [Weekly, Monthly]), monday).schedule).toBe(Weekly);
});

// In the third case weekdays are selected, but a monthly plan also needs a day of the month.
// Comparing arrays checks the order of the messages too.
it.each<[Partial<PlanChoices>, string[]]>([
  [{ tenureId: 0, slotId: 0 }, ['tenure.is.required', 'delivery.slot.required']],
  [{ slotId: 0, weekdays: [] }, ['delivery.slot.required', 'Select.atleast.one.day.required']],
  [{ schedule: Monthly }, ['Select.atleast.one.day.required']],
  [{}, []],
])('misses in %o: %o', (choices, expected) => {
  expect(Object.values(missingChoices({ ...completeChoices(), ...choices }))).toEqual(expected);
});

it('hands on the days by their ids, each once, and the one type and schedule chosen', () => {
  const chosen = chosenSubscription(offer(), { ...completeChoices(), weekdays: [4, 2] }, { languageId: 1 });
  expect(chosen).toMatchObject({ StartDate: '2026-01-05', SelectedDays: '2,4', SubscriptionTypeName: 'type 1' });
  expect(chosen.SubscriptionTypes.map(({ Selected }) => Selected)).toEqual([true, false]);
  // The days 12, 5 and 20 come back sorted, because the grid runs through the month. The vacation
  // day is included, since `chosenSubscription` doesn't filter closed days; `possibleChoices` does
  // that earlier.
  expect(chosenSubscription(offer(), monthly, { languageId: 1 }).MonthSelectedDates).toMatchObject([
    { date: 5, day: 1 },
    { date: 12, day: 1 },
    { date: 20, day: 2 },
  ]);
});

describe('a month', () => {
  it.each([
    ['2026-02-10', 4, 28], // starts on a Sunday
    ['2026-08-31', 6, 31], // starts on a Saturday
    ['2028-02-29', 5, 29],
    ['2026-12-01', 5, 31],
  ])('of %s has %i weeks and %i days, each below its weekday', (text, weeks, last) => {
    const day = CalendarDay.parse(text)!;
    const cells = monthGrid(day, [], () => true).flat();
    // August 2026 has 6 empty cells before its first day, and 6 + 31 = 37 cells need 6 rows.
    // `findLast` skips the empty cells at the end, whose date is an empty text.
    expect([cells.length / 7, cells.findLast(({ date }) => date)?.date]).toEqual([weeks, last]);
    expect(cells.find(({ date }) => date === day.day)?.day).toBe(day.weekday);
  });

  it('offers no past, closed or free day, today among the others', () => {
    // On the 12th the earlier days are over. The 14th is a holiday, the 18th and 25th are Sundays,
    // and the customer is away on the 20th.
    const { choices, isDayOffered } = planView(offer(), completeChoices(), day('01-12'));
    const open = monthGrid(choices.start, [], isDayOffered)
      .flat()
      .filter(({ isDisabled }) => !isDisabled);
    expect(open.map(({ date }) => date).join()).toBe('12,13,15,16,17,19,21,22,23,24,26,27,28,29,30,31');
  });

  it('takes no more days than the kitchen allows, and gives every one back', () => {
    // The limit applies only to adding: with three of three days selected, the 21st is refused,
    // but the 12th can still be removed.
    expect(toggleDay([5, 12, 20], 21, 3)).toBeUndefined();
    expect(toggleDay([5, 12, 20], 12, 3)).toEqual([5, 20]);
    expect(toggleDay([5, 12, 20], 21, 0)).toEqual([5, 12, 20, 21]);
  });
});
