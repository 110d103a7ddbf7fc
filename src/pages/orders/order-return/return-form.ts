import type { WritableSignal } from '@angular/core';
import { applyEach, disabled, form, required, validate, type FieldTree } from '@angular/forms/signals';
import type { ReturnRequestModel, SubmitReturnRequestModel } from '../../../records/orders.ts';

export interface ReturnPicture {
  guid: string;
  fileName: string;
}

export interface ReturnForm {
  /**
   * For each item, its id and the quantity to return, such as "17_2". The text is empty until the customer chooses, or
   * "17_0" from the start if the item can't be returned any more.
   */
  quantities: string[];
  reason: string;
  action: string;
  picture: ReturnPicture | null;
  comment: string;
}

/** The id of the reason "other", which needs a comment. */
const otherReasonId = '4';

export type Item = ReturnRequestModel['Items'][number];

/** The value that tells the server to take back all units of an item. Customers can't return only some of them. */
export const joinIdAndQuantity = ({ Id, Quantity }: Item) => `${Id}_${Quantity}`;

/** The value of a quantity until the customer chooses one. */
const notChosen = '';

const emptyForm: ReturnForm = { quantities: [], reason: '', action: '', picture: null, comment: '' };

export const isReturned = (quantity: string) => !!quantity && !quantity.endsWith('_0');

/**
 * Returns the form for these items. Everything that the customer has entered in the `old` form is kept. If fewer units of
 * a chosen item are left, these are chosen.
 */
export const updateForm = (items: readonly Item[], old = emptyForm): ReturnForm => ({
  ...old,
  quantities: items.map((item) => {
    const isChosen = old.quantities.some((quantity) => isReturned(quantity) && quantity.startsWith(`${item.Id}_`));
    return item.Quantity > 0 && !isChosen ? notChosen : joinIdAndQuantity(item);
  }),
});

export function returnForm(model: WritableSignal<ReturnForm>, submit: () => Promise<void>): FieldTree<ReturnForm> {
  return form(
    model,
    (path) => {
      // If no quantity is chosen, one item shows the error: the first that can be returned, or else the first of all.
      applyEach(path.quantities, (quantity) =>
        validate(quantity, ({ index, valueOf }) => {
          const quantities = valueOf(path.quantities);
          const firstNotChosenIndex = Math.max(0, quantities.indexOf(notChosen));
          const isMissing = !quantities.some(isReturned) && index() === firstNotChosenIndex;
          return isMissing ? { kind: 'quantity', message: 'Please Select Order Quantity' } : undefined;
        }),
      );
      const hasNothingToReturn = ({ valueOf }: { valueOf(quantities: typeof path.quantities): string[] }) =>
        valueOf(path.quantities).every((quantity) => quantity.endsWith('_0'));
      for (const field of [path.reason, path.action, path.comment]) disabled(field, { when: hasNothingToReturn });
      disabled(path.picture, { when: hasNothingToReturn });
      required(path.reason, { message: 'Please select Return reason' });
      required(path.action, { message: 'Please select Action' });
      required(path.comment, {
        message: 'Please Select Comment on Action',
        when: ({ valueOf }) => valueOf(path.reason) === otherReasonId,
      });
    },
    { submission: { action: submit } },
  );
}

export function toReturnRequest(
  orderId: string,
  items: readonly Item[],
  filledForm: FieldTree<ReturnForm>,
): SubmitReturnRequestModel {
  const { action, comment, picture, quantities, reason } = filledForm().value();
  return {
    ReturnRequestReasonId: reason,
    ReturnRequestActionId: action,
    AvailableQuntity: items.map(({ Id }, index) => quantities[index] || `${Id}_0`),
    ...(picture && { UploadedFileGuid: picture.guid }),
    ...(filledForm.comment().dirty() && { Comments: comment }),
    OrderId: orderId,
  };
}
