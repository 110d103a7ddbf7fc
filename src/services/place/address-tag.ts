const labels: Partial<Record<string, string>> = { Home: 'common.use.tag.home', Work: 'common.use.tag.office' };

/**
 * Returns the key of a label for the tags "Home" and "Work". Any other tag is the customer's own text, and is returned
 * unchanged.
 */
export const toTagLabel = (tag: string | null | undefined): string => (tag && (labels[tag] ?? tag)) || '';
