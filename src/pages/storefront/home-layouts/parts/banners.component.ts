/*
 * Shows the banners of the surrounding layout as slides and hands a tapped banner back to it. The
 * layout is injected as `HomeLayout`, so this component works only inside a layout that is
 * provided under that token.
 */
import { Component, computed, inject } from '@angular/core';
import { LabelnamePipe } from '../../../../components/pipes/labelname.pipe.ts';
import { SlidesComponent } from '../../../../components/widgets/slides/slides.component.ts';
import { HomeLayout } from '../home-layout.ts';

@Component({
  selector: 'app-layout-banners',
  template: `
    @if (banners().length) {
      <app-slides class="posters section" [count]="banners().length" autoplay="once">
        @for (banner of banners(); track banner.BannerUrl; let index = $index) {
          <button [attr.aria-label]="'name.offer' | labelname: index + 1" (click)="layout.onSelectBanner(banner)">
            <img class="picture" [src]="banner.BannerUrl" width="1080" height="480" alt="" />
          </button>
        }
      </app-slides>
    }
  `,
  styleUrl: '../../food-delivery-home/home-sections.component.css',
  imports: [LabelnamePipe, SlidesComponent],
  host: { '[style.--banners]': 'layout.values.bannerSlidesPerView' },
})
export class BannersComponent {
  protected readonly layout = inject(HomeLayout);
  /**
   * `initialData` is a plain field, so the first read fixes the result; it has to come after the
   * layout's `ngOnInit`.
   */
  protected readonly banners = computed(() => this.layout.initialData.BannerData?.slidesItems ?? []);
}
