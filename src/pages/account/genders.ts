import type { SelectListItem } from '../../records/envelope.ts';

export const genders = (text: (key: string) => string): SelectListItem[] => [
  { Text: text('Account.Fields.Gender.Male'), Value: 'M' },
  { Text: text('Account.Fields.Gender.Female'), Value: 'F' },
];
