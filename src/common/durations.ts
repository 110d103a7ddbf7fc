/**
 * Builds each duration in milliseconds from the shorter one, up to 86,400,000 for a day of exactly
 * 24 hours, which fits UTC days but not local days on which the clocks change.
 */
export const msPerMinute = 60_000;
export const msPerHour = 60 * msPerMinute;
export const msPerDay = 24 * msPerHour;
