import { Component, afterRenderEffect, computed, inject, signal, viewChild, type ElementRef } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { openOutside, toHttpUrl } from '../../../platform/links.ts';
import { WebViewService } from '../../../services/web-view.service.ts';

/** Parses a JSON text that contains a string. Returns an empty string for anything else. */
function parseJsonString(json: string | null | undefined): string {
  try {
    const value: unknown = JSON.parse(json ?? '');
    return typeof value === 'string' ? value : '';
  } catch {
    return '';
  }
}

/**
 * Shows a page of the operator's web site in a frame that can't access the application. Any other URL may come from a
 * stranger, so it is only shown as a link.
 */
@Component({
  selector: 'app-external-link',
  template: `
    <app-app-header [titleText]="pageName()" [toShowTitle]="true" [backButton]="true" />
    <ion-content [scrollY]="!isOperatorPage()">
      @if (isOperatorPage()) {
        <iframe
          #frame
          sandbox="allow-forms allow-popups allow-popups-to-escape-sandbox allow-scripts"
          [title]="pageName()"
        ></iframe>
        @if (!isLoaded()) {
          <app-custom-loader />
        }
      } @else if (address()) {
        <main class="page">
          <button class="link" dir="ltr" (click)="openOutside(address())">{{ address() }}</button>
        </main>
      } @else {
        <main class="page"><no-record-found /></main>
      }
    </ion-content>
  `,
  styles: `
    iframe {
      position: absolute;
      width: 100%;
      height: 100%;
      border: 0;
    }
    .link {
      overflow-wrap: anywhere;
      text-align: start;
      white-space: normal;
    }
  `,
  imports: [IONIC, SHARED],
})
export class ExternalLinkPage {
  private readonly query = toSignal(inject(ActivatedRoute).queryParamMap);
  private readonly webView = inject(WebViewService);
  protected readonly openOutside = openOutside;
  protected readonly address = computed(() => toHttpUrl(parseJsonString(this.query()?.get('externalLinkUrl'))));
  protected readonly isOperatorPage = computed(() => !!this.address() && this.webView.isOperatorPage(this.address()!));
  protected readonly pageName = computed(() =>
    this.isOperatorPage()
      ? parseJsonString(this.query()?.get('pageName'))
      : new URL(this.address() ?? location.href).host,
  );
  protected readonly isLoaded = signal(false);
  private readonly frame = viewChild<ElementRef<HTMLIFrameElement>>('frame');

  constructor() {
    afterRenderEffect(() => {
      const frame = this.frame()?.nativeElement;
      const address = this.address();
      if (!frame || !address) return;
      // A listener in the template would also be called when the empty frame has loaded.
      frame.addEventListener('load', () => this.isLoaded.set(true), { once: true });
      frame.src = address;
    });
  }
}
