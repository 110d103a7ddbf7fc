/*
 * Puts `talk.css` into effect beyond its own empty template, without encapsulation.
 */
import { Component, ViewEncapsulation } from '@angular/core';

@Component({
  selector: 'look-talk',
  template: '',
  styleUrl: '../../styles/talk.css',
  encapsulation: ViewEncapsulation.None,
  host: { hidden: '' },
})
export class TalkLook {}
