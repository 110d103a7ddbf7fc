/**
 * Builds the settings of a date picker that starts at the current date, has no first or last date,
 * closes once a date is selected and writes dates as in "2024-03-05".
 */
const button = { expand: 'block', fill: '', size: '', disabled: '', strong: '', color: '' };

/**
 * A function, so that each caller gets its own arrays, button copy and present date, and can
 * change them without affecting other callers.
 */
export const chequeDateOptions = () => ({
  inputDate: new Date(),
  fromDate: undefined as Date | undefined,
  toDate: undefined as Date | undefined,
  showTodayButton: false,
  closeOnSelect: true,
  disableWeekDays: [] as number[],
  disabledDates: [] as Date[],
  mondayFirst: true,
  setLabel: 'S', // on the button that sets the date
  todayLabel: 'T',
  closeLabel: 'Close',
  titleLabel: '',
  monthsList: ['Jan', 'Feb', 'March', 'April', 'May', 'June', 'July', 'Aug', 'Sept', 'Oct', 'Nov', 'Dec'],
  weeksList: ['S', 'M', 'T', 'W', 'T', 'F', 'S'],
  dateFormat: 'YYYY-MM-DD',
  clearButton: false,
  momentLocale: 'en-US',
  yearInAscending: true,
  btnCloseSetInReverse: true, // swaps the buttons that close and set
  btnProperties: { ...button },
  arrowNextPrev: { nextArrowSrc: 'assets/images/next.svg', prevArrowSrc: 'assets/images/back.svg' },
  highlightedDates: [] as { date: Date }[],
  isSundayHighlighted: { fontColor: '#ee88bf' }, // the colour of Sundays
});
