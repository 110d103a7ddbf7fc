/*
 * Decides by hand when each reply reaches a `PagedList`. All but one of the tests build the list
 * with `listOfNumbers`, where a fetch records its position and leaves a `Subject` open. The test
 * then answers by index, in the order it needs, to play through late, failed and overlapping
 * replies. Calls whose reply comes later in the test are started with `void`.
 */
import { Subject } from 'rxjs';
import { PagedList, type PagedListOptions, type Position } from './paged-list.ts';

/**
 * A timer fires only after the promise callbacks that are already queued, so the list has taken in
 * a reply before the test goes on.
 */
const nextTask = () => new Promise((resolve) => setTimeout(resolve));

function listOfNumbers(options: PagedListOptions<number> = {}) {
  const requests: { position: Position; reply: Subject<readonly number[]> }[] = [];
  const ask = (position: Position) => {
    const reply = new Subject<readonly number[]>();
    requests.push({ position, reply });
    return reply;
  };
  const list = new PagedList<number>(ask, options);
  // Request number `at`, counted from 0, must have been sent already, or there is no `Subject` to
  // answer.
  const answer = async (at: number, page: number[] | 'failure') => {
    if (page === 'failure') requests[at].reply.error('no');
    else requests[at].reply.next(page);
    await nextTask();
  };
  return { answer, list, positions: () => requests.map(({ position }) => position) };
}

