import PDFDocument from 'pdfkit';
import { buffer } from 'node:stream/consumers';
import { less } from '../../../src/common/money.ts';
import { company } from '../../../src/environments/company.ts';
import type { FoodDeliveryOrderDetail } from '../../../src/records/orders.ts';
import { labelText } from '../../data/labels.ts';
import { Typesetter } from '../../hosted/typesetter.ts';
import { languages, htmlToLines, type LanguageId } from '../../texts.ts';
import type { Customer } from '../account/customers.ts';
import type { OrderEntry } from './order-book.ts';

const accent = '#0b7a49';
const quiet = '#5e5a52';
const line = '#e5e2dc';
const edge = 48;
const right = 595 - edge;
const foot = 760;
const columns = { name: [edge, 310], quantity: [310, 350], price: [350, 450], sum: [450, right] } as const;

interface Sheet {
  document: InstanceType<typeof PDFDocument>;
  page: Typesetter;
  label: (key: string) => string;
}

type Sum = [name: string, amount: string | null, isTotal?: boolean];

/** An order's invoice as PDF, in the customer's language. */
export function invoice({ order, view }: OrderEntry, customer: Customer, language: LanguageId): Promise<Buffer> {
  const label = (key: string) => labelText(key, language);
  const details = view(language).details();
  const title = `${label('account.customerorders.invoicetitle')} ${details.CustomOrderNumber}`;
  const document = new PDFDocument({ size: 'A4', margin: 0, info: { Title: title, Author: company.legalName } });
  const sheet = { document, page: new Typesetter(document, languages[language - 1].Rtl), label };

  writeHead(sheet, title, new Date(order.placedAt));
  const itemsFrom = writeParties(sheet, 112, customer, details);
  const sumsFrom = writeItems(sheet, itemsFrom, details.Items);
  writeSums(sheet, sumsFrom, sumsOf(details, label));
  document.end();
  return buffer(document);
}

function writeHead({ document, page }: Sheet, title: string, placed: Date): void {
  document.rect(0, 0, 595, 14).fill(accent);
  for (let x = 12; x < 595; x += 24) document.circle(x, 14, 12).fill(accent);
  page.write(company.legalName, 52, edge, 300, { size: 13, weight: 700 });
  page.write(title, 52, 300, right, { size: 13, weight: 700, isAtEnd: true });
  page.write(`${company.registeredAddress} · ${company.hotline.written}`, 72, edge, 360, { size: 9, colour: quiet });
  page.write(placed.toLocaleDateString('sv'), 72, 360, right, { size: 9, colour: quiet, isAtEnd: true });
}

/** Who has bought, and who has sold. Gives the height at which the next part begins, as the others do. */
function writeParties({ page }: Sheet, y: number, customer: Customer, details: FoodDeliveryOrderDetail): number {
  const { Address1, City, ZipPostalCode } = details.BillingAddress!;
  const receiver = [Address1, [ZipPostalCode, City].filter(Boolean).join(' ')];
  const place = (name: string, lines: (string | null)[], from: number, to: number) => {
    let height = page.write(name, y, from, to, { weight: 600 });
    for (const text of lines) if (text) height += page.write(text, y + height, from, to, { size: 9, colour: quiet });
    return height;
  };
  const heights = [
    place(`${customer.firstName} ${customer.lastName}`, receiver, edge, 290),
    place(details.VendorName, [details.PartnerAddress], 310, right),
  ];
  return y + Math.max(...heights) + 28;
}

function writeItems({ document, label, page }: Sheet, from: number, items: FoodDeliveryOrderDetail['Items']): number {
  let y = from;
  const rule = (colour = line) => document.moveTo(edge, y).lineTo(right, y).lineWidth(0.8).strokeColor(colour).stroke();
  const head = { size: 9, colour: quiet };
  page.write(label('Order.Product(s)'), y, ...columns.name, head);
  page.write('×', y, ...columns.quantity, { ...head, isAtEnd: true });
  page.write(label('Order.label.unitprice'), y, ...columns.price, { ...head, isAtEnd: true });
  page.write(label('Order.SubTotal'), y, ...columns.sum, { ...head, isAtEnd: true });
  y += 18;
  rule('#1c1b18');
  for (const item of items) {
    if (y > foot) {
      document.addPage();
      y = edge;
    }
    y += 9;
    page.write(String(item.Quantity), y, ...columns.quantity, { isAtEnd: true });
    page.write(item.UnitPrice, y, ...columns.price, { isAtEnd: true });
    page.write(item.SubTotal, y, ...columns.sum, { isAtEnd: true });
    y += page.write(item.ProductName, y, ...columns.name);
    for (const choice of item.AttributeInfo ? htmlToLines(item.AttributeInfo) : []) {
      y += page.write(choice, y, ...columns.name, { size: 8, colour: quiet });
    }
    y += 6;
    rule();
  }
  return y;
}

/** From the sub-total to how the rest was paid; what does not apply has no amount. */
function sumsOf(details: FoodDeliveryOrderDetail, label: Sheet['label']): Sum[] {
  const coupon = `${label('ShoppingCart.Coupon')} ${details.CouponCodeName}`;
  const minus = (amount: string | null) => amount && less(amount);
  return [
    [label('Order.SubTotal'), details.OrderSubtotal],
    [coupon, minus(details.OrderSubTotalDiscount)],
    [label('admin.orders.fields.tax'), details.Tax],
    [label('Admin.Orders.Fields.PackagingChargesInclTax'), details.PackagingCharges],
    [label('Admin.Orders.Fields.SecurityDepositInclTax'), details.SecurityDeposit],
    [
      label('Checkout.deliverycharges.label.deliverycharges'),
      details.OrderInfo?.DeliveryCharges ? details.OrderInfo.DeliveryChargesString : null,
    ],
    [label('Order.OrderTotal'), details.OrderGrandTotal, true],
    [coupon, minus(details.OrderTotalDiscount)],
    [label('Reward Points'), minus(details.RewardPointsAmount ?? null)],
    [label('checkout.cashback.used'), details.CashbackUsedAmount ? minus(details.CashbackUsedAmountString) : null],
    [label('paid.via.EWallet'), details.EWalletAmount ? less(details.EWalletAmountString) : null],
    [details.PaymentMethod, details.AmountToPay ? details.AmountToPayString : null],
  ];
}

function writeSums({ document, page }: Sheet, from: number, sums: Sum[]): void {
  const shown = sums.filter(([, amount]) => amount);
  let y = from;
  if (y + shown.length * 18 > foot + 40) {
    document.addPage();
    y = edge;
  }
  y += 14;
  for (const [name, amount, isTotal] of shown) {
    const style = isTotal ? { size: 12, weight: 700 } : {};
    page.write(name, y, 310, 450, style);
    page.write(amount!, y, 440, right, { ...style, isAtEnd: true });
    y += isTotal ? 22 : 18;
  }
}
