/*
 * Runs several text pipes against one small set of labels and compares what they write. Each row
 * holds a pipe, the given value, an optional label key and the expected text.
 */
import type { PipeTransform, Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';
import { FreePipe } from './free.pipe.ts';
import { KilometresPipe } from './kilometres.pipe.ts';
import { NumberedPipe } from './numbered.pipe.ts';
import { TitleCasePipe } from './title-case.pipe.ts';

/**
 * "Order # " ends with its own hash, to show that the number still gets only one.
 */
const texts = {
  order: 'Order',
  'order#': 'Order # ',
  الطلب: 'الطلب',
  'fooddelivery.KM': 'km',
  'admin.livetracking.free': 'Free',
};

/** Servers send these values in different forms. Customers always see the same form. */
it.each<[Type<PipeTransform>, unknown, string | undefined, string]>([
  [TitleCasePipe, 'power bank, 20,000 mAh, 8 cm', undefined, 'Power Bank, 20,000 mAh, 8 cm'],
  [NumberedPipe, 40063, 'order', 'Order #40063'],
  [NumberedPipe, '# 40063', 'order#', 'Order #40063'],
  [NumberedPipe, 'K-7', undefined, '#K-7'],
  [NumberedPipe, undefined, 'order#', 'Order'],
  [NumberedPipe, 40063, 'الطلب', 'الطلب \u2068#40063\u2069'],
  [KilometresPipe, 3.4512, undefined, '3.5 km'],
  [KilometresPipe, '2', undefined, '2 km'],
  [KilometresPipe, '800 m', undefined, '800 m'],
  [KilometresPipe, null, undefined, ''],
  [FreePipe, '$ 0.00', undefined, 'Free'],
  [FreePipe, '0,00 €', undefined, 'Free'],
  [FreePipe, '$ 10.00', undefined, '$ 10.00'],
  [FreePipe, 'As agreed', undefined, 'As agreed'],
  [FreePipe, null, undefined, ''],
])('%O writes %j with the label %j as "%s"', (pipe, given, key, written) => {
  // The pipes call `inject`, so the test bed has to create them as providers.
  TestBed.configureTestingModule({ providers: [pipe] });
  // The labels must be in place before `transform` looks them up.
  TestBed.inject(AppLanguageValues).labelNames = Object.entries(texts).map(([name, value]) => ({ key: name, value }));
  // For example, 3.4512 is multiplied to 34.512, rounded to 35 and written as "3.5 km".
  expect(TestBed.inject(pipe).transform(given, key)).toBe(written);
});
