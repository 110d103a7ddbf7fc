/*
 * Renders one fixed heading; as the default export, it suits loadComponent directly.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';

@Component({ selector: 'app-hello', template: '<ion-content><h1>Hello</h1></ion-content>', imports: [IonContent] })
export default class HelloPage {}
