/**
 * Replaces names for screen readers that Ionic has only in English. `translate` returns the new name, or undefined to
 * keep a name. Names that Ionic writes later are replaced, too.
 */
export function translateNames(root: Node & ParentNode, translate: (name: string) => string | undefined): void {
  const update = () => {
    for (const element of root.querySelectorAll('[aria-label]')) {
      const name = translate(element.ariaLabel!);
      if (name && name !== element.ariaLabel) element.ariaLabel = name;
    }
  };
  update();
  new MutationObserver(update).observe(root, { attributeFilter: ['aria-label'], childList: true, subtree: true });
}
