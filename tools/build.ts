// Builds the application, and completes what Angular has written: pictures are compressed, the settings are applied to
// the files outside the application's code, and the main script is marked, so that browsers compile it while it is still
// loading.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { copyFileSync, mkdirSync, readFileSync, readdirSync, writeFileSync } from 'node:fs';
import { ApiEnvironment } from '../src/common/enums.ts';
import { environment } from '../src/environments/environment.ts';
import { shrinkPictures } from './pictures.ts';

const { status } = spawnSync('ng build', { shell: true, stdio: 'inherit' });
if (status !== 0) process.exit(1);

const folder = 'dist/korvalo/browser/';
const read = (file: string) => readFileSync(folder + file, 'utf8');
const changedFiles = new Map<string, string | Buffer>();

function change(file: string, content: string): void {
  writeFileSync(folder + file, content);
  changedFiles.set(`/${file}`, content);
}

const mainFile = readdirSync(folder).find((file) => /^main-.*\.js$/.test(file))!;
change(mainFile, `//# allFunctionsCalledOnLoad\n${read(mainFile)}`);

// The page requests the configuration document before the application's code loads, unless a cloud project has it.
const { apiEnvironment, cloudSimulationPath, configurationProject, sites, webPush } = environment;
const environmentName = Object.entries(ApiEnvironment).find(([, value]) => value === apiEnvironment)![0];
const earlyRequest = `<link rel="preload" href="${cloudSimulationPath}configuration/${environmentName}" as="fetch" crossorigin>`;
const requestInPage = /<link rel="preload"[^>]* as="fetch"[^>]*>/;
change('index.html', read('index.html').replace(requestInPage, configurationProject.apiKey ? '' : earlyRequest));

for (const [name, picture] of await shrinkPictures(`${folder}assets/`)) changedFiles.set(`/assets/${name}`, picture);

if (webPush.worker) {
  mkdirSync(`${folder}push/onesignal`, { recursive: true });
  writeFileSync(`${folder}push/onesignal/OneSignalSDKWorker.js`, `importScripts(${JSON.stringify(webPush.worker)});\n`);
}
copyFileSync('dist/korvalo/3rdpartylicenses.txt', `${folder}3rdpartylicenses.txt`);

interface WorkerSettings {
  hashTable: Record<string, string>;
  navigationUrls: { positive: boolean; regex: string }[];
}
const list = JSON.parse(read('ngsw.json')) as WorkerSettings;
// The service worker answers paths without a file ending with the application. Those of the operator's server, such as
// the payment page, must not be answered so if they are on the same host.
const serverPaths = Object.values(sites[apiEnvironment])
  .map((url) => new URL(url.replace(/\/?$/, '/'), 'https://site').pathname)
  .filter((path) => path !== '/');
for (const path of [...serverPaths, '/+PaymentGateway/']) {
  list.navigationUrls.push({ positive: false, regex: `^${path}.*$` });
}
// The service worker refuses changed files, so their new hashes are written into its list.
for (const [path, content] of changedFiles) list.hashTable[path] = createHash('sha1').update(content).digest('hex');
writeFileSync(`${folder}ngsw.json`, JSON.stringify(list, null, 2));
