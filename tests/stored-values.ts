import { decrypt, encrypt } from '../server/cipher.ts';
import type { ActionName } from '../server/contract.ts';
import { localstorageKeys } from '../src/common/app-constant.ts';
import type { LoginResponseData } from '../src/records/account.ts';
import type { CustomerAddress } from '../src/records/location.ts';
import type { ShopType } from '../src/records/shell.ts';
import type { Stored } from '../src/utility/store/stored.ts';
import type { Demo } from './fixtures.ts';

/** Values of the application's storage, by their names in the code. */
export type StoredValues = Partial<Record<keyof Stored, unknown>>;

/** Converts the values to the keys and encrypted texts of the browser's storage. */
export const encryptStored = (kept: StoredValues): Record<string, string> =>
  Object.fromEntries(
    Object.entries(kept).map(([name, value]) => [
      `KORVALO_1${localstorageKeys[name as keyof Stored]}`,
      encrypt(typeof value === 'string' ? value : JSON.stringify(value)),
    ]),
  );

async function ask<T>(demo: Demo, action: ActionName, request: Record<string, unknown>, token = ''): Promise<T> {
  const { body } = await demo.sendRequest(action, request, token);
  return JSON.parse(decrypt(body['r'])) as T;
}

/** Signs a customer in, and returns the values that the application would store. */
export async function storedLogin(demo: Demo, customerId: number): Promise<Partial<Stored> & { loginToken: string }> {
  const { password: Password, userName: Username } = (await demo.people()).find(({ id }) => id === customerId)!;
  const s = { Username, Password, CustomerRoleId: 0, VendorTypeId: 0 };
  const reply = await ask<LoginResponseData>(demo, 'POST Customer/PostLogin', { s, l: 1 });
  return {
    isLogin: true,
    loginToken: reply.Token,
    customerId,
    lastCustomerId: customerId,
    userName: reply.MemNo,
    memFullName: reply.FullName,
    memId: reply.MemId,
    memPictureId: reply.PictureId,
    memProfuilePictureUrl: reply.ProfilePictureUrl,
    customerEmail: reply.Email,
    mobileNumber: reply.MobileNumber,
    userReferralCode: reply.ReferralCode,
    selectedCurrencyId: reply.SelectedCurrencyId,
  };
}

/** Returns the values that the application stores after the customer has chosen an address and a shop type. */
export async function storedChoices(
  demo: Demo,
  token: string,
  tag = 'Home',
  shopType = 'Restaurants',
): Promise<Partial<Stored>> {
  const { Addresses } = await ask<{ Addresses: CustomerAddress[] }>(demo, 'POST customer/Addresses', { cid: 0 }, token);
  const shopTypes = await ask<ShopType[]>(demo, 'POST Common/GetAllShopTypes', { l: 1 });
  const chosen = shopTypes.find(({ Name }) => Name === shopType)!;
  return {
    addressList: Addresses,
    currentSelectedAddress: Addresses.find(({ Tag }) => Tag === tag),
    ShopTypeList: shopTypes,
    shopTypeListLength: shopTypes.length,
    selectedTopCategory: chosen,
    selectedTopCategoryName: chosen.Name,
  };
}
