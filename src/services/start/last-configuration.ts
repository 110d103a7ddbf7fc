import { deviceStore } from '../../platform/device-store.ts';
import type { AppConfig } from '../../records/shell.ts';
import { readDocument } from './configuration.ts';

// No prefix stands before this key: the document itself says which one it is.
const key = (environment: string) => `configuration ${environment}`;

export const hasLastConfiguration = (environment: string) => !!deviceStore.read(key(environment));

/** The configuration that the last start began with. The next one begins with it, too, and its news follow. */
export const lastConfiguration = (environment: string) => readDocument(deviceStore.read(key(environment)) ?? '');

export const keepConfiguration = (environment: string, document: Partial<AppConfig>): void =>
  deviceStore.write(key(environment), JSON.stringify(document));

export const forgetConfiguration = (environment: string): void => deviceStore.remove(key(environment));
