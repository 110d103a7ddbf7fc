/** True if the customer has set their device to show fewer animations. */
export const prefersReducedMotion = (): boolean => matchMedia('(prefers-reduced-motion: reduce)').matches;

/** The `behavior` option for scrolling: smooth, unless the customer prefers fewer animations. */
export const scrollBehavior = (): ScrollBehavior => (prefersReducedMotion() ? 'auto' : 'smooth');
