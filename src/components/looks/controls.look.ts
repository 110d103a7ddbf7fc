import { Component, ViewEncapsulation } from '@angular/core';

@Component({
  selector: 'look-controls',
  template: '',
  styleUrl: '../../styles/controls.css',
  encapsulation: ViewEncapsulation.None,
  host: { hidden: '' },
})
export class ControlsLook {}
