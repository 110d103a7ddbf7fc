import { OrderStatus } from '../../common/enums.ts';
import { statusSteps } from './booking-rules.ts';

const { Complete, Confirmed, OnGoing, Placed, Rescheduled } = OrderStatus;

it.each([
  { reached: [], done: [false, false, false, false] },
  { reached: [Placed, Complete], done: [true, false, false, true] },
  { reached: [OnGoing, Rescheduled, Confirmed, Placed], done: [true, true, true, false] },
])('judges each step alone: $reached', ({ done, reached }) => {
  const entries = reached.map((status) => ({ OrderStatus: status, StatusDateLocalString: `at ${status}` }));
  const steps = statusSteps(entries);
  expect(steps.map(({ isDone }) => isDone)).toEqual(done);
  expect(steps.flatMap(({ date }) => date ?? [])).toHaveLength(done.filter(Boolean).length);
});
