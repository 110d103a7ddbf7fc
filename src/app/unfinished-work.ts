import { Service, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { filter, firstValueFrom, interval, startWith } from 'rxjs';
import { Attempt } from '../utility/messages/messages.ts';
import { topDialog } from '../utility/pages/overlays.ts';
import { Stack } from '../utility/pages/stack.ts';
import { purchasePaths } from './routes/buying.ts';

const checkAfterMs = 1000;

/** Knows whether a restart would interrupt something: a purchase, a form with something typed, or an open dialog. */
@Service()
export class UnfinishedWork {
  private readonly router = inject(Router);
  private readonly stack = inject(Stack);
  private typedFields: HTMLInputElement[] = [];
  private isBuying = false;

  constructor() {
    document.addEventListener('input', ({ target }) => {
      const fields = new Set([...this.typedFields, target as HTMLInputElement]);
      this.typedFields = [...fields].filter(({ isConnected }) => isConnected);
    });
    this.router.events.pipe(filter((event) => event instanceof NavigationEnd)).subscribe(({ urlAfterRedirects }) => {
      const path = urlAfterRedirects.slice(1).split(/[?;]/)[0];
      // A purchase goes on while the customer looks at another page above it, such as the terms.
      this.isBuying = purchasePaths.includes(path) || (this.isBuying && !!this.stack.outlet?.canGoBack());
    });
  }

  /** Resolves when there is nothing that a restart would interrupt. */
  async waitUntilFinished(): Promise<void> {
    await firstValueFrom(
      interval(checkAfterMs).pipe(
        startWith(0),
        filter(() => this.isFinished()),
      ),
    );
  }

  private isFinished(): boolean {
    const isTyping = this.typedFields.some(({ isConnected, value }) => isConnected && value);
    return !this.isBuying && !isTyping && !topDialog() && !Attempt.running.size && !this.stack.isChangingPage;
  }
}
