import { Directive } from '@angular/core';

/**
 * The kit marks every scrolling area as the page's main content for screen readers. Pages have their own `main` element
 * for that.
 */
@Directive({ selector: 'ion-content', host: { role: 'none' } })
export class ContentRoleDirective {}
