import { environment } from './environments/environment.ts';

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
  const promised = (...names: string[]) => names.map((name) => ({ name, rtype: 'promise' }));
  const heard = [
    { name: 'addListener', rtype: 'callback' },
    { name: 'removeListener', rtype: 'promise' },
  ];
  Object.assign(globalThis, {
    CapacitorCustomPlatform: { name: phone },
    Capacitor: {
      isNativePlatform: () => true,
      getPlatform: () => phone,
      PluginHeaders: [
        { name: 'App', methods: [...promised('getInfo', 'exitApp', 'toggleBackButtonHandler'), ...heard] },
        { name: 'AppLauncher', methods: promised('canOpenUrl', 'openUrl') },
        { name: 'Camera', methods: promised('takePhoto', 'chooseFromGallery') },
        {
          name: 'Filesystem',
          methods: promised('checkPermissions', 'requestPermissions', 'stat', 'mkdir', 'getUri'),
        },
        { name: 'FileTransfer', methods: promised('downloadFile') },
        { name: 'FileViewer', methods: promised('openDocumentFromLocalPath', 'openDocumentFromUrl') },
        {
          name: 'Geolocation',
          methods: promised('checkPermissions', 'requestPermissions', 'getCurrentPosition'),
        },
        { name: 'Network', methods: [...promised('getStatus'), ...heard] },
        { name: 'PushNotifications', methods: [...promised('requestPermissions', 'register'), ...heard] },
        { name: 'SocialAccounts', methods: promised('signIn', 'signOut') },
        {
          name: 'SpeechRecognition',
          methods: [...promised('requestPermissions', 'start', 'stop', 'removeAllListeners'), ...heard],
        },
        { name: 'SplashScreen', methods: promised('hide', 'show') },
        { name: 'StatusBar', methods: promised('setStyle', 'setOverlaysWebView', 'setBackgroundColor') },
      ],
      nativePromise: async (plugin: string, method: string, options: unknown) =>
        (await device).answer(plugin, method, options),
      nativeCallback: async (plugin: string, method: string, options: unknown, next: (event: unknown) => void) =>
        (await device).listen(plugin, method, options, next),
    },
  });
}
