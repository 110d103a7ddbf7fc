import { Component, ViewEncapsulation } from '@angular/core';

/** Loads `lists.css` for templates that contain `<look-lists />`. */
@Component({
  selector: 'look-lists',
  template: '',
  styleUrl: '../../styles/lists.css',
  encapsulation: ViewEncapsulation.None,
  host: { hidden: '' },
})
export class ListsLook {}
