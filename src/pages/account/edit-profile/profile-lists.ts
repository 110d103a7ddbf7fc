import { inject, type Signal } from '@angular/core';
import type { CustomerInfo } from '../../../records/account.ts';
import type { SelectListItem } from '../../../records/envelope.ts';
import type { ZipPostalCode } from '../../../records/location.ts';
import { AccountApi } from '../../../services/server/account-api.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { DependentList } from '../../../utility/lists/dependent-list.ts';
import { otherCityId, type Profile, type ProfileLists } from './profile-form.ts';

const toListItems = (postalCodes: readonly ZipPostalCode[]): SelectListItem[] =>
  postalCodes.filter(({ Id }) => Id).map(({ Code, Id }) => ({ Text: Code, Value: String(Id) }));

/**
 * The lists of states, cities and postal codes. Each list depends on another choice, such as the cities on the state,
 * and is loaded when that choice changes. The lists for the saved choices come with the profile's record.
 */
export function profileLists(
  record: Signal<CustomerInfo | undefined>,
  profile: Signal<Profile>,
): Record<keyof ProfileLists, DependentList> {
  const accountApi = inject(AccountApi);
  const common = inject(CommonUtility);
  const dependsOnCity = () => !!record()?.ZipPostalCodeFetchListBasedOnCitySelectListEnabled;
  return {
    states: new DependentList({
      parentValue: () => profile().CountryId,
      savedParentValue: () => record()?.CountryId,
      savedEntries: () => record()?.AvailableStates ?? [],
      load: (id) => common.ask(accountApi.getStateByCountryId(id, true)),
    }),
    cities: new DependentList({
      parentValue: () => profile().StateProvinceId,
      savedParentValue: () => record()?.StateProvinceId,
      savedEntries: () => record()?.AvailableCities ?? [],
      load: (id) => common.ask(accountApi.GetCitiesByStateId(id), 'r'),
    }),
    postalCodes: new DependentList({
      parentValue: () => (dependsOnCity() ? profile().CityId.replace(otherCityId, '') : profile().StateProvinceId),
      savedParentValue: () => (dependsOnCity() ? record()?.CityId : record()?.StateProvinceId),
      savedEntries: () => toListItems(record()?.AvailableZipPostalCodes ?? []),
      load: async (id) => {
        const ids = dependsOnCity() ? { cityId: id, stateId: 0 } : { cityId: 0, stateId: id };
        return toListItems(await common.ask(accountApi.GetZipPostalCodesByStateOrCityId(ids), 'r'));
      },
    }),
  };
}
