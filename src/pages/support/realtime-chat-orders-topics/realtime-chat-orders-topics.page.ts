import { Component } from '@angular/core';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';

/** An empty page, for later chats about orders. */
@Component({
  selector: 'app-realtime-chat-orders-topics',
  template: `
    <app-app-header titleText="realtime-chat-orders-topics" [toShowTitle]="true" [backButton]="true" />
    <ion-content><main></main></ion-content>
  `,
  imports: [KIT, SHARED],
})
export class RealtimeChatOrdersTopicsPage {}
