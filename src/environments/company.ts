/**
 * The company behind the application, as its terms, privacy policy, contact pages and footer name it. This one is
 * invented: replace all of it before customers see these pages.
 */
export const company = {
  legalName: 'Korvalo Market Company',
  companyNumber: 'OND 4600 2718',
  registeredAddress: '1 Lantern Avenue, 460001 Talvenna, Ondaria',
  officeAddress: '12 Tramway Lane, 460004 Talvenna, Ondaria',
  website: 'https://korvalo.example',
  supportPage: 'https://korvalo.example/help-and-support',
  email: {
    contact: 'hello@korvalo.example',
    corporate: 'teams@korvalo.example',
    support: 'help@korvalo.example',
    privacy: 'privacy@korvalo.example',
    complaints: 'complaints@korvalo.example',
    security: 'security@korvalo.example',
    legal: 'legal@korvalo.example',
  },
  hotline: { dialled: '+8055551000', written: '+805 555 1000' },
  whatsapp: { number: '8055551000', written: '+805 555 1000', shortAddress: 'wa.me/8055551000' },
  grievanceOfficer: 'Ottilie Varga',
  hotlineHours: 'Monday to Saturday, 8:00 to 20:00',
  officeHours: 'Monday to Friday, 9:00 to 17:00',
  social: {
    facebook: 'https://www.facebook.com/korvalo.example',
    instagram: 'https://www.instagram.com/korvalo.example',
    linkedin: 'https://www.linkedin.com/company/korvalo.example',
  },
} as const;
