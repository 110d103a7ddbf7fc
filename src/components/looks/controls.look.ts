import { Component, ViewEncapsulation } from '@angular/core';

/** For every page but those that open first: it comes with the header. */
@Component({
  selector: 'look-controls',
  template: '',
  styleUrls: ['../../styles/controls.css', '../../styles/slips.css'],
  encapsulation: ViewEncapsulation.None,
  host: { hidden: '' },
})
export class ControlsLook {}
