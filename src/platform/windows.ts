let tellRefusal: () => void = () => undefined;

/** Sets the function that tells the customer that the browser has refused to open a window. */
export const onRefusedWindow = (listener: () => void): void => void (tellRefusal = listener);

/**
 * Opens a web page in a new browser window, which can't access this one. Browsers allow this only during a tap, so call
 * it in the tap's handler before any `await`. If the browser refuses, the customer is told, and the result is undefined.
 */
export function openWindow(url: string): Window | undefined {
  const newWindow = window.open(url, '_blank'); // with "noopener", the result would always be null
  if (newWindow) newWindow.opener = null;
  else tellRefusal();
  return newWindow ?? undefined;
}

/**
 * Like `openWindow()`, for a page whose URL has to be requested first. Until it is known, the window shows `text`. If
 * `findUrl` rejects, the window closes, and the promise is rejected, too.
 */
export async function openWindowEarly(text: string, findUrl: () => Promise<string>): Promise<void> {
  const newWindow = openWindow('');
  if (!newWindow) return;
  showText(newWindow.document, text);
  try {
    newWindow.location.replace(await findUrl());
  } catch (failure) {
    newWindow.close();
    throw failure;
  }
}

function showText(page: Document, text: string): void {
  page.title = text;
  page.head.append(Object.assign(page.createElement('meta'), { name: 'viewport', content: 'width=device-width' }));
  page.body.append(text);
  page.body.style.cssText = 'margin-top: 40vh; font: 1.125rem system-ui; text-align: center';
}
