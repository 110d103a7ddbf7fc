const twoDigits = (value: number) => String(Math.trunc(value)).padStart(2, '0');

/** Writes the local date and time with their offset from UTC, as in "2024-03-05T09:07:03+05:30". */
export function toIsoString(date: Date): string {
  const offsetMinutes = -date.getTimezoneOffset();
  const day = [date.getFullYear(), twoDigits(date.getMonth() + 1), twoDigits(date.getDate())].join('-');
  const time = [date.getHours(), date.getMinutes(), date.getSeconds()].map(twoDigits).join(':');
  const offset = [Math.abs(offsetMinutes) / 60, Math.abs(offsetMinutes) % 60].map(twoDigits).join(':');
  return `${day}T${time}${offsetMinutes < 0 ? '-' : '+'}${offset}`;
}

/** Writes a date with the day first, as in "05/03/2024". */
export function changeDateFormat(date: Date): string {
  return [twoDigits(date.getDate()), twoDigits(date.getMonth() + 1), date.getFullYear()].join('/');
}
