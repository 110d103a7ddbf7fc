// Angular's worker takes over open pages at once and keeps their requests waiting until it has fetched everything. On a
// first visit that is long, so that page stays its own; the worker serves from the next one on.
self.clients.claim = () => Promise.resolve();
importScripts('./ngsw-worker.js');
