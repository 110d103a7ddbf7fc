/**
 * Replaces names for screen readers that Ionic has only in English. `translate` returns the new name, or undefined to
 * keep a name. Names that Ionic writes later are replaced, too.
 */
export function translateNames(root: Node & ParentNode, translate: (name: string) => string | undefined): void {
  const update = () => {
    for (const element of root.querySelectorAll('[aria-label], ion-button')) {
      // An Ionic button moves its name to the plain button inside.
      const named = element.shadowRoot?.querySelector('[aria-label]') ?? element;
      const name = translate(named.ariaLabel ?? '');
      if (name && name !== named.ariaLabel) named.ariaLabel = name;
    }
  };
  update();
  // The class changes when an Ionic button has rendered.
  const changes = { attributeFilter: ['aria-label', 'class'], childList: true, subtree: true };
  new MutationObserver(update).observe(root, changes);
}
