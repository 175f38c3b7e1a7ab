import { evnconf } from '../data/evnconf';

/** The game's second edition has cities and a campaign of its own; everybody asks for them by the names of the first. */
const secondEdition: Record<string, string> = { MainScene: 'MainTarqScene', PveMainScene: 'PveMainTarqScene' };

/** The scene that this build shows under the given name. */
export const sceneOfEdition = (name: string): string => (evnconf.env === 'android_nalo' ? (secondEdition[name] ?? name) : name);
