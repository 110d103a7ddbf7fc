// Replaces functions of a browser that are missing where the unit tests run.
class Observer {
  observe(): void {}
  unobserve(): void {}
  disconnect(): void {}
}
Object.assign(globalThis, {
  IntersectionObserver: Observer,
  ResizeObserver: Observer,
  matchMedia: () => ({ matches: false }),
});
Element.prototype.scrollIntoView = () => undefined;

// All test files share one storage, so it is emptied after each test.
afterEach(() => localStorage.clear());
