/** Whoever waits longer for an answer of the server won't get one. */
export const patience = 45_000;
