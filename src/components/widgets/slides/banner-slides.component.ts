import { Component, computed, input } from '@angular/core';
import type { PagedList } from '../../../utility/lists/paged-list.ts';
import { FrontLook } from '../../looks/front.look.ts';
import { SlidesComponent } from './slides.component.ts';

const defaultBannerUrl = 'assets/default-banner1.png';

@Component({
  selector: 'app-banner-slides',
  template: `
    <look-front />
    @if (list().isFirstLoad()) {
      <div class="shelf posters">
        @for (banner of [1, 2, 3]; track banner) {
          <div class="ghost picture"></div>
        }
      </div>
    } @else {
      <app-slides class="posters" autoplay="round" [count]="pictureUrls().length">
        @for (url of pictureUrls(); track url) {
          <img class="picture" [src]="url" width="1080" height="480" alt="" />
        }
      </app-slides>
    }
  `,
  styles: `
    :host {
      display: block;
    }
  `,
  imports: [FrontLook, SlidesComponent],
})
export class BannerSlidesComponent {
  readonly list = input.required<PagedList<{ PictureUrl: string }>>();

  protected readonly pictureUrls = computed(() => {
    const banners = this.list().items();
    return banners.length ? banners.map(({ PictureUrl }) => PictureUrl || defaultBannerUrl) : [defaultBannerUrl];
  });
}
