import { Component, ElementRef, Injector, afterNextRender, inject, input, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDown } from 'ionicons/icons';
import { InformationComponent } from './information.component.ts';

addIcons({ chevronDown });

/** A long text with a table of contents, which is made from its headings. */
@Component({
  selector: 'app-legal-text',
  template: `
    <app-information [titleText]="titleText()">
      <main class="page document">
        <h1>{{ titleText() }}</h1>
        <span class="title-bar"></span>
        @if (headings().length) {
          <nav class="contents" aria-label="Contents">
            <h2>
              <button
                class="head"
                [attr.aria-expanded]="isContentsOpen()"
                (click)="isContentsOpen.set(!isContentsOpen())"
              >
                Contents
                <ion-icon name="chevron-down" aria-hidden="true" />
              </button>
            </h2>
            <ol>
              @for (heading of headings(); track heading) {
                <li>
                  <a [href]="'#' + heading.id" (click)="goTo(heading, $event)">{{ titleWithoutNumber(heading) }}</a>
                </li>
              }
            </ol>
          </nav>
        }
        <article class="prose"><ng-content /></article>
      </main>
    </app-information>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
  imports: [InformationComponent, IonIcon],
})
export class LegalTextComponent {
  readonly titleText = input.required<string>();

  private readonly injector = inject(Injector);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly headings = signal<HTMLElement[]>([]);
  protected readonly isContentsOpen = signal(false);

  constructor() {
    afterNextRender(() => this.headings.set([...this.element.querySelectorAll<HTMLElement>('.prose h2[id]')]));
  }

  /** Removes the number from a heading's text, because the table of contents adds its own numbers. */
  protected titleWithoutNumber({ textContent }: HTMLElement): string {
    return textContent.replace(/^\d+\. /, '');
  }

  /**
   * Scrolls to a heading. If the browser followed the link itself, it would open the home page, because the link is
   * relative to `<base href="/">`.
   */
  protected goTo(heading: HTMLElement, event: Event): void {
    event.preventDefault();
    this.isContentsOpen.set(false);
    afterNextRender(() => heading.scrollIntoView(), { injector: this.injector });
  }
}
