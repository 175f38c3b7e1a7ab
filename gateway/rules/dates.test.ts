/*
 * Plays dates, favours, charms and a VIP sale through the commands and compares the player's state
 * before and after. Each test has its own game with the stock that it spends.
 */
import { expect, it } from 'vitest';
import { ITEMID_REDFLOWER, ITEMID_SHELL_MONEY, ITEMID_WITTY, KPI_ACTIVE_VIP_BUY_ITEM, KPI_VIP_BUY_ITEM } from '../../src/proto';
import { codeOf } from '../commands';
import { play } from '../doors/client';

const ibeautyid = 30_005;
/**
 * The highest score among the player's generals, used as the measure of strength.
 */
const strongest = (game: ReturnType<typeof play>) =>
  Math.max(...Object.values(game.player.login.mallgeneral).map(({ iscore }) => iscore));

it('a date waits for its moment, counts once and leaves a keepsake', () => {
  const game = play({ items: { [ibeautyid]: 1, [ITEMID_REDFLOWER]: 100 } });
  const talk = (bpass: boolean) => game.send('CMD_UPDATE_BEAUTY_FATE_STATUS', { ibeautyid, bpass });
  expect(talk(true).code).toBe(codeOf('RET_INVALIDPARAM'));
  game.do('CMD_UPGRADE_BEAUTY_FAVOR', { ibeautyid, iflowernum: 50 });
  // Noted after the favour has been paid for, so that only the talks count below.
  const [flowers, energy] = [game.player.count(ITEMID_REDFLOWER), game.player.profile.ienergy];
  expect(talk(false).reply.stbeautydb).toMatchObject({ shlvup: 0 });
  const { reply } = talk(true);
  expect(reply.stbeautydb).toMatchObject({ shlvup: 1 });
  expect(reply.vawardlist).toMatchObject([{ iawardid: ITEMID_REDFLOWER }]);
  expect(game.player.count(ITEMID_REDFLOWER)).toBeGreaterThan(flowers);
  // Both talks cost 1 energy, the failed one as well; the refused one came before the count.
  expect(game.player.profile.ienergy).toBe(energy - 2);
});

it('what a beauty gives strengthens everybody, and most of all whom she stands by', () => {
  const game = play({ items: { [ibeautyid]: 1, [ITEMID_WITTY]: 500, [ITEMID_REDFLOWER]: 30 } });
  const steps = [strongest(game)];
  const told = () => game.player.login.stbeautyglamour!;
  // The spread copies the values. Without it the later comparison would set the live object
  // against itself.
  const [levels, charm] = [told().iallglamourlv, told().iallglamourlv && { ...told() }];
  expect(levels).toBe(4);
  game.do('CMD_UPGRADE_BEAUTY_FAVOR', { ibeautyid, iflowernum: 30 });
  game.do('CMD_UPGRADE_BEAUTY_FAVOR_LVL', { ibeautyid });
  steps.push(strongest(game));
  // Five times 100 matches the 500 in stock.
  for (let i = 0; i < 5; i++) game.do('CMD_UPGRADE_BEAUTY_GLAMOUR', { ibeautyid, shtype: 1, iitemnum: 100 });
  steps.push(strongest(game));
  expect(told().iallglamourlv).toBeGreaterThanOrEqual(20);
  expect(told().iextraattack).toBeGreaterThan(0);
  expect(told()).not.toMatchObject(charm as object);
  // She has to stand by the strongest general, since steps records only the highest score.
  const best = Object.values(game.player.login.mallgeneral).find(({ iscore }) => iscore === strongest(game))!;
  game.do('CMD_SET_BEAUTY', { igeneralinsid: best.igeneralinsid, ibeautyid });
  steps.push(strongest(game));
  // Holds only if every step is higher than the one before: a fall breaks the order, and an equal
  // score vanishes in the set, as 10, 12, 12 would become 10, 12.
  expect(steps).toEqual([...new Set(steps)].sort((a, b) => a - b));
});

it('a sale charges its price, keeps to its limit and asks for the VIP level', () => {
  const game = play({ items: { [ITEMID_SHELL_MONEY]: 10_000 } });
  // mrecord is picked up before the purchases and read after them, so it must be the live record.
  const { iactiveid, mrecord } = game.player.profile.stkpidb!.mstkpiactivedb[KPI_ACTIVE_VIP_BUY_ITEM];
  const { vgift } = game.gateway.conf.mtypekpiactivecf[KPI_ACTIVE_VIP_BUY_ITEM].mkpiactivecf[iactiveid];
  const [row] = vgift;
  const buy = (iidx: number) => game.send('CMD_ITEM_EXCHANGE', { iidx, itype: KPI_VIP_BUY_ITEM }).code;
  const [jade, packs] = [game.player.count(ITEMID_SHELL_MONEY), game.player.count(row!.igiftid)];
  // The limit of the row is also the number of purchases that must succeed; the next one meets
  // LIMIT_REACHED.
  expect(Array.from({ length: row!.imsggiftid }, () => buy(0))).toEqual(Array(row!.imsggiftid).fill(0));
  expect([buy(0), buy(vgift.length - 1)]).toEqual([codeOf('LIMIT_REACHED'), codeOf('TERMS_UNMET')]);
  expect(jade - game.player.count(ITEMID_SHELL_MONEY)).toBe(row!.ionecount * row!.imsggiftid);
  expect([game.player.count(row!.igiftid) - packs, mrecord[0]]).toEqual([row!.imsggiftid, row!.imsggiftid]);
});
