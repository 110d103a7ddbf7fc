import { environment } from '../environments/environment.ts';

const { configurationProject: project, hosted } = environment;

/** The configuration document of an environment as text; empty when there is none. */
export async function configurationDocument(name: string): Promise<string> {
  if (!project.apiKey) {
    const reply = await fetch(`${hosted}configuration/${name}`, { cache: 'no-store' });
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
