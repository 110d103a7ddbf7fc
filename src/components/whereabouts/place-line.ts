import { addressTag } from '../customer-address/address-tag.ts';

/** What the header says about the delivery place: a name for it, or a label's key, and its address. Either may be empty. */
export interface PlaceLine {
  name: string;
  address: string;
}

/** A saved address or a place that was found. */
type Place = Partial<Record<'Address2' | 'DisplayAddress' | 'FullAddress' | 'Tag', string | null>>;

/** A place that is stored under its tag, if it has one, and its street. */
export const storedPlace = ({ Address2, DisplayAddress, FullAddress, Tag }: Place): PlaceLine => ({
  name: addressTag(Tag),
  address: Address2 || FullAddress || DisplayAddress || '',
});

/** A place that the customer has just chosen, under a short name. */
export const chosenPlace = ({ Address2, DisplayAddress, Tag }: Place): PlaceLine => ({
  name: addressTag(Tag) || DisplayAddress || '',
  address: Address2 || '',
});
