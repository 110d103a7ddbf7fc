// Capacitor runs this script after `npx cap add` and `npx cap sync`. It gives the project of a phone what the application
// needs there: permissions with their explanations, the version from `package.json`, the oldest supported system, and at
// the first run the icon. Entries that exist already are not changed.
import { readFileSync, readdirSync, writeFileSync } from 'node:fs';
import sharp from 'sharp';
import packageInfo from '../package.json' with { type: 'json' };
import capacitorConfig from '../capacitor.config.ts';
import { environment } from '../src/environments/environment.ts';

const { browserslist, version } = packageInfo;
/**
 * Version 2.5.1 gives the build number 20501. Minor and patch must stay below 100, since 1.0.100
 * and 1.1.0 would both give 10100. A suffix such as 3-beta would turn the number into NaN.
 */
const [major, minor, patch] = version.split('.').map(Number);
/** The stores accept only a higher number than that of the last release. */
const buildNumber = major * 10_000 + minor * 100 + patch;
/**
 * An entry "iOS >= 16.4" gives 16.4. Without such an entry the script stops here with an error,
 * for Android too.
 */
const oldestIos = /iOS >= ([\d.]+)/.exec(browserslist.join())![1];
const { directions } = environment;

function edit(file: string, change: (content: string) => string): void {
  writeFileSync(file, change(readFileSync(file, 'utf8')));
}

/** Draws the application's icon into all icons and start pictures of a project, each in its own size. */
async function drawIcons(folder: string): Promise<void> {
  const icon = readFileSync('src/assets/icons/icon-512x512.png');
  // The names include subfolders, relative to the given folder.
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter((name) => name.endsWith('.png'));
  for (const file of files) {
    // The picture that is already there determines the size, so the project's own set of files
    // decides which sizes are drawn.
    const { width, height } = await sharp(`${folder}/${file}`).metadata();
    const isStartPicture = /splash/.test(file);
    // A start picture shows the icon at a quarter of its shorter side: 480 x 320 gives 80, with
    // margins of 200 at the left and right and 120 above and below.
    const size = isStartPicture ? Math.round(Math.min(width, height) / 4) : width;
    const drawing = sharp(await sharp(icon).resize(size).removeAlpha().toBuffer());
    const [left, top] = [Math.floor((width - size) / 2), Math.floor((height - size) / 2)];
    // Right and bottom take what is left after rounding down, so the picture keeps its exact size
    // even if the space is odd.
    const margins = { left, top, right: width - size - left, bottom: height - size - top };
    const picture = isStartPicture ? drawing.extend({ ...margins, background: '#ffffff' }) : drawing;
    writeFileSync(`${folder}/${file}`, await picture.png().toBuffer());
  }
}

async function completeAndroid(): Promise<void> {
  const manifest = 'android/app/src/main/AndroidManifest.xml';
  // The location permission marks a finished first run. This must be checked before the edit below
  // adds it; later runs then leave the icons alone, even if they have been replaced by hand.
  if (!readFileSync(manifest, 'utf8').includes('ACCESS_FINE_LOCATION')) await drawIcons('android/app/src/main/res');
  const permissions = [
    ...['ACCESS_COARSE_LOCATION', 'ACCESS_FINE_LOCATION', 'RECORD_AUDIO'],
    ...['READ_EXTERNAL_STORAGE', 'WRITE_EXTERNAL_STORAGE'], // for downloads on Android 10 and older
  ].map((name) => `<uses-permission android:name="android.permission.${name}" />`);
  // Without these, Android 11 and later hide the speech recognition and the map application from this one.
  const queries = `<queries>
        <intent>
            <action android:name="android.speech.RecognitionService" />
        </intent>
        <package android:name="${directions.app.android}" />
    </queries>`;
  edit(manifest, (content) => {
    // An existing queries block is kept as it is, whatever it contains, because a second one is
    // not merged into it.
    const missing = [...permissions, ...(content.includes('<queries>') ? [] : [queries])].filter(
      (entry) => !content.includes(entry),
    );
    // The lookahead searches the whole opening application tag, across line breaks, so the
    // attribute is added only once. It lets Android 10 use the older way of accessing shared
    // files.
    return content
      .replace('</manifest>', missing.map((entry) => `    ${entry}\n`).join('') + '</manifest>')
      .replace(
        /<application(?![^>]*requestLegacyExternalStorage)/,
        '$&\n        android:requestLegacyExternalStorage="true"',
      );
  });
  // Unlike the manifest entries, both version values are replaced at every run, so package.json
  // remains their source.
  edit('android/app/build.gradle', (content) =>
    content
      .replace(/versionCode \d+/, `versionCode ${buildNumber}`)
      .replace(/versionName ".*"/, `versionName "${version}"`),
  );
}

