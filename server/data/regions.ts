import { city } from './city.ts';
import { countries } from './countries.ts';

export interface City {
  id: number;
  name: string;
  postalCodes: string[];
}

export interface Region {
  id: number;
  countryId: number;
  name: string;
  cities: City[];
  /** True if the region has cities that are not in the list. Customers can type the names of these. */
  hasOtherCities: boolean;
}

type PostalCodesByCity = Record<string, readonly string[]>;

/** The states and provinces by country, each with its cities and their postal codes. */
const postalCodesByCountry: Record<(typeof countries)[number]['name'], Record<string, PostalCodesByCity>> = {
  Ondaria: {
    Merovan: {},
    Sellandre: { Corvanne: ['470001', '470002', '470003'], Ilmarra: ['470101', '470102'], Pessolo: ['470201'] },
    Tarquine: { Vostrella: ['480001', '480002'], Amberlo: ['480101', '480102', '480103'] },
  },
  Valmora: {
    'Costa Mirena': { Portavela: ['21001', '21002', '21003'], Almendra: ['21101', '21102'] },
    Sierralba: { Montesela: ['22001', '22002'], Fuentarro: ['22101'] },
  },
  Sahrania: {
    'Al Waha': { Nakhila: ['31001', '31002'], 'Bir Zahra': ['31101', '31102'] },
    'Jabal Noor': { Madira: ['32001', '32002', '32003'], Qasrin: ['32101'] },
  },
};

/** The demo city and the towns around it, read from the map. */
function merovanCities(): PostalCodesByCity {
  const { quarters } = city();
  const towns = quarters.filter(({ isTown }) => isTown).map(({ name, postalCode }) => [name, [postalCode]]);
  const codes = quarters.filter(({ isTown }) => !isTown).map(({ postalCode }) => postalCode);
  return { Talvenna: codes, ...(Object.fromEntries(towns) as PostalCodesByCity) };
}

let allRegions: Region[] | undefined;

export function regions(): Region[] {
  return (allRegions ??= countries.flatMap((country) =>
    Object.entries(postalCodesByCountry[country.name]).map(([name, codes], index) => {
      const id = country.id * 100 + index + 1;
      const cities = Object.entries(name === 'Merovan' ? merovanCities() : codes);
      return {
        id,
        countryId: country.id,
        name,
        hasOtherCities: name === 'Tarquine',
        cities: cities.map(([city, postalCodes], i) => ({
          id: id * 100 + i + 1,
          name: city,
          postalCodes: [...postalCodes],
        })),
      };
    }),
  ));
}
