import { signal } from '@angular/core';

const pausesMs = [1000, 3500];
const runningLoads = signal(0);

/** Something that was tapped is still on its way. */
export const isLoadingCode = (): boolean => runningLoads() > 0;

export const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** Code that is loaded when somebody wants it. One that does not come is asked for twice more, unless there is no line. */
export async function loadNow<Part>(load: () => Part | Promise<Part>): Promise<Part> {
  runningLoads.update((count) => count + 1);
  try {
    for (const pause of pausesMs) {
      try {
        return await load();
      } catch (failure) {
        if (!navigator.onLine) throw failure;
        await wait(pause);
      }
    }
    return await load();
  } finally {
    runningLoads.update((count) => count - 1);
  }
}

/** The same for what nobody waits for yet: it is asked for until it comes. */
export async function loadInBackground<Part>(load: () => Promise<Part>): Promise<Part> {
  for (let pause = pausesMs[0]; ; pause *= 2) {
    try {
      return await load();
    } catch {
      await wait(pause);
    }
  }
}

/** What all who ask for it share. When it has failed, the next one tries again. */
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
