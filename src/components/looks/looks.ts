import { ControlsLook } from './controls.look.ts';
import { DaysLook } from './days.look.ts';
import { FormsLook } from './forms.look.ts';
import { FrontLook } from './front.look.ts';
import { GoodsLook } from './goods.look.ts';
import { ListsLook } from './lists.look.ts';
import { MoneyLook } from './money.look.ts';
import { OrdersLook } from './orders.look.ts';
import { ReadingLook } from './reading.look.ts';
import { ServicesLook } from './services.look.ts';
import { TalkLook } from './talk.look.ts';

/**
 * Elements without content that load styles: a template that begins with `<look-lists />` loads `src/styles/lists.css`
 * before it is shown.
 */
export const LOOKS = [
  ControlsLook,
  DaysLook,
  FormsLook,
  FrontLook,
  GoodsLook,
  ListsLook,
  MoneyLook,
  OrdersLook,
  ReadingLook,
  ServicesLook,
  TalkLook,
] as const;
