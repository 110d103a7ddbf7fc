/*
 * Moves typed values between the application and the device's storage, as JSON unless they are
 * texts, and encrypted unless their key is for unencrypted text. `stored`, `storedText` and the
 * comparison in `keep` all go through `readText`, which decrypts an entry again only after it has
 * changed.
 */
import { inject } from '@angular/core';
import { localstorageKeys } from '../../common/app-constant.ts';
import { deviceStore } from '../../platform/device-store.ts';
import { AppVariables } from '../app-variables.ts';
import { decrypt, encrypt } from './cipher.ts';
import type { RecordKey, Stored, TextKey, UnencryptedTextKey } from './stored.ts';

/** Reads and writes the application's data in the device's storage. Damaged data counts as missing. */
export abstract class LocalStore {
  protected readonly values = inject(AppVariables);

  /** The last decrypted text of each key, because many pages read the same data. */
  private readonly decryptedTexts = new Map<keyof Stored, { encrypted: string; text: string }>();

  stored<Key extends RecordKey>(key: Key): Stored[Key] | undefined {
    return parseJson(this.readText(key));
  }

  storedText(key: TextKey): string | undefined {
    return this.readText(key);
  }

  private readText(key: keyof Stored): string | undefined {
    const encrypted = deviceStore.read(this.storageKey(key));
    if (encrypted === null) return undefined;
    const lastText = this.decryptedTexts.get(key);
    // Comparing the encrypted texts shows whether the remembered one still holds, so `keep` and
    // `forget` needn't update the map.
    if (lastText?.encrypted === encrypted) return lastText.text;
    try {
      const text = decrypt(encrypted);
      this.decryptedTexts.set(key, { encrypted, text });
      return text;
    } catch {
      return undefined;
    }
  }

  keep<Key extends RecordKey | TextKey>(key: Key, value: Stored[Key] | null | undefined): void {
    if (value === null || value === undefined) return this.forget(key);
    const text = typeof value === 'string' ? value : JSON.stringify(value);
    // An unchanged value is neither encrypted nor written again. A damaged entry reads as
    // undefined, so it is overwritten.
    if (this.readText(key) !== text) deviceStore.write(this.storageKey(key), encrypt(text));
  }

  forget(...keys: (keyof Stored)[]): void {
    keys.forEach((key) => deviceStore.remove(this.storageKey(key)));
  }

  storedUnencrypted(key: UnencryptedTextKey): string | null {
    return deviceStore.read(this.storageKey(key));
  }

  keepUnencrypted(key: UnencryptedTextKey, text: string): void {
    deviceStore.write(this.storageKey(key), text);
  }

  private storageKey(key: keyof Stored): string {
    // The prefix is read at each call, so another `appIdToUse` leads to other entries.
    return this.values.appIdToUse + localstorageKeys[key];
  }
}

export function parseJson<T>(text: string | null | undefined): T | undefined {
  try {
    // Empty text and a stored null give undefined, but 0 and false come through, because `??`
    // replaces only null and undefined.
    return text ? ((JSON.parse(text) as T | null) ?? undefined) : undefined;
  } catch {
    return undefined;
  }
}
