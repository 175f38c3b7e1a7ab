import { describe, expect, it } from 'vitest';
import { DAY } from '../../gateway/store/clock';
import { play } from '../../tests/game';
import { ITEMID_SHELL_MONEY, ParamWrapper_SORP } from '../proto';
import { ask } from './ask';

/** Screens that offer something for nothing, once: the way there, the button, and where it says so. */
const offers = {
  'the mystery shop': { scene: 'MysteryShopScene', button: 'btnRefresh', sign: 'btnRefresh' },
  'the quick fight': { panel: 'pve/pvequickkillpanel', button: 'btnQuickKill', sign: 'lblTip' },
  'the golden poster': { scene: 'WantedScene', button: 'btnAdvanceTear1', sign: 'btnAdvanceTear1' },
};

async function open({ scene, panel }: { scene?: string; panel?: string }) {
  const game = await play({ level: 60, chapter: 8, items: { [ITEMID_SHELL_MONEY]: 10_000 } });
  // A free draw has come due, and the city asks for it.
  game.later(2 * DAY);
  await game.go('MainScene');
  if (scene) await game.go(scene);
  if (panel) await game.open(panel);
  await game.run(1);
  return game;
}

/** Taps, and no answer comes to anything that follows from it. */
const lose = (game: Awaited<ReturnType<typeof play>>, button: string) =>
  game.deaf(async () => {
    await game.tap(button);
    await game.run(3);
  });

describe.each(Object.entries(offers))('when the answers to a free offer get lost, %s', (_, offer) => {
  it('keeps it free for the second tap, and gives it once', async () => {
    const game = await open(offer);
    expect(game.node(offer.sign)?.text).toContain('免费');
    await lose(game, offer.button);
    const { login } = game.gateway.everyone(1)[0];
    const before = structuredClone(login.mitemcategory);
    await game.tap(offer.button);
    await game.run(3);
    expect(login.mitemcategory).toEqual(before);
  });

  it('says how things stand with the next sign of life', async () => {
    const game = await open(offer);
    await lose(game, offer.button);
    ask(ParamWrapper_SORP.CMD_HEARTBEAT, {}, undefined, { waiting: false });
    await game.run(2);
    expect(game.node(offer.sign)?.text ?? '').not.toContain('免费');
  });
});
