const maxRows = 100;

/** Returns `size` rows of a list, beginning at the index `start`. Both numbers can be texts or missing. */
export function getRows<Row>(all: readonly Row[], start: unknown, size: unknown): Row[] {
  const from = Math.max(0, Number(start) || 0);
  return all.slice(from, from + pageSize(size));
}

/** One page of a list, counted from 0. */
export const getPage = <Row>(all: readonly Row[], page: unknown, size: unknown): Row[] =>
  getRows(all, (Number(page) || 0) * pageSize(size), size);

const pageSize = (size: unknown) => Math.min(Math.max(1, Number(size) || 1), maxRows);
