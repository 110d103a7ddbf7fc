import type { SpeechRecognitionPlugin } from '@capgo/capacitor-speech-recognition';
import { BehaviorSubject, debounce, firstValueFrom, timer } from 'rxjs';
import { isOnAndroid, isOnDevice } from './device.ts';

interface BrowserSpeechRecognition {
  lang: string;
  onresult: (event: { results: { [index: number]: { transcript: string }[] } }) => void;
  onend: () => void;
  onerror: (event: { error: string }) => void;
  start(): void;
}

const { SpeechRecognition, webkitSpeechRecognition } = globalThis as unknown as Partial<
  Record<'SpeechRecognition' | 'webkitSpeechRecognition', new () => BrowserSpeechRecognition>
>;
const Recognition = SpeechRecognition ?? webkitSpeechRecognition;

export const canListen = () => isOnDevice() || !!Recognition;

/** Phones and browsers report the refusal in different words. */
export const isMicrophoneRefused = (failure: unknown) =>
  /denied|permission|not-allowed/i.test((failure as Partial<Error> | null)?.message ?? '');

/** Returns what the customer says. If nothing was heard, the result is undefined or an empty text. */
export async function listen(): Promise<string | undefined> {
  const language = document.documentElement.lang;
  return isOnDevice() ? listenOnDevice(language) : listenInBrowser(language);
}

async function listenOnDevice(language: string): Promise<string | undefined> {
  const { SpeechRecognition: plugin } = await import('@capgo/capacitor-speech-recognition');
  const { speechRecognition: access } = await plugin.requestPermissions();
  if (access !== 'granted') throw new Error('Permission denied');
  if (!isOnAndroid()) return listenUntilPause(plugin, language);
  try {
    const { matches } = await plugin.start({ language, maxResults: 1, popup: true });
    return matches?.[0];
  } catch (failure) {
    if (nothingHeardErrors.includes((failure as Error).message)) return undefined;
    throw failure;
  }
}

/** The error texts of Android's speech window: "0" if the customer closes it, "1" if no words were recognised. */
const nothingHeardErrors = ['0', '1'];

const [waitForFirstWordMs, waitForNextWordMs] = [5000, 1500];

/** Listens until the customer pauses. An iPhone doesn't stop listening by itself. */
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
    // `onend` is also called after a result or an error. If the promise is already settled, this has no effect.
    recognition.onend = () => resolve(undefined);
    recognition.start();
  });
}
