/**
 * Keeps the texts right while a browser translates the page. Chrome's translator puts a `<font>` in the place of each
 * text. Angular still changes and removes the original texts, which are no longer on the page, so this function makes
 * the same changes on the page: a changed text returns, and is translated again; a removed one takes its translation
 * with it.
 */
export function updateTranslatedTexts(): void {
  const translations = new WeakMap<Node, ChildNode>();
  const observer = new MutationObserver((changes) => {
    for (const { addedNodes, previousSibling, removedNodes, target, type } of changes) {
      if (type === 'characterData') {
        if (!target.isConnected) translations.get(target)?.replaceWith(target);
        continue;
      }
      const [text] = removedNodes;
      const translation = (addedNodes[0] ?? previousSibling) as ChildNode | null;
      if (!(text instanceof Text) || text.isConnected || translation?.nodeName !== 'FONT') continue;
      translations.set(text, translation);
      observer.observe(text, { characterData: true });
      text.remove = () => {
        translation.remove();
        Text.prototype.remove.call(text);
      };
    }
  });
  observer.observe(document.body, { childList: true, subtree: true });
}
