import { DeliveryMethod, OrderStatus, ShippingStatus } from '../../../src/common/enums.ts';
import { city } from '../../data/city.ts';
import people from '../../data/life/people.json' with { type: 'json' };
import { distance, type Position } from '../location/distance.ts';

export interface DeliveryStage {
  status: OrderStatus;
  shipping: ShippingStatus;
  startsAt: number;
}

export type Rider = (typeof people.riders)[number];
export const riders: readonly Rider[] = people.riders;
export const riderForOrder = (orderId: number): Rider => riders[orderId % riders.length];

const { NotYetShipped, ReachedPickupLocation, OrderPickedUp, ReachedDropLocation, Delivered } = ShippingStatus;
const { Placed, Pending, ReadyForDelivery, InTransit, Complete } = OrderStatus;

/**
 * The stages with their duration in seconds. Together they take a little more than four minutes, so that visitors of
 * the demo can watch a delivery.
 */
const homeDeliveryStages = [
  [Placed, NotYetShipped, 75],
  [Pending, NotYetShipped, 40],
  [ReadyForDelivery, ReachedPickupLocation, 25],
  [InTransit, OrderPickedUp, 110],
  [InTransit, ReachedDropLocation, 10],
  [Complete, Delivered, 0],
] as const;
const pickupStages = [
  [Placed, NotYetShipped, 75],
  [Pending, NotYetShipped, 60],
  [ReadyForDelivery, ReachedPickupLocation, 90],
  [Complete, Delivered, 0],
] as const;

/**
 * Plans when an order reaches each stage. The order is not ready before `notReadyBefore`. With a `slowFactor` of 2,
 * each stage takes twice as long.
 */
export function planStages(
  method: DeliveryMethod,
  startTime: number,
  { notReadyBefore = startTime, slowFactor = 1 } = {},
): DeliveryStage[] {
  let startsAt = startTime;
  return (method === DeliveryMethod.TakeAway ? pickupStages : homeDeliveryStages).map(([status, shipping, seconds]) => {
    if (status !== Placed && status !== Pending) startsAt = Math.max(startsAt, notReadyBefore);
    const stage = { status, shipping, startsAt };
    startsAt += seconds * 1000 * slowFactor;
    return stage;
  });
}

export const stageAt = (stages: DeliveryStage[], now: number): DeliveryStage =>
  stages.findLast(({ startsAt }) => startsAt <= now) ?? stages[0];

/**
 * Moves the plan so that the first stage with this status starts now. If the plan has no such stage, the order ends
 * with this status.
 */
export function moveToStatus(stages: DeliveryStage[], status: OrderStatus, now: number): DeliveryStage[] {
  const newIndex = stages.findIndex((stage) => stage.status === status);
  if (newIndex < 0) {
    const past = stages.filter(({ startsAt }) => startsAt <= now);
    return [...past, { status, shipping: ShippingStatus.ShippingNotRequired, startsAt: now }];
  }
  const shiftMs = now - stages[newIndex].startsAt;
  return stages.map((stage, index) => ({
    ...stage,
    startsAt: index < newIndex ? Math.min(stage.startsAt, now) : stage.startsAt + shiftMs,
  }));
}

interface StreetRoute {
  points: Position[];
  /** The distance from the start to each point, in kilometres. */
  kmFromStart: number[];
}

const streetRoutes = new Map<string, StreetRoute>();

function routeBetween(from: Position, to: Position): StreetRoute {
  const key = `${from} ${to}`;
  const existingRoute = streetRoutes.get(key);
  if (existingRoute) return existingRoute;
  const streetPoints = city().route([...from], [...to])?.line as Position[] | undefined;
  const points = streetPoints ?? [from, to];
  let kilometres = 0;
  const kmFromStart = points.map((point, index) => (kilometres += index ? distance(points[index - 1], point) : 0));
  const route = { points, kmFromStart };
  streetRoutes.set(key, route);
  return route;
}

/** The position after a part of the route, and the remaining distance. `share` is 0 at the start and 1 at the end. */
export function positionOnRoute(
  from: Position,
  to: Position,
  share: number,
): { position: Position; remainingKm: number } {
  const { points, kmFromStart } = routeBetween(from, to);
  const totalKm = kmFromStart.at(-1) ?? 0;
  const travelledKm = totalKm * share;
  const remainingKm = totalKm - travelledKm;
  const nextIndex = kmFromStart.findIndex((kilometres) => kilometres > travelledKm);
  if (nextIndex < 1) return { position: nextIndex ? points[points.length - 1] : points[0], remainingKm };
  const [before, after] = [points[nextIndex - 1], points[nextIndex]];
  const shareOfSection =
    (travelledKm - kmFromStart[nextIndex - 1]) / (kmFromStart[nextIndex] - kmFromStart[nextIndex - 1]);
  const interpolate = (one: number, other: number) => Number((one + (other - one) * shareOfSection).toFixed(6));
  return {
    position: [interpolate(before[0], after[0]), interpolate(before[1], after[1])],
    remainingKm,
  };
}
