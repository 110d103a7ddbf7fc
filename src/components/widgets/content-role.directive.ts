import { Directive } from '@angular/core';

/** The kit calls every scrolling part of a page its main content. That is the `main` inside. */
@Directive({ selector: 'ion-content', host: { role: 'none' } })
export class ContentRoleDirective {}
