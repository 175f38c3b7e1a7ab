import { services } from '../engine/services';
import { device } from './device';
import { sendHttp } from './http';
import { openKeyboard, type PlaceBox } from './keyboard';
import { measureLetters } from './letters';
import { openSound, sound } from './sound';
import { files, storage } from './storage';

/** Hands the engine what this browser can do. */
export function openBrowser(place: PlaceBox): void {
  Object.assign(services, {
    http: sendHttp,
    storage,
    files,
    measure: measureLetters,
    sound,
    device,
    keyboard: openKeyboard(place),
  });
  openSound();
}
