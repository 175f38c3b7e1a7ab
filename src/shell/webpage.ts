import { getPlatformID } from '../data/datamanager';
import { SDK_PLATFORM } from '../data/platforms';

/** What only the web page around the game can do. */

interface WordCheck {
  checkWord(text: string, answer: (reply: { code: number; words: string }) => void): void;
}
const FORBIDDEN = 10001;

/** Asks the channel whether a text may be shown; channels without a list of words allow everything. */
export function checkWord(text: string, callback: (ok: boolean, words: string) => void): void {
  const channel = (globalThis as { H5API?: WordCheck }).H5API;
  if (getPlatformID() !== SDK_PLATFORM.M4399_WEB || !channel) return callback(true, text);
  channel.checkWord(text, ({ code, words }) => {
    console.info('检查状态', code, words);
    callback(code !== FORBIDDEN, words);
  });
}

/** A parameter of the page's address, as it stands there. */
export function getUrlParms(name: string): string | null {
  const query = globalThis.location?.search.slice(1) ?? '';
  const entry = name && query.split('&').find((part) => part.startsWith(`${name}=`));
  return entry ? entry.slice(name.length + 1) : null;
}

/** Adds a script to the page; an address must be one of https. With a digest only the script that it belongs to runs. */
export function loadScript(address: string, onLoaded?: () => void, inlineText?: string, digest?: string): void {
  const source = address?.startsWith('//') ? `https:${address}` : address;
  if (!inlineText && !source?.startsWith('https://')) return;
  const script = document.createElement('script');
  if (onLoaded) script.onload = onLoaded;
  if (inlineText) script.text = inlineText;
  else script.src = source;
  if (digest) Object.assign(script, { integrity: digest, crossOrigin: 'anonymous' });
  document.head.append(script);
}
