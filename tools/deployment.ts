// Writes the part of the web server's configuration that depends on the application and its settings, for nginx, and
// names the settings that still belong to the demo.
import { writeFileSync } from 'node:fs';
import { contentSecurityPolicy } from '../server/hosted/content-policy.ts';
import { company } from '../src/environments/company.ts';
import { environment } from '../src/environments/environment.ts';

const { apiEnvironment, canSimulatePhone, chatProject, cipher, geocoder, map, sites, webPush } = environment;

const file = 'dist/korvalo/nginx.conf';
/**
 * Nginx takes over add_header lines from an outer level only where a block has none of its own.
 * Every location below sets some, so both locations that serve pages need the full set. The policy
 * stands in double quotes and therefore must not contain any.
 */
const pageHeaders = `add_header Cache-Control no-cache;
  add_header Content-Security-Policy "${contentSecurityPolicy}";
  add_header X-Content-Type-Options nosniff;`;

// In nginx an exact location wins, then a ^~ prefix, then the first pattern that fits. So the
// pattern for hashed names must precede the one for other file endings: /main-ABCD1234.js fits
// both, and only the first lets browsers keep it for a year. Backslashes are doubled because this
// is a template string.
writeFileSync(
  file,
  `# Written by "npm run build". Include it at the end of the "server" block of the site.

# Videos are uploaded with their thumbnail in a header.
large_client_header_buffers 4 80k;
client_max_body_size 30m;

gzip on;
gzip_vary on;
gzip_types text/css text/javascript application/javascript application/json image/svg+xml;

# Paths without a file ending are pages of the application, except for the configuration document, if it is a file on
# this site. Phones ask for it from another origin.
location / {
  ${pageHeaders}
  add_header Access-Control-Allow-Origin *;
  try_files $uri /index.html =404;
}
location = /index.html {
  ${pageHeaders}
}

# The names of these files change with their content.
location ~ "^/[^/]+[.-][A-Za-z0-9_-]{8}\\.(js|css)$" {
  add_header Cache-Control "public, max-age=31536000, immutable";
}
# A file that is missing must not be answered with a page.
location ~ \\.\\w+$ {
  add_header Cache-Control no-cache;
  try_files $uri =404;
}
location ^~ /assets/ {
  add_header Cache-Control "public, max-age=86400";
}

location = /manifest.webmanifest {
  default_type application/manifest+json;
  add_header Cache-Control no-cache;
}
location ^~ /media/ {
  add_header Cache-Control "public, max-age=31536000, immutable";
}
`,
);
console.log(`\nThe site is in dist/korvalo/browser, its configuration for nginx is ${file}.`);

/**
 * An entry is true while its setting still has a demo value. For the company one remaining detail
 * is enough, and for the sites one address such as /c1/.
 */
const demoSettings = {
  'company.ts': /korvalo\.example|Korvalo Market|OND 4600|Talvenna|555 ?1000|Varga/.test(JSON.stringify(company)),
  sites: Object.values(sites[apiEnvironment]).some((url) => /^\/c\d\/$/.test(url)),
  cipher: cipher.key.includes('market+table') || cipher.vector.includes('awning'),
  chatProject: !chatProject.apiKey,
  'webPush.client': webPush.client === '/push/client.js',
  'webPush.application': webPush.application.startsWith('00000000-'),
  geocoder: geocoder.startsWith('/maps/'),
  'map.tiles': map.tiles.startsWith('/tiles'),
  'map.search': map.search.startsWith('/places'),
  'map.routes': map.routes.startsWith('/route'),
  canSimulatePhone,
};
/**
 * Object.keys returns plain strings, hence the assertion. The names are only printed, so leftover
 * demo values don't make the script fail.
 */
const names = Object.keys(demoSettings).filter((name) => demoSettings[name as keyof typeof demoSettings]);
if (names.length) console.log(`These settings still belong to the demo: ${names.join(', ')}.`);
