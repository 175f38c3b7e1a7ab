/*
 * Plays the wish page through its own buttons and checks what ends up on the screen, in the bag
 * and in the player's lottery record. Apart from two tests of pure functions, each test starts a
 * game of its own, opens the page by its group and lets time run so that panels and replies
 * arrive. The helpers look up the record and the page anew at every call, so an expectation sees
 * the state after the latest step.
 */
import { expect, test } from 'vitest';
import { play } from '../../../tests/game';
import { configDb } from '../../data/configdata';
import { getItemName, getProfileDb } from '../../data/datamanager';
import { topmost } from '../../engine/driver';
import { input } from '../../engine/input';
import { pethead } from '../../generals/pethead';
import {
  COMMCONF_WISH_CALL_WISH_LIST,
  create,
  ITEMID_SHELL_MONEY as JADE,
  ITEMID_WISHCALL as SLIP,
  TCommAwardSchema,
  LOTTERY_WISHCALL_WANTED as WISHES,
} from '../../proto';
import { getCurrentSceneScript } from '../../shell/navigation';
import { panelOf } from '../../shell/openpanel';
import { showAwardAction } from '../../shell/toasts';
import { pricesOf, wishcallmodule } from './wishcallmodule';
import { chipOf, generalOf } from './wishes';

const WISH_GROUP = 4;
const record = () => getProfileDb()!.mlotterydb[WISHES];
const page = () => topmost('wishcallmodule')!.getComponent(wishcallmodule)!;
const closeAwards = () => panelOf(getCurrentSceneScript(), 'luckdial/dialawardpanel')?.hide();

// One pair for each branch: 20_035 + 60_000 = 80_035, and 2_100_005 + 6_000_000 = 8_100_005.
test('ids of generals and their keepsakes lead to each other', () => {
  for (const [general, chip] of [
    [20_035, 80_035],
    [2_100_005, 8_100_005],
  ])
    expect([chipOf(general), generalOf(chip)]).toEqual([chip, general]);
});

test('somebody may be wished for in a quality of his own', async () => {
  const game = await play({ level: 40 });
  // Set before the page opens. The id is above 8_000_000, so generalOf takes off 6_000_000 and
  // gets 2_003_505, whose head appears below as 20_035.
  configDb.mzonecommcfMap![COMMCONF_WISH_CALL_WISH_LIST] = '8003505';
  await game.open('mainactivity/mainactivitypanel', WISH_GROUP);
  await game.run(1);
  expect(game.node('wishcallmodule')!.text).toContain('最多80次必到');
  await game.tap('btnadd');
  await game.run(1);
  // Goes to a profession and back to everybody: the button bears the name of the choice, and the
  // menu must be gone after either tap.
  for (const [choice, text] of [
    ['profession2', '锋'],
    ['profession1', '筛选'],
  ]) {
    await game.tap('btnfilter');
    await game.tap(choice);
    expect([game.node('btnfilter')!.text, game.node('nodeFilter')]).toEqual([text, null]);
  }
  await game.tap('element4');
  expect(topmost('pethead')!.getComponent(pethead)!.getPetId()).toBe(20_035);
  // The award carries the id with the quality, yet the toast must name the general as his plain id
  // does.
  showAwardAction([{ id: 2_003_505, num: 1 }]);
  await game.run(0.5);
  expect(game.toast()).toContain(getItemName(20_035));
});

// Ten draws cost 900 here. Slips are preferred while they suffice. With 3 slips, 850 jade and 20
// draws left, ten are priced in jade and 50 are lacking; with only 5 draws left for jade, ten
// draws can't be had that way, so the price falls back to slips.
test.each([
  // slips, jade, draws for jade left; single price, ten draws' price
  [12, 0, 5, [SLIP, 1, false], [SLIP, 10, false]],
  [3, 850, 20, [SLIP, 1, false], [JADE, 900, true]],
  [3, 900, 5, [SLIP, 1, false], [SLIP, 10, true]],
  [0, 900, 0, [SLIP, 1, true], [SLIP, 10, true]],
  [0, 90, 5, [JADE, 100, true], [SLIP, 10, true]],
  [0, 850, 15, [JADE, 100, false], [JADE, 900, true]],
])('with %i slips, %i jade and %i draws left', (slips, jade, left, ...prices) => {
  // The last two arguments are the price of one draw, 100, and the factor for ten, 9.
  expect(pricesOf(slips, jade, left, 100, 9).map(({ itemID, amount, isLack }) => [itemID, amount, isLack])).toEqual(prices);
});

