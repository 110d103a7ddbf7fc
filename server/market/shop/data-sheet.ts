/*
 * Draws a product's name, short text and facts on an A4 PDF and returns its bytes. `y` runs down
 * the page: each `write` reports how far it moved, and the next part starts below that.
 */
import PDFDocument from 'pdfkit';
import { buffer } from 'node:stream/consumers';
import { company } from '../../../src/environments/company.ts';
import { makers, type Product } from '../../data/shop.ts';
import { Typesetter } from '../../hosted/typesetter.ts';

const a4WidthPt = 595;
const marginPt = 48;
const rightEdge = a4WidthPt - marginPt;

export function makeDataSheet({ facts, maker, name, short, sku }: Product): Promise<Buffer> {
  const document = new PDFDocument({ size: 'A4', margin: 0, info: { Title: name, Author: company.legalName } });
  const typesetter = new Typesetter(document, false);
  const { name: makerName } = makers.find(({ id }) => id === maker)!;
  let y = 52;
  y += typesetter.write(name, y, marginPt, rightEdge, { size: 18, weight: 700 }) + 6;
  y += typesetter.write(short, y, marginPt, rightEdge, { colour: '#5e5a52' }) + 22;
  for (const [title, value] of Object.entries({ Manufacturer: makerName, 'Item number': sku, ...facts })) {
    document.moveTo(marginPt, y).lineTo(rightEdge, y).lineWidth(0.8).strokeColor('#e5e2dc').stroke();
    y += 9;
    // The title's height isn't added to `y`, because the value stands beside it on the same row,
    // from 230 on.
    typesetter.write(title, y, marginPt, 220, { weight: 600 });
    y += typesetter.write(value, y, 230, rightEdge) + 6;
  }
  // Without `end()` the stream would never finish, and the promise from `buffer` would stay
  // pending.
  document.end();
  return buffer(document);
}
