import type { AppConfig } from '../records/shell.ts';
import { readDocument } from './configuration.ts';

// No prefix stands before this key: the document itself says which one it is.
const key = (environment: string) => `configuration ${environment}`;

/** The configuration that the last start began with. The next one begins with it, too, and its news follow. */
export const lastConfiguration = (environment: string) => readDocument(localStorage.getItem(key(environment)) ?? '');

export function keepConfiguration(environment: string, document: Partial<AppConfig>): void {
  forgetConfiguration(environment); // also when there is no room for the new one
  localStorage.setItem(key(environment), JSON.stringify(document));
}

export function forgetConfiguration(environment: string): void {
  localStorage.removeItem(key(environment));
}
