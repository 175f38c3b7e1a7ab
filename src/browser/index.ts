/*
 * Puts the browser's own services into the engine's shared `services` object, all at once except
 * sound, whose module is loaded on its own.
 */
import { services } from '../engine/services';
import { device } from './device';
import { sendHttp } from './http';
import { openKeyboard, type PlaceBox } from './keyboard';
import { measureLetters } from './letters';
import { files, storage } from './storage';

/** Hands the engine what this browser can do. */
export function openBrowser(place: PlaceBox): void {
  Object.assign(services, {
    http: sendHttp,
    storage,
    files,
    measure: measureLetters,
    device,
    keyboard: openKeyboard(place),
  });
  // Pictures come first.
  const opened = import('./sound').then(({ openSound, sound }) => {
    services.sound = sound;
    openSound();
  });
  // Runs before the import's callback, which never comes synchronously, so the loaded sound
  // replaces this object.
  services.sound = { ...services.sound, opened };
}
