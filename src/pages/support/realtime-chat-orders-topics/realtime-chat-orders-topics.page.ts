import { Component } from '@angular/core';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';

/** An empty page, reserved for chats about orders. */
@Component({
  selector: 'app-realtime-chat-orders-topics',
  template: `
    <app-app-header titleText="realtime-chat-orders-topics" [toShowTitle]="true" [backButton]="true" />
    <ion-content><main></main></ion-content>
  `,
  imports: [IONIC, SHARED],
})
export class RealtimeChatOrdersTopicsPage {}
