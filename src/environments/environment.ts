import { ApiEnvironment } from '../common/enums.ts';

/**
 * The settings of a deployment. These values work with the demo server. A URL that begins with "/" is on the site from
 * which the application was loaded. For phones all URLs have to be complete. `npm run build` derives the headers of the
 * site from these settings, and names those that still belong to the demo.
 */
export const environment = {
  /** Which of the `sites` and which configuration document are used. LIVE is the one for customers. */
  apiEnvironment: ApiEnvironment.LIVE as ApiEnvironment,

  /**
   * The URLs of the operator's server, by environment and country id (`CountryEnum` in the configuration document).
   * Requests go to `api/` below the URL. The payment page, the terms and the files are below it, too. Best is a path on
   * the site's own host that its web server passes on: only then does a browser tell at once how a payment has ended.
   */
  sites: {
    [ApiEnvironment.LIVE]: { 1: '/c1/', 2: '/c2/', 3: '/c3/' },
    [ApiEnvironment.UAT]: { 1: '/c1/', 2: '/c2/', 3: '/c3/' },
    [ApiEnvironment.QEX]: { 1: '/c1/', 2: '/c2/', 3: '/c3/' },
  } as Record<ApiEnvironment, Record<number, string>>,

  /** Further hosts that the server's pictures, videos and files come from, such as "https://files.example.com". */
  fileHosts: [] as string[],

  /** The AES key and initialization vector, 16 printable characters each. The server must use the same ones. */
  cipher: { key: 'kV7!market+table', vector: 'awning~street#19' },

  /**
   * The Firebase project with the configuration documents: parameters of its Remote Config named LIVE, UAT and QEX,
   * which contain the document as JSON. If `apiKey` is empty, the document comes from `configuration/LIVE` below
   * `cloudSimulationPath`, which can be a plain file.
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
  /**
   * The Firebase project with the chats, in its Firestore database. `tools/chat.rules` are its rules. They need login
   * tokens that are custom tokens of this project, with the customer's id as `uid`. If `apiKey` is empty, the server at
   * `cloudSimulationPath` stores the chats: only the demo server can do that.
   */
  chatProject: {
    apiKey: '',
    authDomain: '',
    projectId: '',
    storageBucket: '',
    messagingSenderId: '',
    appId: '',
    measurementId: '',
  },

  /** The pages of the application in the stores. `{id}` becomes the id from the configuration document. */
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

  /** The link "UI Components" on the page `/folder`. */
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
   * The push service for browsers: the URLs of its script and of its worker's script, and the id that this site has at
   * the service. Without a script there are no notifications. The service is OneSignal, with the scripts of version 15:
   * https://cdn.onesignal.com/sdks/OneSignalSDK.js and https://cdn.onesignal.com/sdks/OneSignalSDKWorker.js.
   */
  webPush: { client: '/push/client.js', worker: '', application: '00000000-0000-4000-8000-000000000001' },

  /** All browsers send this same push id, for example when the customer signs out. Each phone sends its own. */
  webPushId: '00000000-0000-4000-8000-000000000000',

  /** Where the demo server simulates the two Firebase projects. Not used if both have an `apiKey`. */
  cloudSimulationPath: '/hosted/',

  /**
   * The web service that finds the postal address at a position, with the interface of Google's Geocoding API
   * (https://maps.googleapis.com/maps/api/geocode/json). Its key is `GoogleMapApiKey` in the configuration document.
   */
  geocoder: '/maps/api/geocode/json',

  /**
   * The services for map tiles, place search and routes, with the interfaces of the OpenStreetMap tile server, of
   * Nominatim's `search` and of OSRM's `route/v1/driving/`. The demo server simulates these three.
   */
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
