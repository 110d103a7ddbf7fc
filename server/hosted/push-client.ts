/** Replaces the push service's script in browsers. A browser can register, but never gets a notification. */
export const pushClient = `{
  const listeners = [];
  const storageKey = 'push-service-user';
  const service = {
    push: (command) => (typeof command === 'function' ? command() : service[command[0]](...command.slice(1))),
    init() {},
    on: (_event, listener) => listeners.push(listener),
    getUserId: async () => sessionStorage.getItem(storageKey),
    registerForPushNotifications() {
      if (!sessionStorage.getItem(storageKey))
        sessionStorage.setItem(storageKey, crypto.randomUUID?.() ?? String(Math.random()));
      setTimeout(() => listeners.forEach((notify) => notify()));
    },
  };
  const waitingCommands = globalThis.OneSignal ?? [];
  globalThis.OneSignal = service;
  waitingCommands.forEach(service.push);
}
`;
