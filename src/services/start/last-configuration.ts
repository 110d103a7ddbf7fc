import { deviceStore } from '../../platform/device-store.ts';
import type { AppConfig } from '../../records/shell.ts';
import { readDocument } from './configuration.ts';

// This key has no prefix, because the prefix is a setting of the stored document.
const key = (environment: string) => `configuration ${environment}`;

export const hasLastConfiguration = (environment: string) => !!deviceStore.read(key(environment));

/** The configuration of the last visit. The application starts with it at once, and applies the current one later. */
export const lastConfiguration = (environment: string) => readDocument(deviceStore.read(key(environment)) ?? '');

export const keepConfiguration = (environment: string, document: Partial<AppConfig>): void =>
  deviceStore.write(key(environment), JSON.stringify(document));

export const forgetConfiguration = (environment: string): void => deviceStore.remove(key(environment));
