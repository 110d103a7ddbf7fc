import { DeliveryMethod, OrderStatus, ShippingStatus } from '../../../src/common/enums.ts';
import { city } from '../../data/city.ts';
import people from '../../data/life/people.json' with { type: 'json' };
import { distance, type Position } from '../location/distance.ts';

/** A stage of an order's way to its customer, and when it begins. */
export interface DeliveryStage {
  status: OrderStatus;
  shipping: ShippingStatus;
  at: number;
}

export type Rider = (typeof people.riders)[number];
export const riders: readonly Rider[] = people.riders;
/** They take the orders in turn. */
export const riderOf = (orderId: number): Rider => riders[orderId % riders.length];

const { NotYetShipped, ReachedPickupLocation, OrderPickedUp, ReachedDropLocation, Delivered } = ShippingStatus;
const { Placed, Pending, ReadyForDelivery, InTransit, Complete } = OrderStatus;

/** Every stage with the seconds that it takes. Together a little more than four minutes, so that one can watch. */
const toTheDoor = [
  [Placed, NotYetShipped, 75],
  [Pending, NotYetShipped, 40],
  [ReadyForDelivery, ReachedPickupLocation, 25],
  [InTransit, OrderPickedUp, 110],
  [InTransit, ReachedDropLocation, 10],
  [Complete, Delivered, 0],
] as const;
const toTheCounter = [
  [Placed, NotYetShipped, 75],
  [Pending, NotYetShipped, 60],
  [ReadyForDelivery, ReachedPickupLocation, 90],
  [Complete, Delivered, 0],
] as const;

/**
 * When an order that begins now will reach each of its stages. A pace of 2 takes twice the time. What is due later is
 * accepted at once, but not ready before.
 */
export function plan(method: DeliveryMethod, start: number, { due = start, pace = 1 } = {}): DeliveryStage[] {
  let at = start;
  return (method === DeliveryMethod.TakeAway ? toTheCounter : toTheDoor).map(([status, shipping, seconds]) => {
    if (status !== Placed && status !== Pending) at = Math.max(at, due);
    const stage = { status, shipping, at };
    at += seconds * 1000 * pace;
    return stage;
  });
}

/** The stage that has begun last. */
export const stageAt = (stages: DeliveryStage[], now: number): DeliveryStage =>
  stages.findLast(({ at }) => at <= now) ?? stages[0];

/** Moves the plan so that the first stage with this status begins now. A status outside the plan ends it. */
export function moveTo(stages: DeliveryStage[], status: OrderStatus, now: number): DeliveryStage[] {
  const found = stages.findIndex((stage) => stage.status === status);
  if (found < 0) {
    const past = stages.filter(({ at }) => at <= now);
    return [...past, { status, shipping: ShippingStatus.ShippingNotRequired, at: now }];
  }
  const shift = now - stages[found].at;
  return stages.map((stage, index) => ({
    ...stage,
    at: index < found ? Math.min(stage.at, now) : stage.at + shift,
  }));
}

interface Way {
  line: Position[];
  /** Kilometres from the start to each point. */
  along: number[];
}

const ways = new Map<string, Way>();

/** The way along the city's streets; the straight line where no street leads. */
function wayBetween(from: Position, to: Position): Way {
  const name = `${from} ${to}`;
  const known = ways.get(name);
  if (known) return known;
  const found = city().route([...from], [...to])?.line as Position[] | undefined;
  const line = found ?? [from, to];
  let far = 0;
  const along = line.map((point, index) => (far += index ? distance(line[index - 1], point) : 0));
  const way = { line, along };
  ways.set(name, way);
  return way;
}

/** Where the agent is after a share of the way, and how far it still is. */
export function onTheWay(from: Position, to: Position, share: number): { position: Position; kilometres: number } {
  const { line, along } = wayBetween(from, to);
  const length = along.at(-1) ?? 0;
  const done = length * share;
  const next = along.findIndex((far) => far > done);
  if (next < 1) return { position: next ? line[line.length - 1] : line[0], kilometres: length - done };
  const [before, after] = [line[next - 1], line[next]];
  const part = (done - along[next - 1]) / (along[next] - along[next - 1]);
  const between = (one: number, other: number) => Number((one + (other - one) * part).toFixed(6));
  return { position: [between(before[0], after[0]), between(before[1], after[1])], kilometres: length - done };
}
