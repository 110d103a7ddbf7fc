import { ApplicationRef, Service, inject } from '@angular/core';
import { DeliveryPlace } from '../../../services/place/delivery-place.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { nextPaint } from '../../../utility/pages/next-paint.ts';
import { RenderingErrors } from '../../../utility/rendering-errors.ts';

/** So much of a row or list is seen at most before the news are there. */
export const atFirstSight = innerWidth < 820 ? { tiles: 6, vendors: 2 } : { tiles: 12, vendors: 4 };

interface Visit {
  of: string;
  parts: Record<string, unknown>;
}

/** One part of the home page, as the server sent it last. */
export interface LastPart<Part> {
  /** Undefined when there is none, or none that can be shown any more. */
  recall<Shown>(show: (part: Part) => Shown): Shown | undefined;
  keep(part: Part): void;
}

/**
 * What the home page showed last. It opens with that, and does not have to wait for the news. Meanwhile nothing is stored:
 * what breaks the page breaks it once, and the next start begins without.
 */
@Service()
export class LastVisit {
  private readonly application = inject(ApplicationRef);
  private readonly common = inject(CommonUtility);
  private readonly errors = inject(RenderingErrors);
  private readonly place = inject(DeliveryPlace);
  private readonly values = inject(AppVariables);
  private last?: Visit;
  private isStoring = false;

  part<Part>(name: string): LastPart<Part> {
    return {
      recall: (show) => {
        const part = this.thisVisit().parts[name] as Part | undefined;
        try {
          return part && show(part);
        } catch {
          return undefined;
        }
      },
      keep: (part) => {
        this.thisVisit().parts[name] = part;
        void this.store();
      },
    };
  }

  /** Once for all that has just come, and only when it has been shown. */
  private async store(): Promise<void> {
    if (this.isStoring) return;
    this.isStoring = true;
    await this.application.whenStable(); // the first vendors are there
    await nextPaint();
    this.isStoring = false;
    if (!this.errors.hasAny) this.common.keepPlain('lastHomePage', JSON.stringify(this.thisVisit()));
  }

  /** Another customer, place, shop type or language has another page. */
  private thisVisit(): Visit {
    const { place, values } = this;
    const { Id, Latitude, Longitude } = place.address() ?? place.location() ?? {};
    const of = [
      ...[Id, Latitude, Longitude],
      values.customerId,
      values.selectedCountryId,
      values.selectedLanguageId,
      values.shopType.Id,
    ].join();
    if (!this.last) {
      this.last = readable(this.common.storedPlain('lastHomePage'));
      this.common.forget('lastHomePage');
      void this.store();
    }
    if (this.last?.of !== of) this.last = { of, parts: {} };
    return this.last;
  }
}

function readable(text: string | null): Visit | undefined {
  try {
    const visit = JSON.parse(text ?? '') as Partial<Visit> | null;
    return visit?.of && visit.parts ? (visit as Visit) : undefined;
  } catch {
    return undefined;
  }
}
