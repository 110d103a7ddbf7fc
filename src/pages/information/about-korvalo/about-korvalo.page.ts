import { Component } from '@angular/core';
import { InformationComponent } from '../information.component.ts';

@Component({
  selector: 'app-about-korvalo',
  templateUrl: './about-korvalo.page.html',
  imports: [InformationComponent],
})
export class AboutKorvaloPage {}
