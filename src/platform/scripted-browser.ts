/// <reference types="cordova-plugin-inappbrowser" />

/** Simulates the browser window that a phone opens inside the application, with a frame over the page. */
export const scriptedBrowser: Pick<InAppBrowser, 'open'> = {
  open(address) {
    const heard = new EventTarget();
    const frame = document.createElement('iframe');
    const bar = document.createElement('button');
    const sheet = document.createElement('div');
    frame.src = address;
    frame.style.cssText = 'flex: 1; border: 0';
    bar.textContent = '←';
    bar.ariaLabel = 'Close';
    bar.style.cssText = 'padding: 12px 16px; font-size: 20px; text-align: start; background: #fff';
    sheet.style.cssText = 'position: fixed; inset: 0; z-index: 99999; display: flex; flex-direction: column';
    sheet.append(bar, frame);
    document.body.append(sheet);

    const close = () => {
      if (!sheet.isConnected) return;
      sheet.remove();
      heard.dispatchEvent(new Event('exit'));
    };
    bar.addEventListener('click', close);
    frame.addEventListener('load', () => heard.dispatchEvent(new Event('loadstop')));
    return {
      addEventListener: heard.addEventListener.bind(heard),
      executeScript: ({ code }: { code: string }, next: (result: unknown[]) => void) => {
        const page = frame.contentWindow as unknown as { eval(code: string): unknown };
        next([page.eval(code)]);
      },
      close,
    } as unknown as InAppBrowser;
  },
};
