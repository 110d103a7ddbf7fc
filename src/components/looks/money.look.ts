import { Component, ViewEncapsulation } from '@angular/core';

/** Loads `money.css` for templates that contain `<look-money />`. */
@Component({
  selector: 'look-money',
  template: '',
  styleUrl: '../../styles/money.css',
  encapsulation: ViewEncapsulation.None,
  host: { hidden: '' },
})
export class MoneyLook {}
