// Browsers offer locks only on secure sites.
const locks = navigator.locks as LockManager | undefined;
const namesInThisTab = new Set<string>();

/** Runs an action, and lets the customer's other tabs see by its name that it is running. */
export async function runNamed(name: string, action: () => Promise<void>): Promise<void> {
  namesInThisTab.add(name);
  try {
    await (locks ? locks.request(name, action) : action());
  } finally {
    namesInThisTab.delete(name);
  }
}

/** True if an action with this name is running in any tab. */
export async function isRunning(name: string): Promise<boolean> {
  return namesInThisTab.has(name) || !!(await locks?.query())?.held?.some((lock) => lock.name === name);
}
