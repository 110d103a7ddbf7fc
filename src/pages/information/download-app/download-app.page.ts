import { Component } from '@angular/core';
import { InformationComponent } from '../information.component.ts';
import { NetworksComponent } from '../networks.component.ts';

@Component({
  selector: 'app-download-app',
  templateUrl: './download-app.page.html',
  imports: [InformationComponent, NetworksComponent],
})
export class DownloadAppPage {}
