/**
 * Resolves when the browser has painted the latest changes. In a hidden tab it waits until the tab is visible again.
 */
export const nextPaint = () => new Promise<void>((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
