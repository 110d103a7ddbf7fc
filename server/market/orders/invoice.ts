/*
 * Draws the invoice of an order as an A4 PDF and resolves with its bytes. The order's view
 * supplies texts and amounts that are already formatted in the requested language, so nothing is
 * calculated again here except positions on the page. The parts are drawn from top to bottom with
 * one shared context. The buyer and seller block and the item table each return the y at which the
 * next part starts, so their order can't be changed freely.
 */
import PDFDocument from 'pdfkit';
import { buffer } from 'node:stream/consumers';
import { withMinus } from '../../../src/common/money.ts';
import { company } from '../../../src/environments/company.ts';
import type { FoodDeliveryOrderDetail } from '../../../src/records/orders.ts';
import { labelText } from '../../data/labels.ts';
import { Typesetter } from '../../hosted/typesetter.ts';
import { languages, htmlToLines, type LanguageId } from '../../texts.ts';
import type { Customer } from '../account/customers.ts';
import type { OrderEntry } from './order-book.ts';

const accentColour = '#0b7a49';
const greyText = '#5e5a52';
const lineColour = '#e5e2dc';
const a4WidthPt = 595;
const marginPt = 48;
const rightEdge = a4WidthPt - marginPt;
/**
 * Positions are in points and grow downwards. A4 is 842 points high, so an item that starts at 760
 * still has 82 points for a wrapped name and its choices.
 */
const lowestRowY = 760;
/**
 * The left and right edge of each column, spread into the typesetter's arguments. The last column
 * ends at 595 - 48 = 547.
 */
const columns = { name: [marginPt, 310], quantity: [310, 350], price: [350, 450], sum: [450, rightEdge] } as const;

interface InvoiceContext {
  document: InstanceType<typeof PDFDocument>;
  typesetter: Typesetter;
  label: (key: string) => string;
}

/**
 * A row whose amount is null or empty is left out by writeSums. The total is set larger and bold.
 */
type SumRow = [name: string, amount: string | null, isTotal?: boolean];

export function makeInvoice({ order, view }: OrderEntry, customer: Customer, language: LanguageId): Promise<Buffer> {
  const label = (key: string) => labelText(key, language);
  const details = view(language).details();
  const title = `${label('account.customerorders.invoicetitle')} ${details.CustomOrderNumber}`;
  const document = new PDFDocument({ size: 'A4', margin: 0, info: { Title: title, Author: company.legalName } });
  // Language ids count from 1 and the list from 0, so language 1 reads languages[0].
  const context = { document, typesetter: new Typesetter(document, languages[language - 1].Rtl), label };

  writeHeader(context, title, new Date(order.placedAt));
  const itemsStartY = writeBuyerAndSeller(context, 112, customer, details);
  const sumsStartY = writeItems(context, itemsStartY, details.Items);
  writeSums(context, sumsStartY, sumRows(details, label));
  // Ending the document closes its stream. Without this, the buffer below would wait forever, and
  // nothing can be drawn afterwards.
  document.end();
  return buffer(document);
}

function writeHeader({ document, typesetter }: InvoiceContext, title: string, orderDate: Date): void {
  document.rect(0, 0, a4WidthPt, 14).fill(accentColour);
  // Circles with a radius of 12 stand 24 apart, at 12, 36 and so on up to 588. They touch each
  // other, and their lower halves give the bar a scalloped edge down to y 26.
  for (let x = 12; x < a4WidthPt; x += 24) document.circle(x, 14, 12).fill(accentColour);
  typesetter.write(company.legalName, 52, marginPt, 300, { size: 13, weight: 700 });
  typesetter.write(title, 52, 300, rightEdge, { size: 13, weight: 700, isAtEnd: true });
  typesetter.write(`${company.registeredAddress} · ${company.hotline.written}`, 72, marginPt, 360, {
    size: 9,
    colour: greyText,
  });
  // The Swedish locale writes year-month-day, whatever the language of the invoice. The day
  // follows the server's time zone.
  typesetter.write(orderDate.toLocaleDateString('sv'), 72, 360, rightEdge, {
    size: 9,
    colour: greyText,
    isAtEnd: true,
  });
}

/** Returns the vertical position at which the next part of the invoice starts. */
function writeBuyerAndSeller(
  { typesetter }: InvoiceContext,
  y: number,
  customer: Customer,
  details: FoodDeliveryOrderDetail,
): number {
  const { Address1, City, ZipPostalCode } = details.BillingAddress!;
  // Empty parts are dropped before joining, so a missing postcode leaves no stray space before the
  // city.
  const buyerAddress = [Address1, [ZipPostalCode, City].filter(Boolean).join(' ')];
  const writeNameAndAddress = (name: string, addressLines: (string | null)[], left: number, right: number) => {
    // Each write returns the height that it used, so a name that wraps pushes the address lines
    // down.
    let height = typesetter.write(name, y, left, right, { weight: 600 });
    for (const text of addressLines)
      if (text) height += typesetter.write(text, y + height, left, right, { size: 9, colour: greyText });
    return height;
  };
  const heights = [
    writeNameAndAddress(`${customer.firstName} ${customer.lastName}`, buyerAddress, marginPt, 290),
    writeNameAndAddress(details.VendorName, [details.PartnerAddress], 310, rightEdge),
  ];
  // The taller of the two blocks decides where the items start, with a gap of 28 points.
  return y + Math.max(...heights) + 28;
}