async function completeIos(): Promise<void> {
  const folder = 'ios/App/App';
  const information = `${folder}/Info.plist`;
  // The camera entry marks the first run, as the location permission does for Android. The
  // entitlements and the privacy file are written only then, so later changes to them survive.
  if (!readFileSync(information, 'utf8').includes('NSCameraUsageDescription')) {
    await drawIcons(`${folder}/Assets.xcassets`);
    writeFileSync(`${folder}/App.entitlements`, plist({ 'aps-environment': 'development' }));
    writeFileSync(`${folder}/PrivacyInfo.xcprivacy`, plist(privacy));
  }
  edit(information, (content) => {
    // A key that exists keeps its value. Changing a text in iosEntries therefore has no effect on
    // a project that already has the key.
    const missing = Object.entries(iosEntries).filter(([key]) => !content.includes(`<key>${key}</key>`));
    const lines = plistEntries(Object.fromEntries(missing));
    // Only the dict that closes right before the end of the plist matches, so the entries don't
    // land in a nested one.
    return content.replace(/<\/dict>\s*<\/plist>/, `${lines}</dict>\n</plist>`);
  });
  // The build settings occur once per build configuration, hence the global patterns. The
  // entitlements lines are removed and then put back before each INFOPLIST_FILE line with its
  // indentation, so repeated runs don't pile them up.
  edit('ios/App/App.xcodeproj/project.pbxproj', (content) =>
    addPrivacyFile(content)
      .replace(/IPHONEOS_DEPLOYMENT_TARGET = .*;/g, `IPHONEOS_DEPLOYMENT_TARGET = ${oldestIos};`)
      .replace(/MARKETING_VERSION = .*;/g, `MARKETING_VERSION = ${version};`)
      .replace(/CURRENT_PROJECT_VERSION = .*;/g, `CURRENT_PROJECT_VERSION = ${buildNumber};`)
      .replace(/^\s*CODE_SIGN_ENTITLEMENTS = .*\n/gm, '')
      .replace(/^(\s*)INFOPLIST_FILE = .*$/gm, '$1CODE_SIGN_ENTITLEMENTS = App/App.entitlements;\n$&'),
  );
}

/** Adds the file with the privacy information at the same places of the Xcode project as Capacitor's configuration. */
function addPrivacyFile(project: string): string {
  // Without this check, every run would add the copies again.
  if (project.includes('PrivacyInfo.xcprivacy')) return project;
  return project.replace(/^.*capacitor\.config\.json.*$/gm, (line) => {
    // The file type changes along with the name, since the privacy file is XML.
    const copy = line.replaceAll('capacitor.config.json', 'PrivacyInfo.xcprivacy').replace('text.json', 'text.xml');
    // Ids must be unique in an Xcode project. All copies get the same new beginning, so the copied
    // lines still refer to each other and not to the configuration's entries.
    return `${line}\n${copy.replaceAll('50379B2', '50379C2')}`; // the beginning of the ids
  });
}

