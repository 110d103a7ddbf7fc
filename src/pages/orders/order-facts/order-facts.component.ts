import { Component, computed, inject, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import {
  bicycle,
  call,
  callOutline,
  closeCircleOutline,
  documentTextOutline,
  fileTrayOutline,
  homeOutline,
  storefrontOutline,
} from 'ionicons/icons';
import { addressLine } from '../../../common/address-line.ts';
import { DeliveryMethod, OrderStatus } from '../../../common/enums.ts';
import { OrdersLook } from '../../../components/looks/orders.look.ts';
import { DayPipe } from '../../../components/pipes/day.pipe.ts';
import { KilometresPipe } from '../../../components/pipes/kilometres.pipe.ts';
import { LabelnamePipe } from '../../../components/pipes/labelname.pipe.ts';
import type { DeliveryAgentTracking, FoodDeliveryOrderDetail } from '../../../records/orders.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { statusTextClass } from './status-text-class.ts';

addIcons({
  bicycle,
  call,
  callOutline,
  closeCircleOutline,
  documentTextOutline,
  fileTrayOutline,
  homeOutline,
  storefrontOutline,
});

const { InTransit, Pending, ReadyForDelivery } = OrderStatus;
const statusesWithAgent: OrderStatus[] = [Pending, ReadyForDelivery, InTransit];

/** Shows details of an order, such as vendor, address, delivery agent and payment, but not its goods and prices. */
@Component({
  selector: 'app-order-facts',
  templateUrl: './order-facts.component.html',
  styleUrl: './order-facts.component.css',
  imports: [DayPipe, IonIcon, KilometresPipe, LabelnamePipe, OrdersLook],
  host: { class: 'stack' },
})
export class OrderFactsComponent {
  readonly order = input.required<FoodDeliveryOrderDetail>();
  readonly tracking = input<DeliveryAgentTracking>();
  /** Whether the order is a delivery of a meal plan, for which fewer details are shown. */
  readonly isPlanDelivery = input(false);
  /** The number of shop types that the operator offers; null if it is unknown. */
  readonly shopTypeLength = input<number | null>(null);
  /** Emits the path of a file that the customer wants to see. */
  readonly download = output<string>();
  /** Emits the path of the photo that proves the delivery. */
  readonly viewProof = output<string>();

  private readonly common = inject(CommonUtility);
  protected readonly status = OrderStatus;
  protected readonly isTakeAway = computed(() => this.order().DeliveryMethodId === DeliveryMethod.TakeAway);
  protected readonly hasAgent = computed(
    () => !!this.order().DeliveryAgentName && statusesWithAgent.includes(this.order().orderStatusId),
  );
  protected readonly address = computed(() => addressLine(this.order().BillingAddress ?? {}));
  protected readonly shopTypeClass = computed(() => this.common.setShopTypeClass(this.order().ShopType?.Id ?? 0));

  protected readonly setOrderStatusClass = statusTextClass;
}
