/*
 * Brings `orders.css` to the templates that include this empty, hidden element.
 */
import { Component, ViewEncapsulation } from '@angular/core';

@Component({
  selector: 'look-orders',
  template: '',
  styleUrl: '../../styles/orders.css',
  encapsulation: ViewEncapsulation.None,
  host: { hidden: '' },
})
export class OrdersLook {}
