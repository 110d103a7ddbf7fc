import { environment } from '../environments/environment.ts';
import { request } from './request.ts';

const { configurationProject: project, hosted: hostedUrl } = environment;

let earlyRequest: { name: string; document: Promise<string> } | undefined;

/** Requests the configuration before the application is created, because the application can't start without it. */
export function askForConfiguration(name: string): void {
  earlyRequest = { name, document: fetchDocument(name).catch(() => '') };
}

/** The configuration document of an environment as text; empty if there is none. */
export async function configurationDocument(name: string): Promise<string> {
  const earlyDocument = earlyRequest?.name === name ? await earlyRequest.document : '';
  earlyRequest = undefined; // a later call requests the document again
  return earlyDocument || fetchDocument(name); // the early request may have failed
}

async function fetchDocument(name: string): Promise<string> {
  if (!project.apiKey) {
    const reply = await request(`${hostedUrl}configuration/${name}`, { cache: 'no-store' });
    return reply.ok ? reply.text() : '';
  }
  const [{ getApps, initializeApp }, { fetchAndActivate, getRemoteConfig, getValue }] = await Promise.all([
    import('@firebase/app'),
    import('@firebase/remote-config'),
  ]);
  const app = getApps().find((one) => one.name === 'configuration') ?? initializeApp(project, 'configuration');
  const config = getRemoteConfig(app);
  config.settings.minimumFetchIntervalMillis = 30_000;
  await fetchAndActivate(config).catch(() => false); // if it fails, the last loaded document is used
  return getValue(config, name).asString();
}
