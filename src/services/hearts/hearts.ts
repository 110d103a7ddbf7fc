import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { AppVariables } from '../../utility/app-variables.ts';
import { Attempt } from '../../utility/messages/messages.ts';

interface Heart {
  /** Identifies the product, vendor or service. Taps on its heart are ignored while an earlier one is being sent. */
  key: string;
  isOn: boolean | null | undefined;
  setOn(isOn: boolean): void;
  send(isOn: boolean): Promise<unknown>;
  onFailure(failure: unknown): void;
  /** The navigation state that the sign-in page gets if a guest taps the heart. */
  state?: object;
}

/**
 * Adds and removes favourites when the customer taps a heart. The heart changes at once, and changes back if the
 * request fails. Guests go to the sign-in page.
 */
@Service()
export class Hearts {
  private readonly attempt = new Attempt();
  private readonly navigation = inject(NavController);
  private readonly values = inject(AppVariables);
  private readonly busyKeys = new Set<string>();

  /** Returns whether the heart was changed. */
  async toggle({ key, isOn, setOn, send, onFailure, state = {} }: Heart): Promise<boolean> {
    if (!this.values.isLogin) {
      void this.navigation.navigateForward('sign-in', { state });
      return false;
    }
    if (this.busyKeys.has(key)) return false;
    this.busyKeys.add(key);
    setOn(!isOn);
    return this.attempt.run(async () => {
      try {
        await send(!isOn);
        return true;
      } catch (failure) {
        setOn(!!isOn);
        onFailure(failure);
        return false;
      } finally {
        this.busyKeys.delete(key);
      }
    });
  }
}
