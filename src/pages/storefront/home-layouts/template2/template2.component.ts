import { Component } from '@angular/core';
import { LabelnamePipe } from '../../../../components/pipes/labelname.pipe.ts';
import { NoRecordFoundComponent } from '../../../../components/widgets/no-record-found/no-record-found.component.ts';
import { asHomeLayout, HomeLayout } from '../home-layout.ts';
import { PARTS } from '../parts/parts.ts';

/** Begins with the offers, and asks for the customer's place where none is known. */
@Component({
  selector: 'app-food-delivery-home-template2',
  templateUrl: './template2.component.html',
  styleUrls: ['../../food-delivery-home/food-delivery-home.page.css', './template2.component.css'],
  imports: [LabelnamePipe, NoRecordFoundComponent, PARTS],
  providers: [asHomeLayout(() => Template2Component)],
})
export class Template2Component extends HomeLayout {}
