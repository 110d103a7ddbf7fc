import { EmptyError, from, type ObservableInput, type Subscription } from 'rxjs';

/** Hands on the reply of the newest request only. */
export class LatestRequest {
  private running?: Subscription;

  /**
   * Ends the request before this one. Whoever still awaits that one goes no further, so that nothing of it, not even
   * the end of a loader, gets in the way of this one.
   */
  ask<T>(request: ObservableInput<T>): Promise<T> {
    this.running?.unsubscribe();
    return new Promise((resolve, reject) => {
      this.running = from(request).subscribe({
        next: resolve,
        error: reject,
        complete: () => reject(new EmptyError()),
      });
    });
  }

  cancel(): void {
    this.running?.unsubscribe();
  }
}
