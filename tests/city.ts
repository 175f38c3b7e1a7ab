import type { Settings } from '../gateway/settings';
import { ownBeauties } from '../src/data/datamanager';
import { play } from './game';

/** How many panels may greet the player one after the other. */
const GREETINGS = 8;

/** Somebody at home in the city: he knows his beauties, no guide leads him, and what greets him has been closed. */
export async function enterCity(settings: Partial<Settings> = {}) {
  const game = await play({ level: 21, chapter: 3, stage: 4, ...settings });
  for (const beauty of ownBeauties()) beauty.shfavorlvl ||= 1;
  await game.go('MainScene');
  for (let i = 0; i < GREETINGS; i++) {
    await game.run(1);
    const close = ['btnclose', 'btn_cancel', 'closebtn'].find((name) => game.node(name));
    if (!close) break;
    game.tap(close);
  }
  return game;
}
