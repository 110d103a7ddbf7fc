import { signal } from '@angular/core';

const retryPausesMs = [1000, 3500];
const runningLoadCount = signal(0);

/** True while code is loading after a tap and the customer has to wait. The root view then shows a progress bar. */
export const isLoadingCode = (): boolean => runningLoadCount() > 0;

export const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** Loads code that the customer waits for. If loading fails, it tries twice more, unless the device is offline. */
export async function loadNow<Part>(load: () => Part | Promise<Part>): Promise<Part> {
  runningLoadCount.update((count) => count + 1);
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
    runningLoadCount.update((count) => count - 1);
  }
}

/**
 * Loads code without a tap, and tries again until loading succeeds. Each failure fires the event "codefails", because
 * some browsers never load code again that has failed once. Set `isForLater` if nothing on the screen needs the code yet:
 * then a tap that needs it loads it with `loadNow`, which tells the customer about a failure.
 */
export async function loadInBackground<Part>(load: () => Promise<Part>, isForLater = false): Promise<Part> {
  for (let pauseMs = retryPausesMs[0]; ; pauseMs *= 2) {
    try {
      return await load();
    } catch (detail) {
      if (!isForLater) dispatchEvent(new CustomEvent('codefails', { detail }));
      await wait(pauseMs);
    }
  }
}

/**
 * Returns a function that calls `load` only once and gives its result to all callers. After a failure the next call
 * tries again.
 */
export function loadOnce<Part>(load: () => Promise<Part>): () => Promise<Part> {
  let result: Promise<Part> | undefined;
  return () => {
    result ??= load().catch((failure: unknown) => {
      result = undefined;
      throw failure;
    });
    return result;
  };
}
