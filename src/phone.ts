import { environment } from './environments/environment.ts';

/** What the native shell brings: each plugin with its methods. */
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
 * Lets the browser play a phone: `?phone=android` or `?phone=ios` in the first address. It has to stand before the
 * application, so that the plugins find the device that it plays.
 */
const phone = environment.scriptedPhone
  ? (new URLSearchParams(location.search).get('phone') ?? session()?.getItem('phone'))
  : null;

/** A browser may forbid it. */
function session(): Storage | undefined {
  try {
    return sessionStorage;
  } catch {
    return undefined;
  }
}

if (phone === 'android' || phone === 'ios') {
  session()?.setItem('phone', phone);
  const device = import('./platform/scripted-phone.ts');
  const rtype = (name: string) => (name === 'addListener' ? 'callback' : 'promise');
  Object.assign(globalThis, {
    CapacitorCustomPlatform: { name: phone },
    Capacitor: {
      isNativePlatform: () => true,
      getPlatform: () => phone,
      PluginHeaders: Object.entries(plugins).map(([name, methods]) => ({
        name,
        methods: methods.split(' ').map((method) => ({ name: method, rtype: rtype(method) })),
      })),
      nativePromise: async (plugin: string, method: string, options: unknown) =>
        (await device).answer(plugin, method, options),
      nativeCallback: async (plugin: string, method: string, options: unknown, next: (event: unknown) => void) =>
        (await device).listen(plugin, method, options, next),
    },
  });
}
