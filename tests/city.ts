import type { Gateway } from '../gateway/gateway';
import type { Settings } from '../gateway/settings';
import { ownBeauties } from '../src/data/datamanager';
import { getUserDb } from '../src/data/userdata';
import { closeGreetings } from '../src/workshop/visitor';
import { play } from './game';

/** Somebody at home in the city: he knows his beauties, no guide leads him, and what greets him has been closed. */
export async function enterCity(settings: Partial<Settings> = {}, Server?: typeof Gateway) {
  const game = await play({ level: 21, chapter: 3, stage: 4, ...settings }, Server);
  for (const beauty of ownBeauties()) beauty.shfavorlvl ||= 1;
  getUserDb('loginDataOut')!.ibeautybattlefield ||= 1;
  await game.go('MainScene');
  await closeGreetings();
  return game;
}
