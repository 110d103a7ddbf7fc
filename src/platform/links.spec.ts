/*
 * Checks with a replaced `window.open` that `openOutside` and `showFile` open only web addresses.
 */
import { openOutside } from './links.ts';
import { showFile } from './viewer.ts';

it.each([
  ['https://korvalo.example/menu?day=1', true],
  ['HTTP://korvalo.example/', true],
  ['javascript:alert(1)', false],
  [' java\nscript:alert(1)', false],
  ['data:text/html,<script>alert(1)</script>', false],
  ['file:///etc/passwd', false],
  ['intent://pay#Intent;scheme=bank;end', false],
  ['', false],
])('opens %j from outside: %s', async (address, isOpened) => {
  const newWindow = { opener: window } as unknown as Window;
  const open = vi.spyOn(window, 'open').mockReturnValue(newWindow);
  expect(await openOutside(address)).toBe(isOpened);
  await showFile(address);
  // Expects one call from each function, with the normalized address: "HTTP:" becomes "http:".
  // `new URL` runs only for opened addresses, because it would throw for an empty one.
  expect(open.mock.calls).toEqual(isOpened ? Array(2).fill([new URL(address).href, '_blank']) : []);
  expect(newWindow.opener).toBe(isOpened ? null : window);
  open.mockRestore();
});
