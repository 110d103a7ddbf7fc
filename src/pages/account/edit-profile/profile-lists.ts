import { computed, inject, resource, type Signal } from '@angular/core';
import type { CustomerInfo } from '../../../records/account.ts';
import type { SelectListItem } from '../../../records/envelope.ts';
import type { ZipPostalCode } from '../../../records/location.ts';
import { AccountApi } from '../../../services/account-api.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/in-front.ts';
import { otherCity, type Profile, type ProfileLists } from './profile-form.ts';

const entries = (codes: readonly ZipPostalCode[]): SelectListItem[] =>
  codes.filter(({ Id }) => Id).map(({ Code, Id }) => ({ Text: Code, Value: String(Id) }));

/** States, cities and postal codes that follow from the choices above them. The record brings the first ones along. */
export function profileLists(record: Signal<CustomerInfo | undefined>, profile: Signal<Profile>): Signal<ProfileLists> {
  const accountApi = inject(AccountApi);
  const common = inject(CommonUtility);
  const isInFront = inFront();

  /** Asks anew only for another parent than the record's own. */
  const list = (
    parent: () => string,
    own: () => unknown,
    known: () => readonly SelectListItem[],
    load: (id: string) => Promise<SelectListItem[]>,
  ) => {
    const isOwn = computed(() => parent() === String(own() || '') && known().length > 0);
    const found = resource({
      params: () => (isOwn() || !parent() ? undefined : parent()),
      loader: ({ params }) =>
        load(params).catch((failure: unknown) => {
          if (isInFront()) common.alertFailure(failure);
          return [];
        }),
    });
    return computed(() => (isOwn() ? known() : found.hasValue() && parent() ? found.value() : []));
  };

  const states = list(
    () => profile().CountryId,
    () => record()?.CountryId,
    () => record()?.AvailableStates ?? [],
    (id) => common.ask(accountApi.getStateByCountryId(id, true)),
  );
  const cities = list(
    () => profile().StateProvinceId,
    () => record()?.StateProvinceId,
    () => record()?.AvailableCities ?? [],
    (id) => common.ask(accountApi.GetCitiesByStateId(id), 'r'),
  );
  const isByCity = () => !!record()?.ZipPostalCodeFetchListBasedOnCitySelectListEnabled;
  const codes = list(
    () => (isByCity() ? profile().CityId.replace(otherCity, '') : profile().StateProvinceId),
    () => (isByCity() ? record()?.CityId : record()?.StateProvinceId),
    () => entries(record()?.AvailableZipPostalCodes ?? []),
    async (id) => {
      const ids = isByCity() ? { cityId: id, stateId: 0 } : { cityId: 0, stateId: id };
      return entries(await common.ask(accountApi.GetZipPostalCodesByStateOrCityId(ids), 'r'));
    },
  );
  return computed(() => ({ states: states(), cities: cities(), codes: codes() }));
}
