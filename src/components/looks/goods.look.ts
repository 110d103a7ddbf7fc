/*
 * Adds `goods.css` as global styles once a template contains this element.
 */
import { Component, ViewEncapsulation } from '@angular/core';

@Component({
  selector: 'look-goods',
  template: '',
  styleUrl: '../../styles/goods.css',
  encapsulation: ViewEncapsulation.None,
  host: { hidden: '' },
})
export class GoodsLook {}