test('a wish is chosen, hangs on the lantern, and comes true in time', async () => {
  const game = await play({ level: 40, items: { [SLIP]: 100, [JADE]: 900 } });
  await game.open('mainactivity/mainactivitypanel', WISH_GROUP);
  await game.run(1);
  expect(game.node('wishcallmodule')!.text).toContain('最多200次必到');

  // Nobody chosen yet; then only those of water.
  await game.tap('btnadd');
  await game.run(1);
  // Nothing has been clicked since the panel opened, so the confirmation must be refused.
  await game.tap('btnok');
  expect(game.toast()).toContain('请先选');
  // A finger that scrolls the list doesn't ask who somebody is.
  const { x, y } = topmost('pethead')!.worldBox();
  // The finger goes down and ends 120 further on, in steps of 60.
  for (const [i, type] of (['touchstart', 'touchmove', 'touchend'] as const).entries())
    input.touch(type, 0, x + 9, y + 9 + 60 * i);
  await game.run(3);
  expect(game.node('commoniteminfopanel')).toBeNull();
  await game.tap('element4');
  // Two picks in a row: the later one replaces the earlier, and it is the second head that is
  // expected in the record.
  await game.tap('pethead', 0);
  await game.tap('pethead', 1);
  // Nobody wishes for somebody whom he doesn't see.
  await game.tap('element2');
  await game.tap('btnok');
  expect(game.node('wishcallpetlist')).not.toBeNull();
  // No new click on a head: the earlier choice counts again once its element is shown.
  await game.tap('element4');
  await game.tap('btnok');
  await game.run(1);
  // This field of the record holds the keepsake's id, hence the way back through generalOf.
  const wished = generalOf(record().ifreeyettimes);
  expect([wished, game.node('wishcallpetlist')]).toEqual([20_035, null]);
  expect(game.node('wishcallmodule')!.text).toMatch(/换.*80次之内/);

  // Whoever never reached the server doesn't hang there either.
  await game.tap('btnadd');
  await game.tap('pethead', 2);
  await game.offline(() => game.tap('btnok'));
  // Both the head on the page and the record must still show the earlier wish.
  expect([page().head.getPetId(), generalOf(record().ifreeyettimes)]).toEqual([wished, wished]);

  // A short tap on the lantern only opens the list, and a choice that was called off is forgotten.
  await game.tap('btnadd');
  await game.run(3);
  expect(game.node('commoniteminfopanel')).toBeNull();
  // Picks somebody and cancels, so that reopening has a choice to forget.
  await game.tap('pethead', 2);
  await game.tap('btncancel');
  await game.run(1);
  await game.tap('btnadd');
  await game.run(1);
  await game.tap('btnok');
  expect([game.toast(), generalOf(record().ifreeyettimes)]).toEqual([expect.stringContaining('请先选'), wished]);
  await game.tap('btncancel');
  await game.run(1);

  let came = false;
  // Eight rounds of ten make the 80 draws within which the page has promised the wish.
  for (let i = 0; i < 8; i++) {
    await game.tap('btnAdvanceTear10');
    // Touches wait until the lanterns have opened.
    expect(getCurrentSceneScript()!.isBlocking()).toBe(true);
    await game.run(3);
    expect([getCurrentSceneScript()!.isBlocking(), game.node('dialawardpanel') !== null]).toEqual([false, true]);
    closeAwards();
    await game.run(0.6);
    // Without a reset the counter would stand at 10 after the first round, 20 after the second and
    // so on. A lower number means that the wish came and the count began anew.
    came ||= record().iacmtimes < 10 * (i + 1);
  }
  // The loop doesn't stop when the wish comes, so 80 of the 100 slips are spent in any case.
  expect([came, game.item(SLIP)]).toEqual([true, 20]);
});

test('the lanterns tell how good a draw was', async () => {
  const game = await play({ level: 40 });
  await game.open('mainactivity/mainactivitypanel', WISH_GROUP);
  await game.run(1);
  // Wishes for 20_043, whose keepsake is 80_043; the skins below are judged against this wish.
  page().refreshModule(20_043);
  await game.run(0.5);
  const skin = (...ids: number[]) =>
    page().getSkinName(ids.map((iawardid) => create(TCommAwardSchema, { iawardid, iawardnums: 1 })));
  // The best award of a draw decides: both the keepsake of the wished general and the general
  // himself give the highest skin.
  expect([skin(17), skin(17, 9), skin(9, 80_043), skin(20_043)]).toEqual(['01', '02', '03', '03']);
  // A poor player is told what he lacks.
  await game.tap('btnAdvanceTear1');
  // This game was started without slips or jade, so the draw ends in a toast and touches aren't
  // blocked.
  expect([game.toast() !== '', getCurrentSceneScript()!.isBlocking()]).toEqual([true, false]);
});

test('a wish takes jade only when the player has agreed', async () => {
  const game = await play({ level: 40, items: { [SLIP]: 1, [JADE]: 900 } });
  await game.open('mainactivity/mainactivitypanel', WISH_GROUP);
  await game.run(1);
  // Uses up the only slip, so that the next draw has to be paid in jade.
  await game.tap('btnAdvanceTear1');
  await game.run(3);
  closeAwards();
  await game.run(0.6);
  await game.tap('btnAdvanceTear1');
  // The question is open and nothing has been taken yet; the 100 go only after okbtn, which leaves
  // 800.
  expect([game.node('yesnocommonpanel')?.text, game.item(JADE)]).toEqual([expect.stringContaining('x100'), 900]);
  await game.tap('okbtn');
  await game.run(3);
  expect(game.item(JADE)).toBe(800);
  closeAwards();
});
