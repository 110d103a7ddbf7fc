import type { SpeechRecognitionPlugin } from '@capgo/capacitor-speech-recognition';
import { BehaviorSubject, debounce, firstValueFrom, timer } from 'rxjs';
import { onAndroid, onDevice } from './device.ts';

/** What a browser's own speech recognition has to do here. */
interface BrowserRecognition {
  lang: string;
  onresult: (event: { results: { [at: number]: { transcript: string }[] } }) => void;
  onend: () => void;
  start(): void;
}

const { SpeechRecognition, webkitSpeechRecognition } = globalThis as unknown as Partial<
  Record<'SpeechRecognition' | 'webkitSpeechRecognition', new () => BrowserRecognition>
>;
const Recognition = SpeechRecognition ?? webkitSpeechRecognition;

export const canListen = () => onDevice() || !!Recognition;

/** What the customer says; undefined when nothing was heard, or when this application may not listen. */
export async function listen(): Promise<string | undefined> {
  const language = document.documentElement.lang;
  return (onDevice() ? listenOnDevice(language) : listenInBrowser(language)).catch(() => undefined);
}

async function listenOnDevice(language: string): Promise<string | undefined> {
  const { SpeechRecognition: plugin } = await import('@capgo/capacitor-speech-recognition');
  await plugin.requestPermissions();
  if (!onAndroid()) return listenUntilPause(plugin, language);
  const { matches } = await plugin.start({ language, maxResults: 1, popup: true });
  return matches?.[0];
}

/** Milliseconds without a word: at the beginning, and after something was said. */
const [patience, pause] = [5000, 1500];

/** An iPhone listens on until it is told to stop. */
async function listenUntilPause(plugin: SpeechRecognitionPlugin, language: string): Promise<string> {
  const heard = new BehaviorSubject('');
  const silence = debounce((text: string) => timer(text ? pause : patience));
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
  return new Promise((resolve) => {
    const recognition = Object.assign(new Recognition!(), { lang });
    recognition.onresult = ({ results }) => resolve(results[0][0].transcript);
    recognition.onend = () => resolve(undefined); // also after an error, and long after a result
    recognition.start();
  });
}
