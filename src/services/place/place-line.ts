import { toTagLabel } from './address-tag.ts';

/** The texts for a place in a page's header: its name (or the key of a label) and its address. Both can be empty. */
export interface PlaceTexts {
  name: string;
  address: string;
}

/** A saved address, or a place found on the map. */
type Place = Partial<Record<'Address1' | 'Address2' | 'DisplayAddress' | 'FullAddress' | 'Tag', string | null>>;

/**
 * The texts for a stored place: its tag, such as "Home", if it has one, and its address. If the customer has typed an
 * address, that one is used, and otherwise the address from the map.
 */
export const storedPlaceTexts = ({ Address1, Address2, DisplayAddress, FullAddress, Tag }: Place): PlaceTexts => ({
  name: toTagLabel(Tag),
  address: Address1 || Address2 || FullAddress || DisplayAddress || '',
});

/**
 * The texts for a place that was just chosen or detected: its tag or short name, and the address if the customer has
 * typed one.
 */
export const chosenPlaceTexts = ({ Address1, Address2, DisplayAddress, Tag }: Place): PlaceTexts => ({
  name: toTagLabel(Tag) || DisplayAddress || '',
  address: Address1 || Address2 || '',
});
