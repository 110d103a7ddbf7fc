/** What the device refused to keep. It lasts until the run ends. */
const unkept = new Map<string, string>();

const attempt = <T>(access: () => T): T | undefined => {
  try {
    return access();
  } catch {
    return undefined;
  }
};

/** The texts that outlive a run. A store that is full, or forbidden, forgets them then, and stops nothing before. */
export const deviceStore = {
  read: (key: string): string | null => unkept.get(key) ?? attempt(() => localStorage.getItem(key)) ?? null,

  write(key: string, text: string): void {
    unkept.delete(key);
    try {
      localStorage.setItem(key, text);
    } catch {
      this.remove(key); // the next start finds nothing rather than something old
      unkept.set(key, text);
    }
  },

  remove(key: string): void {
    unkept.delete(key);
    attempt(() => localStorage.removeItem(key));
  },
};
