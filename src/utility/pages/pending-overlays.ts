import { Service } from '@angular/core';

/** Keeps track of the overlays and menus that are opening but not visible yet. */
@Service()
export class PendingOverlays {
  private readonly pending = new Set<AbortController>();
  beforeOpening?: () => void;

  /**
   * Call it before something opens. The returned controller's signal is aborted if the customer steps back before
   * `endOpening` is called.
   */
  beginOpening(): AbortController {
    this.beforeOpening?.();
    const controller = new AbortController();
    this.pending.add(controller);
    return controller;
  }

  /** Call it when the customer can see what opens, or when it won't open. */
  endOpening(controller: AbortController): void {
    this.pending.delete(controller);
  }

  /**
   * Cancels everything that is still opening, and returns true if there was something. A step back then only undoes the
   * customer's last tap, and the page stays.
   */
  cancelAll(): boolean {
    const wasOpening = this.pending.size > 0;
    for (const controller of this.pending) controller.abort();
    this.pending.clear();
    return wasOpening;
  }
}
