/** What the tests record in the browser while the application runs. */
export interface BrowserState {
  /** The number of running requests, the time at which the last one began or ended, and the requested actions. */
  calls: { running: number; at: number; actions: string[] };
  /** The topmost modal or dialog, or else the visible page. */
  front(): Element;
  /** The topmost element before the last step. */
  before?: Element;
}

/** Counts the application's requests. Runs in the browser before the application starts. */
export function watchRequests(): void {
  const calls: BrowserState['calls'] = { running: 0, at: 0, actions: [] };
  const send = globalThis.fetch;
  const count = (more: number) => {
    calls.running += more;
    calls.at = performance.now();
  };
  globalThis.fetch = async (...request) => {
    const [, action] = /\/api\/+(\w+\/\w+)/.exec(String(request[0])) ?? [];
    if (action) calls.actions.push(action);
    count(1);
    try {
      return await send(...request);
    } finally {
      setTimeout(() => count(-1));
    }
  };
  const last = (selector: string) =>
    [...document.querySelectorAll(selector)].findLast((item) => item.checkVisibility());
  const front = () =>
    last('ion-modal, ion-alert, ion-action-sheet') ??
    last('ion-router-outlet > .ion-page:not(.ion-page-hidden, .ion-page-invisible)') ??
    document.body;
  // the heights of status bar and home bar on a phone with a notch
  addEventListener('DOMContentLoaded', () => {
    const { style } = document.documentElement;
    style.setProperty('--safe-area-inset-top', '47px');
    style.setProperty('--safe-area-inset-bottom', '34px');
  });
  Object.assign(globalThis, { calls, front, Ionic: { config: { animated: false } } });
}
