import { EmptyError, from, type ObservableInput, type Subscription } from 'rxjs';

/** Sends requests, and returns only the reply to the latest one. */
export class LatestRequest {
  private runningRequest?: Subscription;

  /**
   * Cancels the previous request and sends this one. The promise of a cancelled request never settles, so that the code
   * after its `await` doesn't run.
   */
  ask<T>(request: ObservableInput<T>): Promise<T> {
    this.runningRequest?.unsubscribe();
    return new Promise((resolve, reject) => {
      this.runningRequest = from(request).subscribe({
        next: resolve,
        error: reject,
        complete: () => reject(new EmptyError()),
      });
    });
  }

  cancel(): void {
    this.runningRequest?.unsubscribe();
  }
}
