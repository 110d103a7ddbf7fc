const maxRows = 100;

/** Returns at most `size` rows, beginning at the index `start`. Requests can contain both numbers as texts. */
export function getRows<Row>(rows: readonly Row[], start: unknown, size: unknown): Row[] {
  const firstIndex = Math.max(0, Number(start) || 0);
  return rows.slice(firstIndex, firstIndex + pageSize(size));
}

/** Returns one page of a list. The first page has the number 0. */
export const getPage = <Row>(rows: readonly Row[], page: unknown, size: unknown): Row[] =>
  getRows(rows, (Number(page) || 0) * pageSize(size), size);

const pageSize = (size: unknown) => Math.min(Math.max(1, Number(size) || 1), maxRows);
