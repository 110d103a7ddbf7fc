import { Component, inject, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import {
  addCircleOutline,
  arrowBack,
  closeOutline,
  ellipsisVertical,
  filterOutline,
  menuOutline,
  micOutline,
  optionsOutline,
  reloadOutline,
} from 'ionicons/icons';
import { isOnDevice } from '../../../platform/device.ts';
import type { CartName } from '../../../services/cart/carts.ts';
import { EventsService } from '../../../services/events.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { Drawer } from '../../../utility/pages/drawer.ts';
import { ControlsLook } from '../../looks/controls.look.ts';
import { LabelnamePipe } from '../../pipes/labelname.pipe.ts';
import { ButtonSpinnerComponent } from '../button-spinner/button-spinner.component.ts';
import { CartButtonComponent } from './cart-button.component.ts';

addIcons({
  addCircleOutline,
  arrowBack,
  closeOutline,
  ellipsisVertical,
  filterOutline,
  menuOutline,
  micOutline,
  optionsOutline,
  reloadOutline,
});

/**
 * The title bar of nearly every page. A page switches on the buttons that it needs, and listens to their events.
 * Content inside the element is shown below the bar.
 */
@Component({
  selector: 'app-app-header',
  templateUrl: './app-header.component.html',
  styleUrl: './app-header.component.css',
  imports: [
    ButtonSpinnerComponent,
    CartButtonComponent,
    ControlsLook,
    IonButton,
    IonButtons,
    IonHeader,
    IonIcon,
    IonSkeletonText,
    IonTitle,
    IonToolbar,
    LabelnamePipe,
  ],
})
export class AppHeaderComponent {
  /** The key of a label, or a text that is shown unchanged. */
  readonly titleText = input('');
  readonly toShowTitle = input(false); // if false, a placeholder is shown
  readonly productCategoryTitle = input<string>();
  readonly menuButton = input(false);
  readonly backButton = input(false);
  readonly backButtonForList = input(false); // a back button that only emits `navigateToOrderList`
  /** If true, the back button opens the menu page on phones, and the first page in browsers. */
  readonly fromSubscriptionPage = input(false);
  readonly couponApplied = input(false);
  readonly toShowFilterButton = input(false);
  readonly toShowBadge = input(false); // a dot on the filter button
  readonly toShowFilterCloseButton = input(false);
  readonly toShowCartButton = input(false);
  /** The cart that the cart button opens, unless only the other cart has products. */
  readonly cart = input<CartName>('food');
  readonly toShowfunnelButton = input(false);
  readonly toShowvoiceSearchButton = input(false);
  readonly toShowAddButton = input(false);
  readonly hasActionsMenu = input(false);
  readonly toShowInvoiceButton = input(false);
  readonly invoiceBtnTitle = input('');
  readonly toShowSupportReloadButton = input(false);
  readonly isClearCart = input(false); // whether there is a button that empties the cart
  readonly clearCarttext = input('');
  readonly isClearing = input(false);
  /** False while the cart can't be emptied, because the next page is opening. */
  readonly canClear = input(true);
  readonly isFetchingInvoice = input(false);
  readonly showCancelVacation = input(false);
  readonly cancelVacationTitle = input('');
  readonly isSelectTopCategoryPage = input(false);
  readonly shoppingCartHeaderTitle = input(false); // gives the title the class `cart-title`

  readonly closeFilter = output<null>();
  readonly openFilter = output<null>();
  readonly openSorting = output<null>();
  readonly openVoiceSearch = output<null>();
  readonly openActionSheetForAddAddress = output<null>();
  /** Emits the event of the tap. The page needs it to open the menu below the button. */
  readonly openActionsMenu = output<Event>();
  readonly downloadInvoice = output<true>();
  readonly navigateToOrderList = output<true>();
  readonly clearCartEvent = output<true>();
  readonly cancelVacationEvent = output<true>();
  readonly isremovecouponApplied = output<true>(); // emitted by the back button if `couponApplied` is true

  private readonly drawer = inject(Drawer);
  private readonly events = inject(EventsService);
  private readonly navigation = inject(NavController);
  private readonly close = pageCloser();
  private readonly values = inject(AppVariables);

  constructor() {
    inject(CommonUtility).getDirectionToChangeClass();
  }

  protected openMenu(): void {
    void this.drawer.open();
  }

  protected goBack(): void {
    if (this.fromSubscriptionPage()) {
      const menuTab = 'app/tabs/appmenu';
      void this.navigation.navigateRoot(isOnDevice() ? menuTab : this.values.CustomerAppOnAppInitFirstPagePath);
    } else {
      void this.close();
    }
    if (this.couponApplied()) this.isremovecouponApplied.emit(true);
  }

  protected reloadSupport(): void {
    this.events.publishupportEventData(true);
  }
}
