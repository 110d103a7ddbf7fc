import { signal } from '@angular/core';

const retryPausesMs = [1000, 3500];
const runningLoads = signal(0);

/** True while code is loading after a tap and the customer has to wait. The root view then shows a progress bar. */
export const isLoadingCode = (): boolean => runningLoads() > 0;

export const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** Loads code that the customer waits for. If loading fails, it tries twice more, unless the device is offline. */
export async function loadNow<Part>(load: () => Part | Promise<Part>): Promise<Part> {
  runningLoads.update((count) => count + 1);
  try {
    for (const pauseMs of retryPausesMs) {
      try {
        return await load();
      } catch (failure) {
        if (!navigator.onLine) throw failure;
        await wait(pauseMs);
      }
    }
    return await load();
  } finally {
    runningLoads.update((count) => count - 1);
  }
}

/** Loads code that nobody waits for yet, and tries again until loading succeeds. */
export async function loadInBackground<Part>(load: () => Promise<Part>): Promise<Part> {
  for (let pauseMs = retryPausesMs[0]; ; pauseMs *= 2) {
    try {
      return await load();
    } catch {
      await wait(pauseMs);
    }
  }
}

/** Loads something once and shares the result among all callers. After a failure the next call tries again. */
export function loadOnce<Part>(load: () => Promise<Part>): () => Promise<Part> {
  let loaded: Promise<Part> | undefined;
  return () => {
    loaded ??= load().catch((failure: unknown) => {
      loaded = undefined;
      throw failure;
    });
    return loaded;
  };
}
