import { environment } from '../environments/environment.ts';
import { request } from './request.ts';

const { configurationProject: project, hosted } = environment;

let early: { name: string; document: Promise<string> } | undefined;

/** Asks while the application is still being built: everything in it waits for the answer. */
export function askForConfiguration(name: string): void {
  early = { name, document: fetchDocument(name).catch(() => '') };
}

/** The configuration document of an environment as text; empty when there is none. */
export async function configurationDocument(name: string): Promise<string> {
  const asked = early?.name === name ? await early.document : '';
  early = undefined; // a later start wants a new one
  return asked || fetchDocument(name); // the early question may have found no network
}

async function fetchDocument(name: string): Promise<string> {
  if (!project.apiKey) {
    const reply = await request(`${hosted}configuration/${name}`, { cache: 'no-store' });
    return reply.ok ? reply.text() : '';
  }
  const [{ getApps, initializeApp }, { fetchAndActivate, getRemoteConfig, getValue }] = await Promise.all([
    import('@firebase/app'),
    import('@firebase/remote-config'),
  ]);
  const app = getApps().find((one) => one.name === 'configuration') ?? initializeApp(project, 'configuration');
  const config = getRemoteConfig(app);
  config.settings.minimumFetchIntervalMillis = 30_000;
  await fetchAndActivate(config).catch(() => false); // what was activated last still holds
  return getValue(config, name).asString();
}
