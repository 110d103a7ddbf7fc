/** Whoever waits longer for an answer of the server won't get one. */
export const patience = 45_000;
/** The same for a file of the customer, which may be large, and the line slow. */
export const filePatience = 300_000;
