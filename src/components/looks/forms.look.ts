import { Component, ViewEncapsulation } from '@angular/core';

/** Loads `forms.css` for templates that contain `<look-forms />`. */
@Component({
  selector: 'look-forms',
  template: '',
  styleUrl: '../../styles/forms.css',
  encapsulation: ViewEncapsulation.None,
  host: { hidden: '' },
})
export class FormsLook {}
