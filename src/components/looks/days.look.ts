/*
 * Loads `days.css` unscoped, through a hidden element, for whichever template holds it.
 */
import { Component, ViewEncapsulation } from '@angular/core';

@Component({
  selector: 'look-days',
  template: '',
  styleUrl: '../../styles/days.css',
  encapsulation: ViewEncapsulation.None,
  host: { hidden: '' },
})
export class DaysLook {}
