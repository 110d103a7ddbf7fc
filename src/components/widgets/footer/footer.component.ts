/*
 * Holds the link columns and click handlers for a footer whose markup is in a separate template.
 * The columns are constant data made of label keys and paths. A path is opened inside the
 * application through `NavController`, while the partner document is handed to `openOutside`.
 */
import { Component, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { logoFacebook, logoInstagram, logoLinkedin, logoTwitter } from 'ionicons/icons';
import { company } from '../../../environments/company.ts';
import { openOutside } from '../../../platform/links.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { LabelnamePipe } from '../../pipes/labelname.pipe.ts';

addIcons({ logoFacebook, logoInstagram, logoLinkedin, logoTwitter });

interface Column {
  /**
   * A label key like those in `entries`, not text that can be shown as it is.
   */
  heading: string;
  /** An entry without a path is plain text. */
  entries: { label: string; path?: string }[];
}

/**
 * The entries for blogs and stories have no path, and `navigateToPage` accepts only a string, so a
 * path must be checked before that call. Labels and paths are spelled independently, as in
 * "cancellationandrefundpolicy" and "/cancelation-and-refund-policy", so neither can be derived
 * from the other.
 */
const columns: Column[] = [
  {
    heading: 'footerlinks.aboutus',
    entries: [
      { label: 'footerlinks.about.whoweare', path: '/about-korvalo' },
      { label: 'footerlinks.about.career', path: '/career' },
      { label: 'footerlinks.about.blogs' },
      { label: 'footerlinks.about.stories' },
    ],
  },
  {
    heading: 'footerlinks.reach',
    entries: [
      { label: 'footerlinks.reach.helpandsupport', path: '/help-and-support' },
      { label: 'footerlinks.reach.contactus', path: '/contact-us' },
      { label: 'footerlinks.reach.grievances', path: '/grievances' },
      { label: 'footerlinks.download.app', path: '/download-app' },
    ],
  },
  {
    heading: 'footerlinks.legal',
    entries: [
      { label: 'footerlinks.legal.privacy', path: '/privacy-policy' },
      { label: 'footerlinks.legal.termsandconditions', path: '/terms-of-service' },
      { label: 'footerlinks.legal.cancellationandrefundpolicy', path: '/cancelation-and-refund-policy' },
      { label: 'footerlinks.legal.cookiespolicy', path: '/cookies-policy' },
    ],
  },
];

/** The footer of the website. It is hidden for now by `display: none` in its template. */
@Component({
  selector: 'app-footer',
  templateUrl: './footer.component.html',
  styleUrl: './footer.component.css',
  imports: [IonIcon, LabelnamePipe],
})
export class FooterComponent {
  private readonly navigation = inject(NavController);
  protected readonly values = inject(AppVariables);
  /**
   * A template reaches only members of its component, so the constant is exposed as a field.
   */
  protected readonly columns = columns;
  protected readonly social = company.social;

  protected navigateToPage(path: string): void {
    void this.navigation.navigateForward(path);
  }

  protected openPdf(): void {
    // The address is built at each click from the current `BaseURL`. The slash is added here, so a
    // base that ends in one would give two.
    void openOutside(`${this.values.BaseURL}/Content/Partner-with-us.pdf`);
  }
}