function writeItems(
  { document, label, typesetter }: InvoiceContext,
  startY: number,
  items: FoodDeliveryOrderDetail['Items'],
): number {
  let y = startY;
  // Reads the current y at each call, so y has to be advanced before the line is drawn.
  const drawLine = (colour = lineColour) =>
    document.moveTo(marginPt, y).lineTo(rightEdge, y).lineWidth(0.8).strokeColor(colour).stroke();
  const headStyle = { size: 9, colour: greyText };
  typesetter.write(label('Order.Product(s)'), y, ...columns.name, headStyle);
  typesetter.write('×', y, ...columns.quantity, { ...headStyle, isAtEnd: true });
  typesetter.write(label('Admin.Catalog.Products.Fields.Price'), y, ...columns.price, { ...headStyle, isAtEnd: true });
  typesetter.write(label('Order.SubTotal'), y, ...columns.sum, { ...headStyle, isAtEnd: true });
  y += 18;
  drawLine('#1c1b18');
  for (const item of items) {
    // Checked once before each item, so an item is never split on purpose between its name and its
    // choices. The column heads are not repeated on the new page.
    if (y > lowestRowY) {
      document.addPage();
      y = marginPt;
    }
    y += 9;
    typesetter.write(String(item.Quantity), y, ...columns.quantity, { isAtEnd: true });
    typesetter.write(item.UnitPrice, y, ...columns.price, { isAtEnd: true });
    typesetter.write(item.SubTotal, y, ...columns.sum, { isAtEnd: true });
    // The name comes last in its row because its height moves y. The other cells need the y from
    // before.
    y += typesetter.write(item.ProductName, y, ...columns.name);
    for (const choice of item.AttributeInfo ? htmlToLines(item.AttributeInfo) : []) {
      y += typesetter.write(choice, y, ...columns.name, { size: 8, colour: greyText });
    }
    y += 6;
    drawLine();
  }
  return y;
}

/** The rows below the products, from the sub-total to the payment. Rows without an amount are not printed. */
function sumRows(details: FoodDeliveryOrderDetail, label: InvoiceContext['label']): SumRow[] {
  const coupon = `${label('ShoppingCart.Coupon')} ${details.CouponCodeName}`;
  // Null and empty amounts pass through unchanged, so that they are still left out and don't turn
  // into a lone minus sign.
  const asDeduction = (amount: string | null) => amount && withMinus(amount);
  // The coupon has two possible rows, before and after the total. Delivery charges, used cashback,
  // wallet and the remaining amount are tested by their number, so a zero drops the row whatever
  // its formatted text says.
  return [
    [label('Order.SubTotal'), details.OrderSubtotal],
    [coupon, asDeduction(details.OrderSubTotalDiscount)],
    [label('admin.orders.fields.tax'), details.Tax],
    [label('Admin.Orders.Fields.PackagingChargesInclTax'), details.PackagingCharges],
    [label('Admin.Orders.Fields.SecurityDepositInclTax'), details.SecurityDeposit],
    [
      label('Checkout.deliverycharges.label.deliverycharges'),
      details.OrderInfo?.DeliveryCharges ? details.OrderInfo.DeliveryChargesString : null,
    ],
    [label('Order.OrderTotal'), details.OrderGrandTotal, true],
    [coupon, asDeduction(details.OrderTotalDiscount)],
    [label('Reward Points'), asDeduction(details.RewardPointsAmount ?? null)],
    [
      label('checkout.cashback.used'),
      details.CashbackUsedAmount ? asDeduction(details.CashbackUsedAmountString) : null,
    ],
    [label('paid.via.EWallet'), details.EWalletAmount ? withMinus(details.EWalletAmountString) : null],
    [details.PaymentMethod, details.AmountToPay ? details.AmountToPayString : null],
  ];
}

function writeSums({ document, typesetter }: InvoiceContext, startY: number, sums: SumRow[]): void {
  const shownSums = sums.filter(([, amount]) => amount);
  let y = startY;
  // Keeps the sums together on one page, estimating 18 points a row. Six rows need 108, so they
  // stay on this page if they start at 692 or higher up, and move to a new one from 693.
  if (y + shownSums.length * 18 > lowestRowY + 40) {
    document.addPage();
    y = marginPt;
  }
  y += 14;
  for (const [name, amount, isTotal] of shownSums) {
    const style = isTotal ? { size: 12, weight: 700 } : {};
    typesetter.write(name, y, 310, 450, style);
    typesetter.write(amount!, y, 440, rightEdge, { ...style, isAtEnd: true });
    y += isTotal ? 22 : 18;
  }
}
