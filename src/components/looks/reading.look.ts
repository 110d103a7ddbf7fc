/*
 * Applies `reading.css` to the document, as encapsulation is off; the host stays hidden.
 */
import { Component, ViewEncapsulation } from '@angular/core';

@Component({
  selector: 'look-reading',
  template: '',
  styleUrl: '../../styles/reading.css',
  encapsulation: ViewEncapsulation.None,
  host: { hidden: '' },
})
export class ReadingLook {}
