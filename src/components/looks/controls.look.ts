import { Component, ViewEncapsulation } from '@angular/core';

/** Most pages have these styles, because the page header contains this element. */
@Component({
  selector: 'look-controls',
  template: '',
  styleUrls: ['../../styles/controls.css', '../../styles/slips.css', '../../styles/forced-colors.css'],
  encapsulation: ViewEncapsulation.None,
  host: { hidden: '' },
})
export class ControlsLook {}
