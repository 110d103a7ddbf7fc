import { deviceStore } from '../../platform/device-store.ts';
import type { AppConfig } from '../../records/shell.ts';
import { parseConfig } from './configuration.ts';

// Unlike the keys of `LocalStore`, this key doesn't begin with the application's id: the id is only known after the
// configuration has been read.
const storageKey = (environment: string) => `configuration ${environment}`;

export const hasLastConfiguration = (environment: string) => !!deviceStore.read(storageKey(environment));

/** The configuration of the last visit. The application starts with it at once, and applies the current one later. */
export const lastConfiguration = (environment: string) => parseConfig(deviceStore.read(storageKey(environment)) ?? '');

export const keepConfiguration = (environment: string, document: Partial<AppConfig>): void =>
  deviceStore.write(storageKey(environment), JSON.stringify(document));

export const forgetConfiguration = (environment: string): void => deviceStore.remove(storageKey(environment));
