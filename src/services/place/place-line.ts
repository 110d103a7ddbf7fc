import { addressTag } from './address-tag.ts';

/** What the header says about the delivery place: a name for it, or a label's key, and its address. Either may be empty. */
export interface PlaceLine {
  name: string;
  address: string;
}

/** A saved address or a place that was found. */
type Place = Partial<Record<'Address1' | 'Address2' | 'DisplayAddress' | 'FullAddress' | 'Tag', string | null>>;

/** A place that is stored under its tag, if it has one, and its street: the customer's own words before the map's. */
export const storedPlace = ({ Address1, Address2, DisplayAddress, FullAddress, Tag }: Place): PlaceLine => ({
  name: addressTag(Tag),
  address: Address1 || Address2 || FullAddress || DisplayAddress || '',
});

/** A place that the customer has just chosen, under a short name. */
export const chosenPlace = ({ Address1, Address2, DisplayAddress, Tag }: Place): PlaceLine => ({
  name: addressTag(Tag) || DisplayAddress || '',
  address: Address1 || Address2 || '',
});