describe('PagedList', () => {
  it('reads to the end, one page at a time, and asks for a failed page again', async () => {
    const { answer, list, positions } = listOfNumbers();
    void list.next();
    void list.next();
    await answer(0, [1, 2]);
    void list.next();
    await answer(1, 'failure');
    expect(list.hasFailed()).toBe(true);
    void list.next();
    await answer(2, [3]);
    void list.next();
    await answer(3, []);
    void list.next();
    expect(list.items()).toEqual([1, 2, 3]);
    // Six calls of `next` make four requests: the second call comes while page 0 is awaited, the
    // last after an empty page. The failed page keeps its position.
    expect(positions()).toEqual([
      { page: 0, offset: 0, pageCount: 1 },
      { page: 1, offset: 2, pageCount: 1 },
      { page: 1, offset: 2, pageCount: 1 },
      { page: 2, offset: 3, pageCount: 1 },
    ]);
  });

  it('refreshes again after a failed refresh, instead of going on below old entries', async () => {
    const { answer, list } = listOfNumbers();
    void list.next();
    await answer(0, [1]);
    void list.refresh();
    await answer(1, 'failure');
    void list.next();
    await answer(2, [5]);
    // Going on below the old entry would give [1, 5].
    expect(list.items()).toEqual([5]);
  });

  it('ignores a late reply to a request from before the restart', async () => {
    const read = vi.fn((page: readonly number[]) => page);
    const { answer, list } = listOfNumbers({ read });
    void list.next();
    void list.restart();
    await answer(1, [7]);
    await answer(0, [1]);
    expect(list.items()).toEqual([7]);
    expect(list.isLoading()).toBe(false);
    // The late page [1] isn't even passed to `read`.
    expect(read.mock.calls.map(([page]) => page)).toEqual([[7]]);
  });

  it('applies a change of the list also to the reply of a request that was running', async () => {
    const { answer, list } = listOfNumbers();
    const remove = (gone: number) => list.update((items) => items.filter((one) => one !== gone));
    void list.next();
    await answer(0, [1, 2, 3]);
    void list.refresh();
    // The running reply still contains 2, so the removal must be applied to it as well. Likewise 5
    // is removed below before it arrives.
    remove(2);
    await answer(1, [1, 2, 3]);
    void list.next();
    remove(5);
    await answer(2, [4, 5]);
    expect(list.items()).toEqual([1, 3, 4]);
  });

  it('ends with a short page, and counts what is still listed', async () => {
    const { answer, list, positions } = listOfNumbers({ pageSize: 2, isListed: (entry) => entry !== 2 });
    void list.next();
    await answer(0, [1, 2]);
    void list.next();
    await answer(1, [3]);
    void list.next();
    expect(list.items()).toEqual([1, 2, 3]);
    // Entry 2 stays visible but isn't counted, so the second request starts at 1 instead of 2. Its
    // single entry is less than a page, so the third call asks nothing.
    expect(positions().map(({ offset }) => offset)).toEqual([0, 1]);
  });

  it.each([
    { server: 'sends all', replies: [[1, 2, 3, 4, 5, 6]], hasEnded: false },
    { server: 'has an incomplete last page', replies: [[1, 2, 3, 4, 5]], hasEnded: true },
    {
      server: 'sends one page at a time',
      replies: [
        [1, 2],
        [3, 4],
        [5, 6],
      ],
      hasEnded: false,
    },
    {
      server: 'sends at most three entries',
      replies: [
        [1, 2, 3],
        [3, 4],
        [5, 6],
      ],
      hasEnded: false,
    },
    { server: 'has fewer entries than before', replies: [[1, 2, 3], [3]], hasEnded: true },
    { server: 'has less than a page', replies: [[1]], hasEnded: true },
  ])(
    'refreshes all its pages with one request, and copes with a server that $server',
    async ({ replies, hasEnded }) => {
      const { answer, list, positions } = listOfNumbers({ pageSize: 2 });
      for (const page of [0, 1, 2]) {
        void list.next();
        await answer(page, page < 2 ? [7, 8] : [7]);
      }
      void list.refresh();
      for (const [index, reply] of replies.entries()) {
        // The old entries stay until the last reply of the refresh is in.
        expect(list.items()).toEqual([7, 8, 7, 8, 7]);
        await answer(3 + index, reply);
      }
      // With three entries per reply, page 1 starts at offset 2 and brings 3 again; it must appear
      // once.
      expect(list.items()).toEqual([...new Set(replies.flat())]);
      expect(list.hasEnded()).toBe(hasEnded);
      // The first request asks for all three pages at once. If the reply falls short of that but
      // fills a page, the rest is fetched singly, at offsets 2 and 4.
      expect(positions().slice(3)).toEqual(
        replies.map((_reply, page) => ({ page, offset: page * 2, pageCount: page ? 1 : 3 })),
      );
    },
  );

  it('ends at once when its fetch knows no pages, and waits again when it starts over with nothing', async () => {
    const replies = [Promise.resolve([]), Promise.reject(new Error()), Promise.resolve([1])];
    // This fetch takes no position, and even the filled reply [1] ends the list.
    const list = new PagedList<number>(() => replies.shift()!);
    const state = () => [list.isFirstLoad(), list.isEmpty(), list.hasFailed(), list.hasEnded()];
    expect(state()).toEqual([true, false, false, false]);
    await list.next();
    expect(state()).toEqual([false, true, false, true]);
    const again = list.restart();
    // Checked before the await: the restart resets the state at once.
    expect(state()).toEqual([true, false, false, false]);
    await again;
    // A failure counts neither as empty nor as the end, so `next` can try again.
    expect(state()).toEqual([false, false, true, false]);
    await list.next();
    expect([list.items(), ...state()]).toEqual([[1], false, false, false, true]);
  });

  it('shows temporary entries until the first page is loaded, and none if that fails', async () => {
    const { answer, list, positions } = listOfNumbers({ itemsUntilLoaded: () => [8, 9] });
    void list.restart({ clear: true });
    expect(list.items()).toEqual([8, 9]);
    // The request may not be sent yet when `restart` returns, and answering too early would find
    // nothing at that index.
    await vi.waitFor(() => expect(positions()).toEqual([{ page: 0, offset: 0, pageCount: 1 }]));
    await answer(0, [1]);
    expect(list.items()).toEqual([1]);

    void list.restart({ clear: true });
    await vi.waitFor(() => expect(positions()).toHaveLength(2));
    await answer(1, 'failure');
    // Neither the cleared entry 1 nor the temporary 8 and 9 remain.
    expect([list.items(), list.hasFailed()]).toEqual([[], true]);
  });
});
