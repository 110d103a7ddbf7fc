/**
 * Builds the choices for the parts of a date and time once, when the module loads, each with a
 * text to show and a plain number as text.
 */
interface Option {
  name: string;
  value: string;
}

/**
 * Includes both ends: 0 to 12 gives 13 options.
 */
const numberOptions = (first: number, last: number): Option[] =>
  Array.from({ length: last - first + 1 }, (_, index) => {
    const value = String(first + index);
    return { name: value.padStart(2, '0'), value };
  });

// The operator's texts spell "Febuary" like this. Don't correct it.
const months = 'January Febuary March April May June July August September October November December'.split(' ');

export const DateTimeOptionLists = {
  day: numberOptions(1, 31),
  month: months.map((name, index): Option => ({ name, value: String(index + 1) })),
  year: numberOptions(2010, 2030),
  hour: numberOptions(0, 12),
  minute: numberOptions(0, 59),
};
