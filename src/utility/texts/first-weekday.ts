type Week = Record<'firstDay', number>;

/** The day on which a week begins in a language: 0 for Sunday, 1 for Monday. If the browser doesn't know it, 1. */
export function firstWeekday(language: string): number {
  const locale = new Intl.Locale(language) as Intl.Locale & { getWeekInfo?(): Week; weekInfo?: Week };
  return ((locale.getWeekInfo?.() ?? locale.weekInfo)?.firstDay ?? 1) % 7;
}
