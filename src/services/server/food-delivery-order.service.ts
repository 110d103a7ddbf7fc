import { Service } from '@angular/core';
import type { OrderType } from '../../common/enums.ts';
import type { ReplyWith, TextReply } from '../../records/envelope.ts';
import type {
  CancellationPreview,
  CustomerOrders,
  DeliveryAgentTracking,
  FoodDeliveryOrderDetail,
} from '../../records/orders.ts';
import { ApiService } from './api-service.ts';

@Service()
export class FoodDeliveryOrderService extends ApiService {
  /** The reply's `h` says how many days the order calendar shows before and after today. */
  NumberOfDaysForOrdersCalendar() {
    return this.post<TextReply<'h'>>('Common', 'NumberOfDaysForOrdersCalendar', {});
  }

  getOrderlist(shopTypeId: number, page: number, pageSize: number, orderType: OrderType | 0, day: string | null) {
    return this.post<ReplyWith<CustomerOrders>>('FoodDeliveryOrder', 'CustomerOrders', {
      a: this.encryptText(page),
      b: this.encryptText(pageSize),
      c: this.encryptText(this.values.customerId),
      l: this.encryptText(this.languageId),
      s: this.encryptText(shopTypeId),
      o: this.encryptText(orderType),
      d: day && this.encryptText(day),
    }).fillMissing({ r: { Orders: [], ShopTypes: [] } });
  }

  getFoodDeliveryOrderDetail(orderId: number) {
    const body = this.orderFields(orderId);
    return this.post<ReplyWith<FoodDeliveryOrderDetail>>('FoodDeliveryOrder', 'Details', body).fillMissing({
      r: { Items: [], Taxes: [] },
    });
  }

  trackDeliveryAgent(agentId: number, orderId: number) {
    return this.post<ReplyWith<DeliveryAgentTracking>>('DeliveryAgentOrder', 'TrackDeliveryAgent', {
      a: this.encryptText(agentId),
      i: this.encryptText(orderId),
      l: this.encryptText(this.languageId),
    });
  }

  cancelOrderPreview(orderId: number) {
    const body = this.orderFields(orderId);
    return this.post<ReplyWith<CancellationPreview>>('FoodDeliveryOrder', 'CancelOrderPreview', body).fillMissing({
      r: { ReturnRequestReasons: [] },
    });
  }

  /** If `reason` is null, the text "null" is sent. The server understands it as "no reason". */
  cancelMyOrder(orderId: number, reason: string | null) {
    return this.post<TextReply>('FoodDeliveryOrder', 'CancelOrder', {
      ...this.orderFields(orderId),
      a: this.encryptText(reason),
    });
  }

  cancelOrder(orderId: number, message: string) {
    return this.get<TextReply>('FoodDeliveryOrder', 'CancelOrder', {
      orderId,
      cid: this.values.customerId,
      cancelMessage: message,
    });
  }

  /** The reply's `r` is the file's URL. */
  OrderDownloadPFDDocument(orderId: number) {
    return this.get<ReplyWith<string>>('FoodDeliveryOrder', 'GetPdfInvoice', {
      orderId,
      cid: this.values.customerId,
      l: this.languageId,
    });
  }

  private orderFields(orderId: number) {
    return {
      c: this.encryptText(this.values.customerId),
      l: this.encryptText(this.languageId),
      o: this.encryptText(orderId),
    };
  }
}
