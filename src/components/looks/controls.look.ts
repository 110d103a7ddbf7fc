import { Component, ViewEncapsulation } from '@angular/core';

/**
 * Loads the styles of controls and price lists. The page header contains this element, so most pages have these styles.
 */
@Component({
  selector: 'look-controls',
  template: '',
  styleUrls: ['../../styles/controls.css', '../../styles/slips.css'],
  encapsulation: ViewEncapsulation.None,
  host: { hidden: '' },
})
export class ControlsLook {}
