/// <reference types="cordova-plugin-inappbrowser" />

/** Opens an `iframe` over the page. It simulates the browser window that a phone opens inside the application. */
export const simulatedBrowser: Pick<InAppBrowser, 'open'> = {
  open(url) {
    // Carries the events "loadstop" and "exit", the names that `openOnPhone` listens for.
    const events = new EventTarget();
    const frame = document.createElement('iframe');
    const closeButton = document.createElement('button');
    const overlay = document.createElement('div');
    frame.src = url;
    frame.style.cssText = 'flex: 1; border: 0';
    closeButton.textContent = '←';
    closeButton.ariaLabel = 'Close';
    closeButton.style.cssText = 'padding: 12px 16px; font-size: 20px; text-align: start; background: #fff';
    overlay.style.cssText = 'position: fixed; inset: 0; z-index: 99999; display: flex; flex-direction: column';
    overlay.append(closeButton, frame);
    document.body.append(overlay);

    const close = () => {
      // Both the button and the caller can close the window. Once the overlay has left the page,
      // another call does nothing, so "exit" is sent only once.
      if (!overlay.isConnected) return;
      overlay.remove();
      events.dispatchEvent(new Event('exit'));
    };
    closeButton.addEventListener('click', close);
    frame.addEventListener('load', () => events.dispatchEvent(new Event('loadstop')));
    return {
      addEventListener: events.addEventListener.bind(events),
      executeScript: ({ code }: { code: string }, next: (result: unknown[]) => void) => {
        // Runs the code in the frame's own window, so `localStorage` there is that of the framed
        // page. The browser allows this only for a page of the same origin.
        const frameWindow = frame.contentWindow as unknown as { eval(code: string): unknown };
        // The result is wrapped in an array because callers read the value from its first element.
        next([frameWindow.eval(code)]);
      },
      close,
    } as unknown as InAppBrowser;
  },
};
