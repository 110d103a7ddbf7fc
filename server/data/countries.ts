/**
 * The countries of the operator, with the position where their maps start. Configuration, sign-in and addresses use the
 * same ids.
 */
export const countries = [
  { id: 1, name: 'Ondaria', dialling: '805', language: 1, currency: 1, color: '#0b7a49', position: [12.9716, 77.5946] },
  { id: 2, name: 'Valmora', dialling: '806', language: 2, currency: 2, color: '#cf2e1a', position: [41.2, 12.4] },
  { id: 3, name: 'Sahrania', dialling: '807', language: 3, currency: 1, color: '#3b4db3', position: [24.3, 31.7] },
] as const;

export const currencies = [
  { Id: 1, Name: ['Dollar', 'Dólar', 'دولار'], Symbol: '$', rate: 1 },
  { Id: 2, Name: ['Euro', 'Euro', 'يورو'], Symbol: '€', rate: 0.9 },
] as const;

/** The currency for a country's guests and new customers. */
export const currencyOfCountry = (id: number) => countries.find((country) => country.id === id)?.currency ?? 1;
