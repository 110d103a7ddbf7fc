import { Component } from '@angular/core';
import { LabelnamePipe } from '../../../../components/pipes/labelname.pipe.ts';
import { NoRecordFoundComponent } from '../../../../components/widgets/no-record-found/no-record-found.component.ts';
import { provideHomeLayout, HomeLayout } from '../home-layout.ts';
import { LAYOUT_PARTS } from '../parts/parts.ts';

/** A layout that asks for the customer's place if it is unknown. */
@Component({
  selector: 'app-food-delivery-home-template2',
  templateUrl: './template2.component.html',
  styleUrls: ['../../food-delivery-home/food-delivery-home.page.css', './template2.component.css'],
  imports: [LabelnamePipe, NoRecordFoundComponent, LAYOUT_PARTS],
  providers: [provideHomeLayout(() => Template2Component)],
})
export class Template2Component extends HomeLayout {}
