/** Whoever waits longer for an answer on the way to an order won't get one. */
export const patience = 45_000;
