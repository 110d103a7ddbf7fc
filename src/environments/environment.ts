import { ApiEnvironment } from '../common/enums.ts';

/** What a deployment chooses. These values work with the demo server; addresses without a host belong to the page's own. */
export const environment = {
  apiEnvironment: ApiEnvironment.LIVE as ApiEnvironment,

  /** Site addresses by environment and country id. `api/` behind each is the operator server's interface. */
  sites: {
    [ApiEnvironment.LIVE]: { 1: '/c1/', 2: '/c2/', 3: '/c3/' },
    [ApiEnvironment.UAT]: { 1: '/c1/', 2: '/c2/', 3: '/c3/' },
    [ApiEnvironment.QEX]: { 1: '/c1/', 2: '/c2/', 3: '/c3/' },
  } as Record<ApiEnvironment, Record<number, string>>,

  /** AES key and vector, 16 printable characters each, the same as the server's. */
  cipher: { key: 'kV7!market+table', vector: 'awning~street#19' },

  /** The web settings of the cloud project that holds the configuration documents; without an `apiKey` the site serves them. */
  configurationProject: {
    apiKey: '',
    authDomain: '',
    projectId: '',
    storageBucket: '',
    messagingSenderId: '',
    appId: '',
    measurementId: '',
  },
  /** The same for the project that holds the chats. */
  chatProject: {
    apiKey: '',
    authDomain: '',
    projectId: '',
    storageBucket: '',
    messagingSenderId: '',
    appId: '',
    measurementId: '',
  },

  /** The application's own page in the phone's store. */
  storePages: { android: 'market://details?id={id}', ios: 'itms-apps://apps.apple.com/app/id{id}' },

  /** How a conversation with the support opens, by where the application runs. */
  chatLinks: {
    web: 'https://wa.me/{number}',
    ios: 'https://api.whatsapp.com/send?phone={number}',
    android: 'https://api.whatsapp.com/send?phone={number}',
  },

  /**
   * Where a shared text goes. A phone tries one address after the other until one opens: the application, then its store
   * page or a web page. A browser takes the last.
   */
  sharing: {
    sms: ['sms:?&body={message}.%20{url}'],
    email: ['mailto:?subject={subject}&body={message}{url}'],
    whatsapp: [
      'whatsapp://send?text={message}%20{url}',
      'market://details?id=com.whatsapp',
      'https://wa.me/?text={message}%20{url}',
    ],
    facebook: ['https://www.facebook.com/sharer/sharer.php?u={url}'],
    instagram: [
      'instagram://sharesheet?text={message}',
      'market://details?id=com.instagram.android',
      'https://www.instagram.com/',
    ],
    twitter: ['twitter://post?message={message}%20{url}', 'https://twitter.com/intent/tweet?text={url}'],
  },

  /** What the parts of the interface kit look like and do. */
  componentPages: 'https://ionicframework.com/docs/components',

  /** The page with the terms for cancelled bookings; without a host it belongs to the country's site. */
  bookingTerms: 'terms/cancellation-terms-conditions.html',

  /** The map service that shows the way to a place, its application on the phone, and what opens the other ones. */
  directions: {
    service: 'https://www.google.com/maps/dir/',
    app: { ios: 'comgooglemaps://', android: 'com.google.android.apps.maps' },
    others: { ios: 'maps://?daddr={to}', android: 'geo:{to}?q={to}' },
  },

  /** The push service for browsers: its client's script, and what it calls this site. Without a script nobody registers. */
  webPush: { client: '/push/client.js', application: '00000000-0000-4000-8000-000000000001' },

  /** What the web build sends in place of a push id when it signs out. */
  webPushId: '00000000-0000-4000-8000-000000000000',

  /** Where the demo server plays the hosted services. `index.html` asks there for the configuration ahead of the code. */
  hosted: '/hosted/',

  /** The web service that names the address of a position. */
  geocoder: '/maps/api/geocode/json',

  /** The map's pictures, its search for places and its ways. The demo server plays all in the public services' form. */
  map: {
    tiles: '/tiles/{z}/{x}/{y}.png',
    search: '/places',
    routes: '/route/v1/driving/',
    credit: '© <a href="https://www.openstreetmap.org/copyright">OpenStreetMap</a> contributors',
    /** The map provider's script. It takes over where the operator switches the hosted map on and this key is set. */
    hosted: { script: 'https://maps.googleapis.com/maps/api/js', key: '' },
  },

  /** `?phone=android` and `?phone=ios` let a browser play a phone. */
  scriptedPhone: true,
};
