/** Texts that the device could not store. They are kept until the application closes. */
const notSaved = new Map<string, string>();

const ignoringErrors = <T>(access: () => T): T | undefined => {
  try {
    return access();
  } catch {
    return undefined;
  }
};

/**
 * Stores texts on the device. If its storage is full or forbidden, the texts last until the application closes, and no
 * error occurs.
 */
export const deviceStore = {
  read: (key: string): string | null => notSaved.get(key) ?? ignoringErrors(() => localStorage.getItem(key)) ?? null,

  write(key: string, text: string): void {
    notSaved.delete(key);
    try {
      localStorage.setItem(key, text);
    } catch {
      this.remove(key); // otherwise the next start would find the old text
      notSaved.set(key, text);
    }
  },

  remove(key: string): void {
    notSaved.delete(key);
    ignoringErrors(() => localStorage.removeItem(key));
  },
};
