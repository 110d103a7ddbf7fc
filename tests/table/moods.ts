/** How the operator server answers while a page opens. */
export interface Mood {
  name: string;
  /** What the page has asked for does not come. */
  isFailing?: true;
  answers?: { status?: number; nullsAtDepth?: number };
}

export const well: Mood = { name: 'well answered' };
/** The page that stands there, with letters twice as large. */
export const enlarged: Mood = { name: 'enlarged' };
export const inArabic: Mood = { name: 'in Arabic' };
export const refused: Mood = { name: 'refused', isFailing: true, answers: { status: 500 } };
export const cutOff: Mood = { name: 'cut off', isFailing: true, answers: { status: 0 } };
/** Null in place of the lists and records at this depth of each reply. */
export const withNulls = (depth: number): Mood => ({
  name: `null at depth ${depth}`,
  answers: { nullsAtDepth: depth },
});

/** What the application asks for whatever page is open. */
export const askedAnyway = [
  'Common/FetchLocaleResources',
  'Common/GetAppLinkData',
  'Common/GetAppLoadInformation',
  'Customer/GetCustomerMenuInfo',
  'Notifications/NotificationCount',
];
