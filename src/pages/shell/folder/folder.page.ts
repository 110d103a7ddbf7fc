/*
 * Turns the route parameter `id` into a signal and shows it as title, heading and text, so all
 * three follow when the router reuses the page for another id. On a device, the page also reports
 * its URL once, when it is created.
 */
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { environment } from '../../../environments/environment.ts';
import { isOnDevice } from '../../../platform/device.ts';
import { AnalyticsService } from '../analytics.service.ts';

/** A sample page. It shows the last part of its URL. */
@Component({
  selector: 'app-folder',
  template: `
    <app-app-header [titleText]="id()" [toShowTitle]="true" [menuButton]="true" />
    <ion-content>
      <main class="page">
        <h2 dir="auto">{{ id() }}</h2>
        <section class="empty">
          <b dir="auto">{{ id() }}</b>
          <p>
            Explore
            <a class="link" target="_blank" rel="noopener" [href]="componentDocsUrl">UI Components</a>
          </p>
        </section>
      </main>
    </ion-content>
  `,
  styles: `
    .empty {
      text-align: center;
    }
  `,
  imports: [IONIC, SHARED],
})
export class FolderPage {
  private readonly parameters = toSignal(inject(ActivatedRoute).paramMap);
  protected readonly id = computed(() => this.parameters()?.get('id') ?? '');
  protected readonly componentDocsUrl = environment.componentDocsUrl;

  constructor() {
    // Both inject calls have to stay in the constructor, as inject works only while Angular
    // creates the object. slice drops the leading slash: '/folder/Inbox' is reported as
    // 'folder/Inbox'.
    if (isOnDevice()) inject(AnalyticsService).pageTracker(inject(Router).url.slice(1));
  }
}
