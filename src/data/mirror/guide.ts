import { services } from '../../engine';
import { getZoneID_Uin } from './identity';

const place = (key: string) => `guide_${getZoneID_Uin()}_${key}`;

/** What the device remembers of a guide for this player, as text; null when nothing. */
export const getGuideValue = (key: string): string | null => services.storage.get(place(key));

export const setGuideValue = (key: string, value: string | number | boolean): void =>
  services.storage.set(place(key), String(value));
