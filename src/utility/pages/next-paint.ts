/** Resolves when what has just been changed can be seen. In a tab that nobody looks at that is when somebody does. */
export const nextPaint = () => new Promise<void>((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
