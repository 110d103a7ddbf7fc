import type { AnimationBuilder } from '@ionic/core/components';
import { animateModal } from '../../../utility/pages/modal-animation.ts';

export const grow: AnimationBuilder = (modal: HTMLElement) =>
  animateModal(modal, 'ease-out', (wrapper) =>
    wrapper.keyframes([
      { offset: 0, opacity: '0', transform: 'scale(0)' },
      { offset: 1, opacity: '0.99', transform: 'scale(1)' },
    ]),
  );

export const shrink: AnimationBuilder = (modal: HTMLElement) => grow(modal).direction('reverse');
