// What the test browser lacks.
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

// All files share one browser: what one test keeps is not there for the next.
afterEach(() => localStorage.clear());
