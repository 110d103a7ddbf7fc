/*
 * Loads `front.css` for the whole document; the element itself stays hidden.
 */
import { Component, ViewEncapsulation } from '@angular/core';

@Component({
  selector: 'look-front',
  template: '',
  styleUrl: '../../styles/front.css',
  encapsulation: ViewEncapsulation.None,
  host: { hidden: '' },
})
export class FrontLook {}
