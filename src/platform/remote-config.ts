import { environment } from '../environments/environment.ts';
import { request } from './request.ts';

const { configurationProject: project, cloudSimulationPath } = environment;

let earlyRequest: { environmentName: string; document: Promise<string> } | undefined;

/** Requests the configuration as early as possible, because the application can't start without it. */
export function askForConfiguration(environmentName: string): void {
  earlyRequest = { environmentName, document: fetchDocument(environmentName).catch(() => '') };
}

/** The configuration document of a server environment, such as "LIVE", as text; empty if there is none. */
export async function configurationDocument(environmentName: string): Promise<string> {
  const earlyDocument = earlyRequest?.environmentName === environmentName ? await earlyRequest.document : '';
  earlyRequest = undefined; // a later call requests the document again
  return earlyDocument || fetchDocument(environmentName); // the early request may have failed
}

async function fetchDocument(environmentName: string): Promise<string> {
  if (!project.apiKey) {
    const reply = await request(`${cloudSimulationPath}configuration/${environmentName}`, { cache: 'no-store' });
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
  return getValue(config, environmentName).asString();
}
