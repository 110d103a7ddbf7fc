import { ApplicationRef, Service, inject } from '@angular/core';
import { DeliveryPlace } from '../../../services/place/delivery-place.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { nextPaint } from '../../../utility/pages/next-paint.ts';
import { RenderingErrors } from '../../../utility/rendering-errors.ts';

/** How many tiles of a row and how many vendors are visible at first. Only these are restored from the cache. */
export const visibleAtStart = innerWidth < 820 ? { tiles: 6, vendors: 2 } : { tiles: 12, vendors: 4 };

interface Visit {
  /** Identifies the customer, country, place, shop type and language for which the sections were loaded. */
  key: string;
  sections: Record<string, unknown>;
}

export interface CachedSection<Content> {
  /** Returns the stored content, converted by `convert`; undefined if nothing is stored or `convert` fails. */
  restore<Result>(convert: (content: Content) => Result): Result | undefined;
  save(content: Content): void;
}

/**
 * Stores the content of the home page, so that the next visit can show it until the new content is loaded. Reading the
 * stored content also deletes it. Content is stored again only after the page was drawn without errors, so faulty
 * content can break the page only once.
 */
@Service()
export class HomePageCache {
  private readonly application = inject(ApplicationRef);
  private readonly common = inject(CommonUtility);
  private readonly errors = inject(RenderingErrors);
  private readonly place = inject(DeliveryPlace);
  private readonly values = inject(AppVariables);
  private visit?: Visit;
  private isStoring = false;

  section<Content>(name: string): CachedSection<Content> {
    return {
      restore: (convert) => {
        const content = this.currentVisit().sections[name] as Content | undefined;
        try {
          return content && convert(content);
        } catch {
          return undefined;
        }
      },
      save: (content) => {
        this.currentVisit().sections[name] = content;
        void this.store();
      },
    };
  }

  /** Stores all sections together, after they have been shown. */
  private async store(): Promise<void> {
    if (this.isStoring) return;
    this.isStoring = true;
    await this.application.whenStable(); // the home page has a pending task until the first vendors are loaded
    await nextPaint();
    this.isStoring = false;
    if (!this.errors.hasErrors) this.common.keepUnencrypted('lastHomePage', JSON.stringify(this.currentVisit()));
  }

  /**
   * Returns the record that collects the sections. At first it contains the sections of the last visit. It is empty if
   * the customer, country, place, shop type or language has changed since then.
   */
  private currentVisit(): Visit {
    const { place, values } = this;
    const { Id, Latitude, Longitude } = place.current() ?? {};
    const visitKey = [
      ...[Id, Latitude, Longitude],
      values.customerId,
      values.selectedCountryId,
      values.selectedLanguageId,
      values.shopType.Id,
    ].join();
    if (!this.visit) {
      this.visit = parseVisit(this.common.storedUnencrypted('lastHomePage'));
      this.common.forget('lastHomePage');
      void this.store();
    }
    if (this.visit?.key !== visitKey) this.visit = { key: visitKey, sections: {} };
    return this.visit;
  }
}

function parseVisit(text: string | null): Visit | undefined {
  try {
    const visit = JSON.parse(text ?? '') as Partial<Visit> | null;
    return visit?.key && visit.sections ? (visit as Visit) : undefined;
  } catch {
    return undefined;
  }
}
