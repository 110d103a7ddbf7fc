/** What the device refused to keep. It lasts until the run ends. */
const notSaved = new Map<string, string>();

const ignoringErrors = <T>(access: () => T): T | undefined => {
  try {
    return access();
  } catch {
    return undefined;
  }
};

/** The texts that outlive a run. A store that is full, or forbidden, forgets them then, and stops nothing before. */
export const deviceStore = {
  read: (key: string): string | null => notSaved.get(key) ?? ignoringErrors(() => localStorage.getItem(key)) ?? null,

  write(key: string, text: string): void {
    notSaved.delete(key);
    try {
      localStorage.setItem(key, text);
    } catch {
      this.remove(key); // the next start finds nothing rather than something old
      notSaved.set(key, text);
    }
  },

  remove(key: string): void {
    notSaved.delete(key);
    ignoringErrors(() => localStorage.removeItem(key));
  },
};
