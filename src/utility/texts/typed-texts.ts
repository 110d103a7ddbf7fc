/** The one test for e-mail addresses, for every form. */
export function validateEmailAddress(text: string): boolean {
  return /^[\w.%±+-]+@(?:[a-z\d-]+\.)+[a-z]{2,}$/i.test(text);
}

/** A query parameter of an address: empty when it has no value, undefined when it is missing. */
export function getParameterByName(name: string, address = location.href): string | undefined {
  const found = [...address.matchAll(/[?&]([^=&#]*)(?:=([^&#]*))?/g)].find(([, one]) => one === name);
  const value = found && (found[2] ?? '');
  try {
    return value && decodeURIComponent(value.replaceAll('+', ' '));
  } catch {
    return value; // no valid encoding: it stands for itself
  }
}

/** A random GUID, good enough to tell records apart. */
export function createGuid(): string {
  return 'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, (place) => {
    const digit = Math.floor(Math.random() * 16);
    return (place === 'x' ? digit : 8 + (digit % 4)).toString(16);
  });
}
