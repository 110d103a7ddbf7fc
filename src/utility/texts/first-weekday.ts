type Week = Record<'firstDay', number>;

/** On which day a calendar begins its weeks in a language: 0 is Sunday. Browsers that don't know begin on Monday. */
export function firstWeekday(language: string): number {
  const locale = new Intl.Locale(language) as Intl.Locale & { getWeekInfo?(): Week; weekInfo?: Week };
  return ((locale.getWeekInfo?.() ?? locale.weekInfo)?.firstDay ?? 1) % 7;
}
