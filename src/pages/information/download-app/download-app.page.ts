import { Component } from '@angular/core';
import { InformationComponent } from '../information.component.ts';
import { SocialNetworksComponent } from '../networks.component.ts';

@Component({
  selector: 'app-download-app',
  templateUrl: './download-app.page.html',
  imports: [InformationComponent, SocialNetworksComponent],
})
export class DownloadAppPage {}
