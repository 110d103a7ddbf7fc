import { Component, ViewEncapsulation } from '@angular/core';

/** Loads `orders.css` for templates that contain `<look-orders />`. */
@Component({
  selector: 'look-orders',
  template: '',
  styleUrl: '../../styles/orders.css',
  encapsulation: ViewEncapsulation.None,
  host: { hidden: '' },
})
export class OrdersLook {}
