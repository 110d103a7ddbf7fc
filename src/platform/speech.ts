import type { SpeechRecognitionPlugin } from '@capgo/capacitor-speech-recognition';
import { BehaviorSubject, debounce, firstValueFrom, timer } from 'rxjs';
import { onAndroid, onDevice } from './device.ts';

/** What a browser's own speech recognition has to do here. */
interface BrowserRecognition {
  lang: string;
  onresult: (event: { results: { [at: number]: { transcript: string }[] } }) => void;
  onend: () => void;
  onerror: (event: { error: string }) => void;
  start(): void;
}

const { SpeechRecognition, webkitSpeechRecognition } = globalThis as unknown as Partial<
  Record<'SpeechRecognition' | 'webkitSpeechRecognition', new () => BrowserRecognition>
>;
const Recognition = SpeechRecognition ?? webkitSpeechRecognition;

export const canListen = () => onDevice() || !!Recognition;

/** True when it is the customer who does not let this application listen. Phones and browsers say so in words only. */
export const isMicrophoneRefused = (failure: unknown) =>
  /denied|permission|not-allowed/i.test((failure as Partial<Error> | null)?.message ?? '');

/** What the customer says; undefined when nothing was heard. */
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
    if (silent.includes((failure as Error).message)) return undefined;
    throw failure;
  }
}

/** How Android's own window ends when it is closed, and when it has understood nothing. */
const silent = ['0', '1'];

/** Milliseconds without a word: at the beginning, and after something was said. */
const [waitForFirstWordMs, waitForNextWordMs] = [5000, 1500];

/** An iPhone listens on until it is told to stop. */
async function listenUntilPause(plugin: SpeechRecognitionPlugin, language: string): Promise<string> {
  const heard = new BehaviorSubject('');
  const silence = debounce((text: string) => timer(text ? waitForNextWordMs : waitForFirstWordMs));
  await plugin.addListener('partialResults', ({ matches }) => heard.next(matches?.[0] ?? ''));
  await plugin.addListener('listeningState', ({ status }) => status === 'stopped' && heard.complete());
  try {
    await plugin.start({ language, maxResults: 1, partialResults: true });
    await firstValueFrom(heard.pipe(silence), { defaultValue: '' });
    await plugin.stop(); // by then the words may have changed once more
  } finally {
    await plugin.removeAllListeners();
  }
  return heard.value;
}

function listenInBrowser(lang: string): Promise<string | undefined> {
  return new Promise((resolve, reject) => {
    const recognition = Object.assign(new Recognition!(), { lang });
    recognition.onresult = ({ results }) => resolve(results[0][0].transcript);
    recognition.onerror = ({ error }) => /no-speech|aborted/.test(error) || reject(new Error(error));
    recognition.onend = () => resolve(undefined); // also after an error, and long after a result
    recognition.start();
  });
}
