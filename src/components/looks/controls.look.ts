import { Component, ViewEncapsulation } from '@angular/core';

/** Loaded with the header, and so by every page but the first ones. */
@Component({
  selector: 'look-controls',
  template: '',
  styleUrls: ['../../styles/controls.css', '../../styles/slips.css'],
  encapsulation: ViewEncapsulation.None,
  host: { hidden: '' },
})
export class ControlsLook {}
