/*
 * Slides a modal in from the right and out again. Both directions share one definition, so a
 * change to the way in also changes the way out.
 */
import { createAnimation, type Animation, type AnimationBuilder } from '@ionic/core/components';

/** Animates a modal that opens: the page behind it darkens while `move` animates the modal itself. */
export function animateModal(modal: HTMLElement, easing: string, move: (wrapper: Animation) => Animation): Animation {
  // A modal without a shadow root is searched itself.
  const root = modal.shadowRoot ?? modal;
  const backdrop = createAnimation()
    .addElement(root.querySelector('ion-backdrop')!)
    .fromTo('opacity', '0.01', 'var(--backdrop-opacity)');
  const wrapper = move(createAnimation().addElement(root.querySelector('.modal-wrapper')!));
  // The backdrop and the wrapper set no duration or easing of their own, so they take these from
  // the parent and stay in step.
  return createAnimation().addElement(modal).easing(easing).duration(500).addAnimation([backdrop, wrapper]);
}

export const slideIn: AnimationBuilder = (modal: HTMLElement) =>
  animateModal(modal, 'cubic-bezier(.1, .7, .1, 1)', (wrapper) =>
    wrapper.beforeStyles({ opacity: 1 }).fromTo('transform', 'translateX(100%)', 'translateX(0)'),
  );

export const slideOut: AnimationBuilder = (modal: HTMLElement) => slideIn(modal).direction('reverse');
