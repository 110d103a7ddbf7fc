type Week = Record<'firstDay', number>;

/** The first day of the week in a language, where 0 is Sunday. It is Monday if the browser doesn't know. */
export function firstWeekday(language: string): number {
  const locale = new Intl.Locale(language) as Intl.Locale & { getWeekInfo?(): Week; weekInfo?: Week };
  return ((locale.getWeekInfo?.() ?? locale.weekInfo)?.firstDay ?? 1) % 7;
}
