import type { SpeechRecognitionPlugin } from '@capgo/capacitor-speech-recognition';
import { BehaviorSubject, debounce, firstValueFrom, timer } from 'rxjs';
import { onAndroid, onDevice } from './device.ts';

/** The part of the browser's speech recognition that the application uses. */
interface BrowserRecognition {
  lang: string;
  onresult: (event: { results: { [index: number]: { transcript: string }[] } }) => void;
  onend: () => void;
  onerror: (event: { error: string }) => void;
  start(): void;
}

const { SpeechRecognition, webkitSpeechRecognition } = globalThis as unknown as Partial<
  Record<'SpeechRecognition' | 'webkitSpeechRecognition', new () => BrowserRecognition>
>;
const Recognition = SpeechRecognition ?? webkitSpeechRecognition;

export const canListen = () => onDevice() || !!Recognition;

/** True if the customer has refused the microphone. Only the text of the error tells this reason. */
export const isMicrophoneRefused = (failure: unknown) =>
  /denied|permission|not-allowed/i.test((failure as Partial<Error> | null)?.message ?? '');

/** Listens to the customer and returns their words; undefined if nothing was heard. */
export async function listen(): Promise<string | undefined> {
  const language = document.documentElement.lang;
  return onDevice() ? listenOnDevice(language) : listenInBrowser(language);
}

async function listenOnDevice(language: string): Promise<string | undefined> {
  const { SpeechRecognition: plugin } = await import('@capgo/capacitor-speech-recognition');
  const { speechRecognition: access } = await plugin.requestPermissions();
  if (access !== 'granted') throw new Error('Permission denied');
  if (!onAndroid()) return listenUntilPause(plugin, language);
  try {
    const { matches } = await plugin.start({ language, maxResults: 1, popup: true });
    return matches?.[0];
  } catch (failure) {
    if (silentErrors.includes((failure as Error).message)) return undefined;
    throw failure;
  }
}

/** The error texts of Android's window if the customer closes it, and if nothing was understood. */
const silentErrors = ['0', '1'];

/** The longest silence before the first word, and the silence after which the customer has finished. */
const [waitForFirstWordMs, waitForNextWordMs] = [5000, 1500];

/** Listens on an iPhone, which doesn't stop by itself, until the customer pauses. */
async function listenUntilPause(plugin: SpeechRecognitionPlugin, language: string): Promise<string> {
  const heardText = new BehaviorSubject('');
  const untilSilence = debounce((text: string) => timer(text ? waitForNextWordMs : waitForFirstWordMs));
  await plugin.addListener('partialResults', ({ matches }) => heardText.next(matches?.[0] ?? ''));
  await plugin.addListener('listeningState', ({ status }) => status === 'stopped' && heardText.complete());
  try {
    await plugin.start({ language, maxResults: 1, partialResults: true });
    await firstValueFrom(heardText.pipe(untilSilence), { defaultValue: '' });
    await plugin.stop(); // the phone can correct the text once more when it stops
  } finally {
    await plugin.removeAllListeners();
  }
  return heardText.value;
}

function listenInBrowser(lang: string): Promise<string | undefined> {
  return new Promise((resolve, reject) => {
    const recognition = Object.assign(new Recognition!(), { lang });
    recognition.onresult = ({ results }) => resolve(results[0][0].transcript);
    recognition.onerror = ({ error }) => /no-speech|aborted/.test(error) || reject(new Error(error));
    // This is also called after a result or an error. The promise is settled then, so it has no effect.
    recognition.onend = () => resolve(undefined);
    recognition.start();
  });
}
