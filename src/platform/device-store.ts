const unsavedTexts = new Map<string, string>();

const ignoreErrors = <T>(access: () => T): T | undefined => {
  try {
    return access();
  } catch {
    return undefined;
  }
};

/**
 * Stores texts in the browser's local storage. If that is full or forbidden, there is no error, and the texts are
 * available until the application closes.
 */
export const deviceStore = {
  read: (key: string): string | null => unsavedTexts.get(key) ?? ignoreErrors(() => localStorage.getItem(key)) ?? null,

  write(key: string, text: string): void {
    unsavedTexts.delete(key);
    try {
      localStorage.setItem(key, text);
    } catch {
      this.remove(key); // otherwise the next start would find the old text
      unsavedTexts.set(key, text);
    }
  },

  remove(key: string): void {
    unsavedTexts.delete(key);
    ignoreErrors(() => localStorage.removeItem(key));
  },
};
