import { Component, afterRenderEffect, computed, inject, signal, viewChild, type ElementRef } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { webAddress } from '../../../platform/links.ts';

/** The text in a JSON string; empty for anything else. */
function textOf(json: string | null | undefined): string {
  try {
    const value: unknown = JSON.parse(json ?? '');
    return typeof value === 'string' ? value : '';
  } catch {
    return '';
  }
}

/** A page of the web inside the application. Its frame is a closed one: the page reaches nothing outside of it. */
@Component({
  selector: 'app-external-link',
  template: `
    <app-app-header [titleText]="pageName()" [toShowTitle]="true" [backButton]="true" />
    <ion-content [scrollY]="!address()">
      @if (address()) {
        <iframe
          #frame
          sandbox="allow-forms allow-popups allow-popups-to-escape-sandbox allow-scripts"
          [title]="pageName()"
        ></iframe>
        @if (!isLoaded()) {
          <app-custom-loader />
        }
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
  `,
  imports: [KIT, SHARED],
})
export class ExternalLinkPage {
  private readonly query = toSignal(inject(ActivatedRoute).queryParamMap);
  protected readonly pageName = computed(() => textOf(this.query()?.get('pageName')));
  protected readonly address = computed(() => webAddress(textOf(this.query()?.get('externalLinkUrl'))));
  protected readonly isLoaded = signal(false);
  private readonly frame = viewChild<ElementRef<HTMLIFrameElement>>('frame');

  constructor() {
    afterRenderEffect(() => {
      const frame = this.frame()?.nativeElement;
      const address = this.address();
      if (!frame || !address) return;
      // The empty frame has loaded, too, when it came into the page.
      frame.addEventListener('load', () => this.isLoaded.set(true), { once: true });
      frame.src = address;
    });
  }
}
