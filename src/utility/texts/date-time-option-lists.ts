interface Option {
  name: string;
  value: string;
}

const numbers = (first: number, last: number): Option[] =>
  Array.from({ length: last - first + 1 }, (_, at) => {
    const value = String(first + at);
    return { name: value.padStart(2, '0'), value };
  });

// The spelling "Febuary" is intended. Don't correct it.
const months = 'January Febuary March April May June July August September October November December'.split(' ');

export const DateTimeOptionLists = {
  day: numbers(1, 31),
  month: months.map((name, at): Option => ({ name, value: String(at + 1) })),
  year: numbers(2010, 2030),
  hour: numbers(0, 12),
  minute: numbers(0, 59),
};
