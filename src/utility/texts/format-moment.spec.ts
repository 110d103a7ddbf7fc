/*
 * Checks formats, quoted text, languages and an invalid date against fixed UTC moments, so the
 * computer's time zone doesn't matter.
 */
import { formatMoment } from './format-moment.ts';

const afternoon = new Date('2027-01-05T15:07:09Z');
/**
 * Hour 0 must appear as 12 on the twelve-hour clock.
 */
const midnight = new Date('2027-12-31T00:30Z');

it.each([
  [afternoon, "d,MMM''yy | h:mm a", 'en', "5,Jan'27 | 3:07 PM"],
  [midnight, 'hh:mm a, dd MMM yy', 'en', '12:30 AM, 31 Dec 27'],
  [afternoon, 'EEEE HH:mm:ss', 'es', 'martes 15:07:09'],
  [afternoon, "'d' d MMMM", 'ar', 'd 5 يناير'],
  [afternoon, 'MMM d, yyyy', 'es', '5 ene 2027'],
  [new Date('the day after'), 'MMM d, h:mm a', 'en', ''],
])('%s as %s in %s', (moment, format, language, text) => {
  expect(formatMoment(moment, format, language)).toBe(text);
});
