import { createAnimation, type AnimationBuilder } from '@ionic/core/components';

/** The list of categories grows out of the middle of the screen. */
export const grow: AnimationBuilder = (modal: HTMLElement) => {
  const parts = modal.shadowRoot ?? modal;
  const backdrop = createAnimation()
    .addElement(parts.querySelector('ion-backdrop')!)
    .fromTo('opacity', '0.01', 'var(--backdrop-opacity)');
  const wrapper = createAnimation()
    .addElement(parts.querySelector('.modal-wrapper')!)
    .keyframes([
      { offset: 0, opacity: '0', transform: 'scale(0)' },
      { offset: 1, opacity: '0.99', transform: 'scale(1)' },
    ]);
  return createAnimation().addElement(modal).easing('ease-out').duration(500).addAnimation([backdrop, wrapper]);
};

export const shrink: AnimationBuilder = (modal: HTMLElement) => grow(modal).direction('reverse');
