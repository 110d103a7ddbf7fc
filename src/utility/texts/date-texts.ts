const two = (value: number) => String(Math.trunc(value)).padStart(2, '0');

/** Local date and time with their distance from UTC: "2024-03-05T09:07:03+05:30". */
export function toIsoString(date: Date): string {
  const east = -date.getTimezoneOffset();
  const day = [date.getFullYear(), two(date.getMonth() + 1), two(date.getDate())].join('-');
  const time = [date.getHours(), date.getMinutes(), date.getSeconds()].map(two).join(':');
  return `${day}T${time}${east < 0 ? '-' : '+'}${two(Math.abs(east) / 60)}:${two(Math.abs(east) % 60)}`;
}

/** "05/03/2024", the day first. */
export function changeDateFormat(date: Date): string {
  return [two(date.getDate()), two(date.getMonth() + 1), date.getFullYear()].join('/');
}
