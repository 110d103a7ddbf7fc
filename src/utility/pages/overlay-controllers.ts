/*
 * Gathers the controllers in one module, so that the dynamic import in `Overlays` loads them
 * together.
 */
import { addIcons } from 'ionicons';
import { checkmarkCircle, close, informationCircle, warning } from 'ionicons/icons';

export { ActionSheetController } from '@ionic/angular/action-sheet-controller';
export { AlertController } from '@ionic/angular/alert-controller';
export { Loaders } from '../messages/loaders.ts';
export { ModalController } from '@ionic/angular/modal-controller';
export { PopoverController } from '@ionic/angular/popover-controller';
export { Toasts } from '../messages/toasts.ts';

// Runs once, while the module loads, so the icons are registered before `Overlays` hands out a
// controller.
addIcons({ checkmarkCircle, close, informationCircle, warning });
