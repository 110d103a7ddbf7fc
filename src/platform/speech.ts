import { onDevice } from './device.ts';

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
  const { matches } = await plugin.start({ language, maxResults: 1, popup: true });
  return matches?.[0];
}

function listenInBrowser(lang: string): Promise<string | undefined> {
  return new Promise((resolve) => {
    const recognition = Object.assign(new Recognition!(), { lang });
    recognition.onresult = ({ results }) => resolve(results[0][0].transcript);
    recognition.onend = () => resolve(undefined); // also after an error, and long after a result
    recognition.start();
  });
}
