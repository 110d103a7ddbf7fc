import { Service } from '@angular/core';

/** Keeps track of modals, menus and loaders that the customer has opened with a tap but can't see yet. */
@Service()
export class PendingOverlays {
  private readonly pending = new Set<AbortController>();
  /** Runs before a modal, menu or loader opens. */
  beforeOpening?: () => void;

  /** Call it at the tap. The returned controller's signal is aborted if the customer steps back before `end`. */
  begin(): AbortController {
    this.beforeOpening?.();
    const opening = new AbortController();
    this.pending.add(opening);
    return opening;
  }

  /** Call it when the customer can see what opens, or when it won't open. */
  end(opening: AbortController): void {
    this.pending.delete(opening);
  }

  /**
   * Cancels everything that is still opening. If anything is, a step back only cancels it and doesn't leave the page,
   * because the customer wants to undo their last tap. Returns false if nothing was opening.
   */
  cancelAll(): boolean {
    const isAny = this.pending.size > 0;
    for (const opening of this.pending) opening.abort();
    this.pending.clear();
    return isAny;
  }
}
