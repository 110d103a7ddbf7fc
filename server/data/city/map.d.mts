type Position = [lat: number, lon: number];

/**
 * An address. `lat` and `lon` are the position in front of the house. Without a number, they are the middle of the
 * place or street.
 */
export interface CityAddress {
  text: string;
  number: number | null;
  street: string | null;
  district: string | null;
  postalCode: string | null;
  city: string;
  region: string;
  country: string;
  countryCode: string;
  lat: number;
  lon: number;
}

export interface Quarter {
  name: string;
  postalCode: string;
  isTown: boolean;
}

export const quarters: Quarter[];
export function isInCity(lat: number, lon: number): boolean;
/** A map tile as SVG text, 256 pixels wide and high, for the zoom levels 11 to 18. */
export function tile(zoom: number, x: number, y: number): string;
/** Returns the address nearest to a position, or null far away from the city. */
export function address(lat: number, lon: number): CityAddress | null;
export function search(text: string, limit?: number): (CityAddress & { kind: string; name: string })[];
/** Returns the fastest route for a scooter, or null far away from the city. */
export function route(from: Position, to: Position): { line: Position[]; metres: number; seconds: number } | null;
