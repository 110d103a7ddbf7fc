// Builds the application and compresses its pictures. It also marks the main script, so that browsers compile it while
// it is still loading.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { readFileSync, readdirSync, writeFileSync } from 'node:fs';
import { shrinkPictures } from './pictures.ts';

const { status } = spawnSync('ng build', { shell: true, stdio: 'inherit' });
if (status !== 0) process.exit(1);

const folder = 'dist/korvalo/browser/';
const mainFile = readdirSync(folder).find((file) => /^main-.*\.js$/.test(file))!;
const script = `//# allFunctionsCalledOnLoad\n${readFileSync(folder + mainFile, 'utf8')}`;
writeFileSync(folder + mainFile, script);

// The service worker refuses changed files, so their new hashes are written into its list.
const changedFiles = new Map<string, string | Buffer>([[`/${mainFile}`, script]]);
for (const [name, picture] of await shrinkPictures(`${folder}assets/`)) changedFiles.set(`/assets/${name}`, picture);
const list = JSON.parse(readFileSync(`${folder}ngsw.json`, 'utf8')) as { hashTable: Record<string, string> };
for (const [path, content] of changedFiles) list.hashTable[path] = createHash('sha1').update(content).digest('hex');
writeFileSync(`${folder}ngsw.json`, JSON.stringify(list, null, 2));
