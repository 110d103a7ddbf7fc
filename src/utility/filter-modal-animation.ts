/*
 * Moves the wrapper in from the right while the backdrop fades in; closing plays the same
 * animation backwards, so a change to `slideIn` alters both.
 */
import { createAnimation, type AnimationBuilder } from '@ionic/core/components';

/** A filter modal slides in from the right edge. */
export const slideIn: AnimationBuilder = (modal: HTMLElement) => {
  const parts = modal.shadowRoot ?? modal;
  const backdrop = createAnimation()
    .addElement(parts.querySelector('ion-backdrop')!)
    .fromTo('opacity', '0.01', 'var(--backdrop-opacity)');
  const wrapper = createAnimation()
    .addElement(parts.querySelector('.modal-wrapper')!)
    .beforeStyles({ opacity: 1 })
    .fromTo('transform', 'translateX(100%)', 'translateX(0)');
  // The two parts set no duration or easing themselves, so they take both from this parent.
  return createAnimation()
    .addElement(modal)
    .easing('cubic-bezier(.1, .7, .1, 1)')
    .duration(500)
    .addAnimation([backdrop, wrapper]);
};

export const slideOut: AnimationBuilder = (modal: HTMLElement) => slideIn(modal).direction('reverse');
