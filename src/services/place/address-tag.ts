const labels: Partial<Record<string, string>> = { Home: 'common.use.tag.home', Work: 'common.use.tag.office' };

/**
 * The name to show for an address: the customer's own word, or the label key if it is one of the tags that the address
 * form offers.
 */
export const addressTag = (tag: string | null | undefined): string => (tag && (labels[tag] ?? tag)) || '';
