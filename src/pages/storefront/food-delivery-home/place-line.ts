/** What the header says about the delivery place: a name for it, and its address. Either may be empty. */
export interface PlaceLine {
  name: string;
  address: string;
}

/** A saved address or a place that was found. */
type Place = Partial<Record<'Address2' | 'DisplayAddress' | 'FullAddress' | 'Tag', string | null>>;

/** Names the place around which vendors are looked for: the delivery address, or else the last position. */
export function storedPlace(address: Place | undefined, location: Place | undefined): PlaceLine | undefined {
  if (address) return { name: address.Tag || '', address: address.Address2 || address.FullAddress || '' };
  return location && { name: '', address: location.FullAddress || '' };
}

export const chosenPlace = ({ Address2, DisplayAddress, Tag }: Place): PlaceLine => ({
  name: Tag || DisplayAddress || '',
  address: Address2 || '',
});
