import { inject } from '@angular/core';
import { addIcons } from 'ionicons';
import { locateOutline, searchCircleOutline } from 'ionicons/icons';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { Popups } from '../popups.ts';

addIcons({ locateOutline, searchCircleOutline });

/**
 * Returns a function that opens the form for a new address. The function first asks whether to begin with the
 * customer's current position or with the map, and returns false if the customer chooses neither.
 */
export function newAddressOpener(): () => Promise<boolean> {
  const common = inject(CommonUtility);
  const dialogs = inject(Dialogs);
  const popups = inject(Popups);
  return async () => {
    const label = (key: string) => common.getLanguageResoureString(key);
    const beginWith = await dialogs.choose(
      [
        { text: label('FoodDelivery.Use.Current.Location'), icon: 'locate-outline', data: 'position' },
        { text: label('FoodDelivery.Select.Location.Manually'), icon: 'search-circle-outline', data: 'map' },
      ],
      { cssClass: 'location-select-custome-class' },
    );
    if (beginWith) await popups.addAddress({ PageName: 'myAddress', Flag: beginWith === 'map' });
    return !!beginWith;
  };
}
