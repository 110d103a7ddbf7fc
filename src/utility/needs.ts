import { effect, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';

/** A page that is opened without what it is about gives way to the one that leads there. */
export function needs(subject: () => unknown, leadingPage: string): void {
  const navigation = inject(NavController);
  effect(() => {
    if (!subject()) void navigation.navigateRoot(leadingPage, { replaceUrl: true });
  });
}
