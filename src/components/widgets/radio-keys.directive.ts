import { Directive, ElementRef, afterEveryRender, inject } from '@angular/core';

/**
 * Lets plain buttons with `role="radio"` work like the radio buttons of the browser: the group is one stop for the Tab
 * key, and the arrow keys choose.
 */
@Directive({ selector: '[role=radiogroup]', host: { '(keydown)': 'choose($event)' } })
export class RadioKeysDirective {
  private readonly group = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    afterEveryRender({
      write: () => {
        const radios = this.radios();
        const stop = radios.find(({ ariaChecked }) => ariaChecked === 'true') ?? radios[0];
        for (const radio of radios) radio.tabIndex = radio === stop ? 0 : -1;
      },
    });
  }

  private radios(): HTMLButtonElement[] {
    return [...this.group.querySelectorAll<HTMLButtonElement>('button[role=radio]')];
  }

  protected choose(event: KeyboardEvent): void {
    const isRightToLeft = document.dir === 'rtl';
    const nextKeys = ['ArrowDown', isRightToLeft ? 'ArrowLeft' : 'ArrowRight'];
    const previousKeys = ['ArrowUp', isRightToLeft ? 'ArrowRight' : 'ArrowLeft'];
    const step = nextKeys.includes(event.key) ? 1 : previousKeys.includes(event.key) ? -1 : 0;
    const radios = this.radios();
    const index = radios.indexOf(event.target as HTMLButtonElement);
    if (!step || index < 0) return;
    event.preventDefault(); // otherwise the page scrolls
    const next = radios[(index + step + radios.length) % radios.length];
    next.focus();
    next.click();
  }
}
