import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { AppVariables } from '../../utility/app-variables.ts';
import { Attempt } from '../../utility/messages/messages.ts';

interface Heart {
  /** What it stands on. */
  of: string;
  isOn: boolean | null | undefined;
  mark(isOn: boolean): void;
  send(isOn: boolean): Promise<unknown>;
  /** Says why it went back. */
  failed(failure: unknown): void;
  /** Goes to the sign-in page with a guest. */
  state?: object;
}

/** Every heart and bookmark is set here: at once, and back when the server doesn't follow. Guests are asked who they are. */
@Service()
export class Hearts {
  private readonly attempt = new Attempt();
  private readonly navigation = inject(NavController);
  private readonly values = inject(AppVariables);
  private readonly running = new Set<string>();

  /** False when it stays as it was. */
  async flip({ of, isOn, mark, send, failed, state = {} }: Heart): Promise<boolean> {
    if (!this.values.isLogin) {
      void this.navigation.navigateForward('sign-in', { state });
      return false;
    }
    if (this.running.has(of)) return false;
    this.running.add(of);
    mark(!isOn);
    return this.attempt.run(async () => {
      try {
        await send(!isOn);
        return true;
      } catch (failure) {
        mark(!!isOn);
        failed(failure);
        return false;
      } finally {
        this.running.delete(of);
      }
    });
  }
}
