import { environment } from './environments/environment.ts';

/** The Capacitor plugins that a simulated phone offers, each with its methods. */
const plugins = {
  App: 'getInfo exitApp toggleBackButtonHandler addListener removeListener',
  AppLauncher: 'canOpenUrl openUrl',
  Camera: 'takePhoto chooseFromGallery',
  Filesystem: 'checkPermissions requestPermissions stat mkdir getUri',
  FileTransfer: 'downloadFile',
  FileViewer: 'openDocumentFromLocalPath openDocumentFromUrl',
  Geolocation: 'checkPermissions requestPermissions getCurrentPosition',
  Network: 'getStatus addListener removeListener',
  OneSignalCapacitor: 'initialize requestPermission getPushSubscriptionId addListener removeListener',
  SocialAccounts: 'signIn signOut',
  SpeechRecognition: 'requestPermissions start stop removeAllListeners addListener removeListener',
  SplashScreen: 'hide show',
  StatusBar: 'setStyle setOverlaysWebView setBackgroundColor',
};

/**
 * The phone that the browser simulates. `?phone=android` or `?phone=ios` in the URL chooses it until the browser tab is
 * closed. This file must run before the rest of the application, because the plugins look for the phone when they load.
 */
const phone = environment.canSimulatePhone
  ? (new URLSearchParams(location.search).get('phone') ?? availableSessionStorage()?.getItem('phone'))
  : null;

/** Returns undefined if the browser forbids access to the storage. */
function availableSessionStorage(): Storage | undefined {
  try {
    return sessionStorage;
  } catch {
    return undefined;
  }
}

if (phone === 'android' || phone === 'ios') {
  availableSessionStorage()?.setItem('phone', phone);
  const scriptedPhone = import('./platform/scripted-phone.ts');
  const returnTypeOf = (method: string) => (method === 'addListener' ? 'callback' : 'promise');
  Object.assign(globalThis, {
    CapacitorCustomPlatform: { name: phone },
    Capacitor: {
      isNativePlatform: () => true,
      getPlatform: () => phone,
      PluginHeaders: Object.entries(plugins).map(([name, methods]) => ({
        name,
        methods: methods.split(' ').map((method) => ({ name: method, rtype: returnTypeOf(method) })),
      })),
      nativePromise: async (plugin: string, method: string, options: unknown) =>
        (await scriptedPhone).callPlugin(plugin, method, options),
      nativeCallback: async (plugin: string, method: string, options: unknown, next: (event: unknown) => void) =>
        (await scriptedPhone).addPluginListener(plugin, method, options, next),
    },
  });
}
