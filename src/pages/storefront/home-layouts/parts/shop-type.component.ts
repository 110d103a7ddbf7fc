import { Component, inject, input } from '@angular/core';
import { LabelnamePipe } from '../../../../components/pipes/labelname.pipe.ts';
import { TitleCasePipe } from '../../../../components/pipes/title-case.pipe.ts';
import { IconComponent } from '../../../../components/widgets/icon/icon.component.ts';
import { HomeLayout } from '../home-layout.ts';

/** Shows the chosen shop type and a button to change it, unless there is only one shop type. */
@Component({
  selector: 'app-layout-shop-type',
  template: `
    @if ((layout.initialData.topCategoryDetail?.length ?? 0) > 1) {
      <div class="head">
        <h1>{{ name() ?? layout.values.shopType.Name | titlecase }}</h1>
        <button class="link" (click)="layout.selectTopCategory()">
          {{ 'admin.common.change' | labelname }}
          <svg icon="chevron-down"></svg>
        </button>
      </div>
    }
  `,
  imports: [IconComponent, LabelnamePipe, TitleCasePipe],
})
export class ShopTypeComponent {
  /** The name to show. By default, it is the name of the chosen shop type. */
  readonly name = input<string>();
  protected readonly layout = inject(HomeLayout);
}
