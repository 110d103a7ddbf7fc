const labels: Partial<Record<string, string>> = { Home: 'common.use.tag.home', Work: 'common.use.tag.office' };

/**
 * Returns the name to show for an address with this tag. "Home" and "Work" have a label, so the result is its key. Any
 * other tag is the customer's own text, and is returned unchanged.
 */
export const addressTag = (tag: string | null | undefined): string => (tag && (labels[tag] ?? tag)) || '';
