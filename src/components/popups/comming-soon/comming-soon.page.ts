/*
 * Registers its icons once, when the file is loaded, and calls the shared direction helper for
 * each new instance of the page.
 */
import { Component, inject } from '@angular/core';
import { addIcons } from 'ionicons';
import { arrowBack, closeOutline } from 'ionicons/icons';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { IONIC } from '../../kit.ts';
import { SHARED } from '../../shared.ts';

addIcons({ arrowBack, closeOutline });

/** Tells the customer that a shop type is not offered yet. */
@Component({
  selector: 'app-comming-soon',
  templateUrl: './comming-soon.page.html',
  imports: [IONIC, SHARED],
})
export class CommingSoonPage {
  protected readonly close = pageCloser();

  constructor() {
    // This runs in the constructor because `inject` throws when it is called later, such as in a
    // click handler.
    inject(CommonUtility).getDirectionToChangeClass();
  }
}
