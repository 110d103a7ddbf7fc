/*
 * Tests how a settings document is parsed and copied into the app's variables. `read` builds a
 * valid document around the settings of a test, and `copySettings` then applies it for a given
 * kind of device.
 */
import { TestBed } from '@angular/core/testing';
import { AppVariables } from '../../utility/app-variables.ts';
import { copySettings, parseConfig, shouldClearStorage } from './configuration.ts';

const phone = { isIos: false, isPhone: true };
/**
 * `parseConfig` rejects a document without a usable country, so one with an `Id` is always put in
 * first.
 */
const read = (settings: object) => parseConfig(JSON.stringify({ CountryEnum: [{ Id: 1 }], ...settings }))!;

it('reads texts as flags and numbers', () => {
  const values = TestBed.inject(AppVariables);
  const document = {
    maxSizeInBytes: '3145728',
    TemplateId: '2',
    CustomerAppAndroidServiceStatus: 'true',
    CustomerAppAndroidStoreVersion: '1.0.0',
    CustomerAppAndroidStoreVersionForTestingPurpose: '2.0.0',
    CustomerAppFirstPagePathWithTab: 'tabs',
    CustomerAppFirstPagePath: '/page',
    OneSignalRestApiKey: 'secret',
  };
  copySettings(read(document), values, phone);
  // The version for testing wins over "1.0.0", and the first page comes from "tabs", not from
  // "/page".
  expect(values).toMatchObject({
    maxSizeInBytes: 3145728,
    tabTemplate: 2,
    CustomerAppAndroidServiceStatus: true,
    appCurrentVersion: '2.0.0',
    CustomerAppOnAppInitFirstPagePath: '/tabs',
  });
  // The key is in the document but must not reach the variables.
  expect(JSON.stringify(values)).not.toContain('secret');
  // With an empty version for testing, the store version counts again.
  copySettings(read({ ...document, CustomerAppAndroidStoreVersionForTestingPurpose: '' }), values, phone);
  expect(values.appCurrentVersion).toBe('1.0.0');
});

// For undefined, `JSON.stringify` drops the keys, so that case tests absent settings.
it.each([undefined, null, '', ' ', -1, 'nonsense?!', 1e99, [], {}])(
  'keeps the built-in values when the settings are %j',
  (invalidValue) => {
    const values = TestBed.inject(AppVariables);
    const keys = [
      ...['orderDetailsTrackingInterval', 'OtpTimeoutInSeconds', 'PagingRecordCount', 'TemplateId'],
      ...[
        'CustomerAppFirstPagePathWithTab',
        'IsChatAttachmentAllowed',
        'CustomerAppAndroidStoreVersion',
        'LanguageEnum',
      ],
    ];
    // Comparing all variables as text also reveals changes to fields that the test doesn't name.
    const before = JSON.stringify(values);
    copySettings(read(Object.fromEntries(keys.map((key) => [key, invalidValue]))), values, phone);
    expect(JSON.stringify(values)).toBe(before);
  },
);

// The last document has a list that isn't empty, but no entry in it has an `Id`.
it.each(['', 'no JSON', 'null', '{}', '{"CountryEnum": []}', '{"CountryEnum": [null, {}]}'])(
  'rejects the document %j',
  (text) => expect(parseConfig(text)).toBeUndefined(),
);

// The text "false" must not count as true, although it isn't empty.
it('clears the storage only if the document asks for it', () => {
  expect([{ ClearStorage: 'true' }, { ClearStorage: 'false' }, {}].map((one) => shouldClearStorage(read(one)))).toEqual(
    [true, false, false],
  );
});
