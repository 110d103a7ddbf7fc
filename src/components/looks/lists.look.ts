/*
 * Carries `lists.css` into the page, unscoped; it renders nothing visible itself.
 */
import { Component, ViewEncapsulation } from '@angular/core';

@Component({
  selector: 'look-lists',
  template: '',
  styleUrl: '../../styles/lists.css',
  encapsulation: ViewEncapsulation.None,
  host: { hidden: '' },
})
export class ListsLook {}
