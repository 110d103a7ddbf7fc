import { Service } from '@angular/core';

/** Whatever the customer has asked for and can't see yet: its code, its contents or its animation is still on the way. */
@Service()
export class Openings {
  private readonly pending = new Set<AbortController>();
  /** Runs before anything opens. */
  beforeOpening?: () => void;

  /** From the tap on. The signal tells when the customer no longer wants it. */
  begin(): AbortController {
    this.beforeOpening?.();
    const opening = new AbortController();
    this.pending.add(opening);
    return opening;
  }

  /** It can be seen, or won't come. */
  end(opening: AbortController): void {
    this.pending.delete(opening);
  }

  /** A step back means what was tapped last, not the page below it. False when nothing is on its way. */
  cancelAll(): boolean {
    const isAny = this.pending.size > 0;
    for (const opening of this.pending) opening.abort();
    this.pending.clear();
    return isAny;
  }
}
