/*
 * Loads `services.css` as unscoped styles by being present, hidden, in a template.
 */
import { Component, ViewEncapsulation } from '@angular/core';

@Component({
  selector: 'look-services',
  template: '',
  styleUrl: '../../styles/services.css',
  encapsulation: ViewEncapsulation.None,
  host: { hidden: '' },
})
export class ServicesLook {}
