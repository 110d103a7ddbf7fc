import { Component, ViewEncapsulation } from '@angular/core';

/** Loads `services.css` for templates that contain `<look-services />`. */
@Component({
  selector: 'look-services',
  template: '',
  styleUrl: '../../styles/services.css',
  encapsulation: ViewEncapsulation.None,
  host: { hidden: '' },
})
export class ServicesLook {}
