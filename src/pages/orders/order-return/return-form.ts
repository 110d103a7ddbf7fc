import type { WritableSignal } from '@angular/core';
import { applyEach, disabled, form, required, validate, type FieldTree } from '@angular/forms/signals';
import type { ReturnRequestModel, SubmitReturnRequestModel } from '../../../records/orders.ts';

export interface ReturnPicture {
  guid: string;
  fileName: string;
}

export interface ReturnForm {
  /** For each item how many go back, as the server reads it; empty until that is chosen. */
  quantities: string[];
  reason: string;
  action: string;
  picture: ReturnPicture | null;
  comment: string;
}

/** This reason says nothing without a comment. */
const otherReason = '4';

type Item = ReturnRequestModel['Items'][number];

/** All that is left of an item goes back, or nothing. */
export const quantityOf = ({ Id, Quantity }: Item) => `${Id}_${Quantity}`;

export const emptyForm = (items: readonly Item[]): ReturnForm => ({
  quantities: items.map((item) => (item.Quantity > 0 ? '' : quantityOf(item))),
  reason: '',
  action: '',
  picture: null,
  comment: '',
});

const isSome = (quantity: string) => !!quantity && !quantity.endsWith('_0');

export function returnForm(model: WritableSignal<ReturnForm>, action: () => Promise<void>): FieldTree<ReturnForm> {
  return form(
    model,
    (path) => {
      // The first item that can go back says that one has to.
      applyEach(path.quantities, (quantity) =>
        validate(quantity, ({ index, valueOf }) => {
          const all = valueOf(path.quantities);
          const first = Math.max(0, all.indexOf(''));
          const isMissing = !all.some(isSome) && index() === first;
          return isMissing ? { kind: 'quantity', message: 'Please Select Order Quantity' } : undefined;
        }),
      );
      const isOver = ({ valueOf }: { valueOf(quantities: typeof path.quantities): string[] }) =>
        valueOf(path.quantities).every((quantity) => quantity.endsWith('_0'));
      for (const field of [path.reason, path.action, path.comment]) disabled(field, { when: isOver });
      disabled(path.picture, { when: isOver });
      required(path.reason, { message: 'Please select Return reason' });
      required(path.action, { message: 'Please select Action' });
      required(path.comment, {
        message: 'Please Select Comment on Action',
        when: ({ valueOf }) => valueOf(path.reason) === otherReason,
      });
    },
    { submission: { action } },
  );
}

export function toSend(orderId: string, items: readonly Item[], said: FieldTree<ReturnForm>): SubmitReturnRequestModel {
  const { action, comment, picture, quantities, reason } = said().value();
  return {
    ReturnRequestReasonId: reason,
    ReturnRequestActionId: action,
    AvailableQuntity: items.map(({ Id }, at) => quantities[at] || `${Id}_0`),
    ...(picture && { UploadedFileGuid: picture.guid }),
    ...(said.comment().dirty() && { Comments: comment }),
    OrderId: orderId,
  };
}
