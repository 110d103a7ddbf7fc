import { Component, ViewEncapsulation } from '@angular/core';

/** Loads `days.css` for templates that contain `<look-days />`. */
@Component({
  selector: 'look-days',
  template: '',
  styleUrl: '../../styles/days.css',
  encapsulation: ViewEncapsulation.None,
  host: { hidden: '' },
})
export class DaysLook {}
