/** What a visit knows about the application while it runs. */
export interface Watched {
  /** Requests: how many are on their way, when the last one came or went, and which actions were asked for. */
  calls: { running: number; at: number; made: string[] };
  /** The topmost modal or question, else the page. */
  front(): Element;
  /** What was in front before the last step. */
  before?: Element;
}

/** Runs in the browser, before the application. */
export function watch(): void {
  const calls: Watched['calls'] = { running: 0, at: 0, made: [] };
  const send = globalThis.fetch;
  const count = (more: number) => {
    calls.running += more;
    calls.at = performance.now();
  };
  globalThis.fetch = async (...request) => {
    const [, action] = /\/api\/+(\w+\/\w+)/.exec(String(request[0])) ?? [];
    if (action) calls.made.push(action);
    count(1);
    try {
      return await send(...request);
    } finally {
      setTimeout(() => count(-1));
    }
  };
  const last = (selector: string) => [...document.querySelectorAll(selector)].findLast((one) => one.checkVisibility());
  const front = () =>
    last('ion-modal, ion-alert, ion-action-sheet') ??
    last('ion-router-outlet > .ion-page:not(.ion-page-hidden, .ion-page-invisible)') ??
    document.body;
  // as much as a phone with a notch keeps for its clock and its home bar
  addEventListener('DOMContentLoaded', () => {
    const { style } = document.documentElement;
    style.setProperty('--safe-area-inset-top', '47px');
    style.setProperty('--safe-area-inset-bottom', '34px');
  });
  Object.assign(globalThis, { calls, front, Ionic: { config: { animated: false } } });
}
