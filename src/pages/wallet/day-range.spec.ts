/*
 * Checks a day filter from text to faults and back. The two texts of a row are parsed into a form,
 * once with optional and once with required days, and the messages are compared in the order of
 * the error summary. The parsed days must then give the same texts again.
 */
import { Injector, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { form } from '@angular/forms/signals';
import { checkDays, parseDays, formatDays } from './day-range.ts';

const [noFirst, noLast, wrongOrder] = [
  'encasfilter.fromdate.required',
  'encasfilter.todate.required',
  'encasfilter.dategreater.validation',
];

// A fourth value stands only where required days change the result; otherwise the third counts for
// both. The row from 31/01 to 01/02 proves that days are compared and not texts, since "31" sorts
// after "01".
it.each([
  ['', '', [], [noFirst, noLast]],
  ['31/01/2024', '', [noLast]],
  ['', '31/01/2024', [noFirst]],
  ['31/01/2024', '01/02/2024', []],
  ['02/02/2024', '01/02/2024', [wrongOrder]],
  ['02/02/2024', '02/02/2024', []],
])('from "%s" to "%s"', (fromDate, toDate, wrong, wrongIfNeeded = wrong) => {
  // The test body runs outside an injection context, so `form` must be given an injector.
  const injector = TestBed.inject(Injector);
  const texts = { fromDate, toDate };
  const faults = (areRequired: boolean) => {
    const range = form(signal(parseDays(texts)), (path) => checkDays(path, { areRequired }), { injector });
    return range()
      .errorSummary()
      .map(({ message }) => message);
  };
  expect([faults(false), faults(true)]).toEqual([wrong, wrongIfNeeded]);
  expect(formatDays(parseDays(texts), '/')).toEqual(texts);
});
