import { environment } from '../../src/environments/environment.ts';

const { bookingTerms, chatProject, cloudSimulationPath, configurationProject, fileHosts, geocoder, map, webPush } =
  environment;

/** The scheme and host of each URL. Relative URLs are left out: they are on the site itself, which is always allowed. */
const hostsOf = (...urls: string[]) => urls.flatMap((url) => /^https?:\/\/[^/]+/.exec(url.replace('{s}', '*')) ?? []);

const operatorHosts = hostsOf(...Object.values(environment.sites).flatMap((sites) => Object.values(sites)));
const cloudHosts = configurationProject.apiKey || chatProject.apiKey ? ['https://*.googleapis.com'] : [];
const googleMapHosts = map.google.key ? ['https://*.googleapis.com', 'https://*.gstatic.com'] : [];
/** The script of the push service loads more from other hosts of the same domain. */
const pushHosts = hostsOf(webPush.client).flatMap((host) => {
  const domain = host.split(/[/.]/).slice(-2).join('.');
  return [`https://${domain}`, `https://*.${domain}`];
});
const scriptHosts = [...pushHosts, ...googleMapHosts];

const directive = (name: string, ...sources: string[]) => [name, ...new Set(sources)].join(' ');

/**
 * What the application's pages may load, and who may show them in a frame. The hosts come from the settings. Inline
 * styles are allowed because Angular and Ionic add them.
 */
export const contentSecurityPolicy = [
  directive('default-src', "'self'"),
  directive(
    'connect-src',
    ...["'self'", 'blob:', 'data:', ...operatorHosts, ...fileHosts, ...cloudHosts, ...scriptHosts],
    ...hostsOf(cloudSimulationPath, geocoder, map.search, map.routes),
  ),
  directive('script-src', "'self'", ...scriptHosts),
  directive(
    'img-src',
    ...["'self'", 'blob:', 'data:', ...operatorHosts, ...fileHosts, ...scriptHosts, ...hostsOf(map.tiles)],
  ),
  directive('media-src', "'self'", 'blob:', ...operatorHosts, ...fileHosts),
  directive('style-src', "'self'", "'unsafe-inline'", ...scriptHosts),
  directive('font-src', "'self'", ...googleMapHosts),
  directive('frame-src', "'self'", ...operatorHosts, ...hostsOf(bookingTerms)),
  directive('object-src', "'none'"),
  directive('base-uri', "'self'"),
  directive('form-action', "'self'"),
  directive('frame-ancestors', "'self'"),
].join('; ');
