/*
 * Loads `money.css` with its selectors unchanged, so they match outside this element.
 */
import { Component, ViewEncapsulation } from '@angular/core';

@Component({
  selector: 'look-money',
  template: '',
  styleUrl: '../../styles/money.css',
  encapsulation: ViewEncapsulation.None,
  host: { hidden: '' },
})
export class MoneyLook {}
