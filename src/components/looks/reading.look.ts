import { Component, ViewEncapsulation } from '@angular/core';

/** Loads `reading.css` for templates that contain `<look-reading />`. */
@Component({
  selector: 'look-reading',
  template: '',
  styleUrl: '../../styles/reading.css',
  encapsulation: ViewEncapsulation.None,
  host: { hidden: '' },
})
export class ReadingLook {}
