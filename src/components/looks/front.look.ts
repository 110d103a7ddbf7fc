import { Component, ViewEncapsulation } from '@angular/core';

/** Loads `front.css` for templates that contain `<look-front />`. */
@Component({
  selector: 'look-front',
  template: '',
  styleUrl: '../../styles/front.css',
  encapsulation: ViewEncapsulation.None,
  host: { hidden: '' },
})
export class FrontLook {}
