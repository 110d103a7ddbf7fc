import { deviceStore } from '../../platform/device-store.ts';
import type { AppConfig } from '../../records/shell.ts';
import { readDocument } from './configuration.ts';

// The keys of `LocalStore` begin with the application's id. This key can't, because the id is in the stored document.
const storageKey = (environment: string) => `configuration ${environment}`;

export const hasLastConfiguration = (environment: string) => !!deviceStore.read(storageKey(environment));

/** The configuration of the last visit. The application starts with it at once, and applies the current one later. */
export const lastConfiguration = (environment: string) => readDocument(deviceStore.read(storageKey(environment)) ?? '');

export const keepConfiguration = (environment: string, document: Partial<AppConfig>): void =>
  deviceStore.write(storageKey(environment), JSON.stringify(document));

export const forgetConfiguration = (environment: string): void => deviceStore.remove(storageKey(environment));
