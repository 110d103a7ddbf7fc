export function validateEmailAddress(text: string): boolean {
  return /^[\w.%±+-]+@(?:[a-z\d-]+\.)+[a-z]{2,}$/i.test(text);
}

/** The value of a query parameter: empty if the parameter has no value, undefined if it is missing. */
export function getParameterByName(name: string, address = location.href): string | undefined {
  const parameter = [...address.matchAll(/[?&]([^=&#]*)(?:=([^&#]*))?/g)].find(([, key]) => key === name);
  const value = parameter && (parameter[2] ?? '');
  try {
    return value && decodeURIComponent(value.replaceAll('+', ' '));
  } catch {
    return value; // not validly encoded, so it is returned as it is
  }
}

/** Creates a random id. It is not safe enough for secrets. */
export function createGuid(): string {
  return 'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, (place) => {
    const digit = Math.floor(Math.random() * 16);
    return (place === 'x' ? digit : 8 + (digit % 4)).toString(16);
  });
}
