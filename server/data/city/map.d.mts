type Position = [lat: number, lon: number];

/** An address. `lat` and `lon` are its front door, which gives the same address again. */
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
/** An SVG of 256 by 256 for the zooms 11 to 18. */
export function tile(zoom: number, x: number, y: number): string;
/** Null far out of the city. */
export function address(lat: number, lon: number): CityAddress | null;
export function search(text: string, limit?: number): (CityAddress & { kind: string; name: string })[];
/** The quickest way for a scooter; null far out of the city. */
export function route(from: Position, to: Position): { line: Position[]; metres: number; seconds: number } | null;
