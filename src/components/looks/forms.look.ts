/*
 * Brings in `forms.css` without encapsulation, so its rules reach other components' elements.
 */
import { Component, ViewEncapsulation } from '@angular/core';

@Component({
  selector: 'look-forms',
  template: '',
  styleUrl: '../../styles/forms.css',
  encapsulation: ViewEncapsulation.None,
  host: { hidden: '' },
})
export class FormsLook {}