const iosEntries = {
  NSLocationWhenInUseUsageDescription: 'To show what is delivered to the place where you are.',
  NSLocationAlwaysAndWhenInUseUsageDescription: 'To show what is delivered to the place where you are.',
  NSCameraUsageDescription: 'To take pictures that you send, such as for your profile or in a chat.',
  NSPhotoLibraryUsageDescription: 'To choose pictures that you send, such as for your profile or in a chat.',
  NSPhotoLibraryAddUsageDescription: 'To save pictures that you have taken.',
  NSMicrophoneUsageDescription: 'To search by voice, and to record videos that you send.',
  NSSpeechRecognitionUsageDescription: 'To search by voice.',
  UIFileSharingEnabled: true, // customers find their downloads in the application "Files"
  LSSupportsOpeningDocumentsInPlace: true,
  LSApplicationQueriesSchemes: [directions.app.ios.replace(/:.*/, '')],
  UIBackgroundModes: ['remote-notification'],
};

/**
 * Completes the short names: Name becomes NSPrivacyCollectedDataTypeName. Each type is declared as
 * linked to the user and not used for tracking; one with another use needs its own entry.
 */
const collected = (...types: string[]) =>
  types.map((type) => ({
    NSPrivacyCollectedDataType: `NSPrivacyCollectedDataType${type}`,
    NSPrivacyCollectedDataTypeLinked: true,
    NSPrivacyCollectedDataTypeTracking: false,
    NSPrivacyCollectedDataTypePurposes: ['NSPrivacyCollectedDataTypePurposeAppFunctionality'],
  }));

/** What the application itself sends to the operator's server. */
const privacy = {
  NSPrivacyTracking: false,
  NSPrivacyCollectedDataTypes: collected(
    ...['Name', 'EmailAddress', 'PhoneNumber', 'PhysicalAddress', 'PreciseLocation', 'PaymentInfo', 'PurchaseHistory'],
    ...['PhotosorVideos', 'CustomerSupport', 'SearchHistory', 'UserID', 'DeviceID'],
  ),
  NSPrivacyAccessedAPITypes: [
    {
      NSPrivacyAccessedAPIType: 'NSPrivacyAccessedAPICategoryFileTimestamp',
      NSPrivacyAccessedAPITypeReasons: ['C617.1'], // files inside the application's own folders
    },
  ],
};

type PlistValue = boolean | string | readonly PlistValue[] | { readonly [key: string]: PlistValue };

/**
 * Calls itself for lists, and plistEntries for nested dicts. Text is inserted without escaping, so
 * it must not contain characters that are special in XML, such as an ampersand.
 */
function plistValue(value: PlistValue): string {
  if (typeof value === 'boolean') return `<${value}/>`;
  if (typeof value === 'string') return `<string>${value}</string>`;
  if (Array.isArray(value)) return `<array>${value.map(plistValue).join('')}</array>`;
  // Array.isArray doesn't rule out readonly arrays for the compiler, so the remaining type has to
  // be asserted.
  return `<dict>\n${plistEntries(value as Record<string, PlistValue>)}</dict>`;
}

/**
 * Returns the entries without a surrounding dict, because completeIos also inserts them into an
 * existing one.
 */
function plistEntries(values: Readonly<Record<string, PlistValue>>): string {
  return Object.entries(values)
    .map(([key, value]) => `\t<key>${key}</key>\n\t${plistValue(value)}\n`)
    .join('');
}

function plist(values: Readonly<Record<string, PlistValue>>): string {
  // The XML declaration must be the very first text of the file, so nothing may come before it in
  // this string.
  return `<?xml version="1.0" encoding="UTF-8"?>
<!DOCTYPE plist PUBLIC "-//Apple//DTD PLIST 1.0//EN" "http://www.apple.com/DTDs/PropertyList-1.0.dtd">
<plist version="1.0">
${plistValue(values)}
</plist>
`;
}

// These calls must stay below iosEntries and privacy: constants can't be used before their lines
// have run, while functions can.
if (process.env['CAPACITOR_PLATFORM_NAME'] === 'android') await completeAndroid();
if (process.env['CAPACITOR_PLATFORM_NAME'] === 'ios') await completeIos();
if (capacitorConfig.appId?.startsWith('example.')) {
  console.warn(
    `The application id is still ${capacitorConfig.appId}. Change it in capacitor.config.ts before "cap add".`,
  );
}
