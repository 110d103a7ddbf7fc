/** How the server answers while a page opens. */
export interface Condition {
  name: string;
  /** The page's requests fail. */
  isFailing?: true;
  answers?: { status?: number; nullsAtDepth?: number };
}

/** All requests succeed. */
export const successful: Condition = { name: 'successful' };
/** The same page with text twice as large. */
export const enlarged: Condition = { name: 'enlarged' };
/** The same page in a low window, such as that of a phone on its side or a laptop that zooms in. */
export const low: Condition = { name: 'low' };
export const inArabic: Condition = { name: 'in Arabic' };
export const refused: Condition = { name: 'refused', isFailing: true, answers: { status: 500 } };
/** The server closes the connection without an answer. */
export const disconnected: Condition = { name: 'disconnected', isFailing: true, answers: { status: 0 } };
/** Replies have null instead of the lists and records at this depth. */
export const withNulls = (depth: number): Condition => ({
  name: `null at depth ${depth}`,
  answers: { nullsAtDepth: depth },
});

/** The requests that the application sends on every page. */
export const commonActions = [
  'Common/FetchLocaleResources',
  'Common/GetAppLinkData',
  'Common/GetAppLoadInformation',
  'Customer/GetCustomerMenuInfo',
  'Notifications/NotificationCount',
];
