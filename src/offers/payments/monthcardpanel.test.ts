/*
 * Plays the purchase of a month card against both kinds of server. Each round compares the sum on
 * the label with the jade that really arrives, and expects 30 days on the card.
 */
import { expect, onTestFinished, test } from 'vitest';
import { PlainServer } from '../../../gateway/doors/plain';
import { Gateway } from '../../../gateway/gateway';
import { play } from '../../../tests/game';
import { getLoginDataOut } from '../../data/datamanager';
import { ITEMID_SHELL_MONEY as JADE } from '../../proto';
import { openStandIn } from '../../workshop/standin';

test.each([Gateway, PlainServer])('a month card brings the jade that it promises, the next one less (%o)', async (Server) => {
  const game = await play({ level: 30, chapter: 5, items: { [JADE]: 0 } }, Server);
  onTestFinished(await openStandIn(null, async () => 'done'));
  // Both rounds share one game, because the second sum depends on the first purchase being on
  // record: the bonus drops by 600 - 305 = 295.
  for (const jade of [600, 305]) {
    await game.open('goodcharge/monthcardpanel');
    expect(game.node('lblNow')!.text).toBe(`x${jade}`);
    const before = game.item(JADE);
    await game.tap('rechargebtn');
    await game.run(4);
    expect([game.item(JADE) - before, getLoginDataOut('stvipcarddb')!.iallgetnums]).toEqual([jade, 30]);
    await game.tap('btnclose');
    // The card is used up.
    for (const cards of [game.gateway.everyone(1)[0].login.stvipcarddb!, getLoginDataOut('stvipcarddb')!])
      Object.assign(cards, { iallgetnums: 0, icurcount: 0 });
  }
});
