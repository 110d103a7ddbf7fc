import { ApiEnvironment } from '../common/enums.ts';

/**
 * The settings of a deployment. These values work with the demo server. A URL that begins with "/" is on the site from
 * which the application was loaded.
 */
export const environment = {
  apiEnvironment: ApiEnvironment.LIVE as ApiEnvironment,

  /** The URLs of the operator's sites, by environment and country id. Requests go to `api/` below the URL. */
  sites: {
    [ApiEnvironment.LIVE]: { 1: '/c1/', 2: '/c2/', 3: '/c3/' },
    [ApiEnvironment.UAT]: { 1: '/c1/', 2: '/c2/', 3: '/c3/' },
    [ApiEnvironment.QEX]: { 1: '/c1/', 2: '/c2/', 3: '/c3/' },
  } as Record<ApiEnvironment, Record<number, string>>,

  /** The AES key and initialization vector, 16 printable characters each. The server must use the same ones. */
  cipher: { key: 'kV7!market+table', vector: 'awning~street#19' },

  /**
   * The Firebase project with the configuration documents. If `apiKey` is empty, they are loaded from
   * `cloudSimulationPath`.
   */
  configurationProject: {
    apiKey: '',
    authDomain: '',
    projectId: '',
    storageBucket: '',
    messagingSenderId: '',
    appId: '',
    measurementId: '',
  },
  /** The Firebase project with the chats. If `apiKey` is empty, the server at `cloudSimulationPath` stores them. */
  chatProject: {
    apiKey: '',
    authDomain: '',
    projectId: '',
    storageBucket: '',
    messagingSenderId: '',
    appId: '',
    measurementId: '',
  },

  storePages: { android: 'market://details?id={id}', ios: 'itms-apps://apps.apple.com/app/id{id}' },

  /** The URL that opens a chat with the support, by platform. */
  chatLinks: {
    web: 'https://wa.me/{number}',
    ios: 'https://api.whatsapp.com/send?phone={number}',
    android: 'https://api.whatsapp.com/send?phone={number}',
  },

  /**
   * The URLs that open another application to share a text. A phone tries them in this order until one opens. A browser
   * uses only the last one.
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

  componentDocsUrl: 'https://ionicframework.com/docs/components',

  /**
   * The page with the terms for cancelling a booking. A relative URL belongs to the operator's site for the chosen
   * country.
   */
  bookingTerms: 'terms/cancellation-terms-conditions.html',

  /** The map service for directions, its application on phones, and the URLs that open other map applications. */
  directions: {
    service: 'https://www.google.com/maps/dir/',
    app: { ios: 'comgooglemaps://', android: 'com.google.android.apps.maps' },
    others: { ios: 'maps://?daddr={to}', android: 'geo:{to}?q={to}' },
  },

  /**
   * The push service for browsers: its script, and the id that this site has at the service. Without a script there are
   * no notifications.
   */
  webPush: { client: '/push/client.js', application: '00000000-0000-4000-8000-000000000001' },

  /** All browsers send this same push id, for example when the customer signs out. Each phone sends its own. */
  webPushId: '00000000-0000-4000-8000-000000000000',

  /**
   * The path at which the demo server simulates the two Firebase projects. `index.html` contains this path, too,
   * because it requests the configuration before the application's code loads.
   */
  cloudSimulationPath: '/hosted/',

  /** The web service that finds the postal address at a position. */
  geocoder: '/maps/api/geocode/json',

  /** The services for map tiles, place search and routes. The demo server simulates these three. */
  map: {
    tiles: '/tiles/{z}/{x}/{y}.png',
    search: '/places',
    routes: '/route/v1/driving/',
    credit: '© <a href="https://www.openstreetmap.org/copyright">OpenStreetMap</a> contributors',
    /** The script of Google's map. It is used if `key` is set and the operator has switched this map on. */
    google: { script: 'https://maps.googleapis.com/maps/api/js', key: '' },
  },

  /** If true, `?phone=android` and `?phone=ios` make the browser simulate a phone. */
  canSimulatePhone: true,
};
