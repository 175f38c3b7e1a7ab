import { input } from '../engine/input';
import { reporter } from '../engine/report';
import type { Services } from '../engine/services';

type Device = Services['device'];

const agent = navigator.userAgent;
const GRAVITY = 9.81;

const systems: readonly (readonly [RegExp, Device['os']])[] = [
  [/Android/, 'Android'],
  // An iPad calls itself a Mac with a touch screen.
  [/iPhone|iPad|iPod/, 'iOS'],
  [/Windows/, 'Windows'],
  [/Mac OS X/, 'OS X'],
  [/Linux/, 'Linux'],
];
const browsers: readonly (readonly [RegExp, string])[] = [
  [/Edg\//, 'edge'],
  [/Firefox\//, 'firefox'],
  [/Chrome\//, 'chrome'],
  [/Safari\//, 'safari'],
];

function findSystem(): Device['os'] {
  const found = systems.find(([pattern]) => pattern.test(agent))?.[1] ?? 'Unknown';
  return found === 'OS X' && navigator.maxTouchPoints > 1 ? 'iOS' : found;
}

let motion: ((event: DeviceMotionEvent) => void) | null = null;

/** Without the right to use the clipboard, a hidden field still allows to copy from within a touch. */
function copyByField(text: string): void {
  const field = document.createElement('textarea');
  field.value = text;
  field.style.cssText = 'position:fixed;opacity:0';
  document.body.append(field);
  field.select();
  document.execCommand('copy');
  field.remove();
}

const os = findSystem();

export const device: Device = {
  os,
  get native() {
    return 'nativeshell' in globalThis;
  },
  mobile: os === 'Android' || os === 'iOS',
  browser: browsers.find(([pattern]) => pattern.test(agent))?.[1] ?? '',
  language: navigator.language.slice(0, 2),
  model: /\(([^)]*)\)/.exec(agent)?.[1] ?? '',
  onMotion(listener) {
    if (motion) removeEventListener('devicemotion', motion);
    motion = listener
      ? ({ accelerationIncludingGravity: pull }) => {
          if (pull) listener((pull.x ?? 0) / GRAVITY, (pull.y ?? 0) / GRAVITY, (pull.z ?? 0) / GRAVITY);
        }
      : null;
    if (!motion) return;
    addEventListener('devicemotion', motion);
    // Some phones ask the player first, and only from within a touch. Pages without https have no motion at all.
    const asking = globalThis.DeviceMotionEvent as unknown as { requestPermission?: () => Promise<string> } | undefined;
    if (asking?.requestPermission) input.firstTouch.add(() => void asking.requestPermission!().catch(() => {}));
  },
  vibrate: (seconds) => void navigator.vibrate?.(seconds * 1000),
  copy(text) {
    if (navigator.clipboard) navigator.clipboard.writeText(text).catch(() => copyByField(text));
    else copyByField(text);
  },
  openUrl(url) {
    if (/^https?:/i.test(url)) window.open(url, '_blank', 'noopener');
    else reporter.error(`not opened: ${url}`);
  },
  restart: () => location.reload(),
  // public/update.js, which channels' own pages may lack.
  lookForUpdate: async () => (await (globalThis as { lookForUpdate?: () => Promise<boolean> }).lookForUpdate?.()) ?? false,
  onUpdate: (asks) =>
    addEventListener('outdated', (event) => {
      if (asks((event as CustomEvent<boolean>).detail)) event.preventDefault();
    }),
  // A page can't close itself; an empty one is the nearest thing.
  exit: () => location.replace('about:blank'),
};
