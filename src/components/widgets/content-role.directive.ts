import { Directive } from '@angular/core';

/**
 * Removes the role "main" that Ionic gives to every scrolling area. Pages have their own `main` element, and screen
 * readers expect only one.
 */
@Directive({ selector: 'ion-content', host: { role: 'none' } })
export class ContentRoleDirective {}
