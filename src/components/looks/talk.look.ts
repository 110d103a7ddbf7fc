import { Component, ViewEncapsulation } from '@angular/core';

/** Loads `talk.css` for templates that contain `<look-talk />`. */
@Component({
  selector: 'look-talk',
  template: '',
  styleUrl: '../../styles/talk.css',
  encapsulation: ViewEncapsulation.None,
  host: { hidden: '' },
})
export class TalkLook {}
