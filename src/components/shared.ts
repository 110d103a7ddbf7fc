import { FORM_DIRECTIVES } from './form/forms.ts';
import { LOOKS } from './looks/looks.ts';
import { WithCountPipe } from './pipes/with-count.pipe.ts';
import { DatetimePipe } from './pipes/datetime.pipe.ts';
import { DayPipe } from './pipes/day.pipe.ts';
import { FreePipe } from './pipes/free.pipe.ts';
import { KilometresPipe } from './pipes/kilometres.pipe.ts';
import { LabelnamePipe } from './pipes/labelname.pipe.ts';
import { MoneyPipe } from './pipes/money.pipe.ts';
import { NumberPipe } from './pipes/number.pipe.ts';
import { NumberedPipe } from './pipes/numbered.pipe.ts';
import { SafeHtmlPipe } from './pipes/safe-html.pipe.ts';
import { TitleCasePipe } from './pipes/title-case.pipe.ts';
import { TruncatePipe } from './pipes/truncate.pipe.ts';
import { WeekdayPipe } from './pipes/weekday.pipe.ts';
import { WithoutMarkupPipe } from './pipes/without-markup.pipe.ts';
import { CalendarDirective } from './popups/day-picker/calendar.directive.ts';
import { AppHeaderComponent } from './widgets/app-header/app-header.component.ts';
import { ButtonSpinnerComponent } from './widgets/button-spinner/button-spinner.component.ts';
import { CustomLoaderComponent } from './widgets/custom-loader/custom-loader.component.ts';
import { CustomerAddressComponent } from './widgets/customer-address/customer-address.component.ts';
import { ExpandableComponent } from './widgets/expandable/expandable.component.ts';
import { FailedComponent } from './widgets/failed/failed.component.ts';
import { FooterComponent } from './widgets/footer/footer.component.ts';
import { IconComponent } from './widgets/icon/icon.component.ts';
import { ListEndComponent } from './widgets/list-end/list-end.component.ts';
import { NoRecordFoundComponent } from './widgets/no-record-found/no-record-found.component.ts';
import { RadioKeysDirective } from './widgets/radio-keys.directive.ts';
import { RecordCountComponent } from './widgets/record-count/record-count.component.ts';
import { ResultCountComponent } from './widgets/result-count/result-count.component.ts';
import { ScoreComponent } from './widgets/score/score.component.ts';

/** The application's own components, directives and pipes that many templates use. */
export const SHARED = [
  AppHeaderComponent,
  ButtonSpinnerComponent,
  CalendarDirective,
  CustomLoaderComponent,
  CustomerAddressComponent,
  ExpandableComponent,
  FailedComponent,
  FooterComponent,
  IconComponent,
  ListEndComponent,
  NoRecordFoundComponent,
  RadioKeysDirective,
  RecordCountComponent,
  ResultCountComponent,
  ScoreComponent,
  WithCountPipe,
  DayPipe,
  FreePipe,
  KilometresPipe,
  LabelnamePipe,
  MoneyPipe,
  NumberPipe,
  NumberedPipe,
  DatetimePipe,
  SafeHtmlPipe,
  TitleCasePipe,
  TruncatePipe,
  WeekdayPipe,
  WithoutMarkupPipe,
  FORM_DIRECTIVES,
  LOOKS,
] as const;
