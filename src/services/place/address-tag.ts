const labels: Partial<Record<string, string>> = { Home: 'common.use.tag.home', Work: 'common.use.tag.office' };

/** What names an address: the customer's own word, or the label's key of a tag that the address form offers. */
export const addressTag = (tag: string | null | undefined): string => (tag && (labels[tag] ?? tag)) || '';
