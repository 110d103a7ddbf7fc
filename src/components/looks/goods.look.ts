import { Component, ViewEncapsulation } from '@angular/core';

/** Loads `goods.css` for templates that contain `<look-goods />`. */
@Component({
  selector: 'look-goods',
  template: '',
  styleUrl: '../../styles/goods.css',
  encapsulation: ViewEncapsulation.None,
  host: { hidden: '' },
})
export class GoodsLook {}
