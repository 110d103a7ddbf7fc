import { TestBed } from '@angular/core/testing';
import { AppVariables } from '../../utility/app-variables.ts';
import { copySettings, readDocument, wantsClearedStorage } from './configuration.ts';

const phone = { ios: false, device: true };

it('reads texts as flags and numbers, and leaves a field alone whose key is absent or unreadable', () => {
  const values = TestBed.inject(AppVariables);
  const document = {
    maxSizeInBytes: '3145728',
    CustomerAppAndroidServiceStatus: 'false',
    IsChatAttachmentAllowed: 'nonsense',
    CustomerAppAndroidStoreVersion: '1.0.0',
    CustomerAppAndroidStoreVersionForTestingPurpose: '2.0.0',
    CustomerAppFirstPagePathWithTab: '/tabs',
    CustomerAppFirstPagePath: '/page',
    OneSignalRestApiKey: 'secret',
  };
  copySettings(document as never, values, phone);
  expect(values).toMatchObject({
    maxSizeInBytes: 3145728,
    CustomerAppAndroidServiceStatus: false,
    IsChatAttachmentAllowed: true,
    appCurrentVersion: '2.0.0',
    CustomerAppOnAppInitFirstPagePath: '/tabs',
    orderDetailsTrackingInterval: 30000,
  });
  expect(JSON.stringify(values)).not.toContain('secret');
  copySettings({ ...document, CustomerAppAndroidStoreVersionForTestingPurpose: '' } as never, values, phone);
  expect(values.appCurrentVersion).toBe('1.0.0');
});

it.each(['', 'no JSON', 'null', '{}', '{"CountryEnum": []}'])('starts with no document like %j', (text) => {
  expect(readDocument(text)).toBeUndefined();
});

it('clears the storage only when the document says so', () => {
  expect(
    [{ ClearStorage: 'true' }, { ClearStorage: 'false' }, {}].map((one) => wantsClearedStorage(one as never)),
  ).toEqual([true, false, false]);
});
