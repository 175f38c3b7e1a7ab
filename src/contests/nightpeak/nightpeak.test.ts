/*
 * Tests the night peak from the street to the stage, and the rules of seasons, hours and stars
 * beneath it. Most tests start a game, enter the scene and tap nodes by name; some then write
 * straight into the stored role, opponents or report to reach a state that would take many fights.
 * Waiting with run() lets scenes and panels follow a tap before they are looked at. The tests near
 * the end call the season functions directly with a group made by hand, or build a row of stars
 * without a scene.
 */
import { expect, it } from 'vitest';
import buildStars from '../../../assets/prefabs/nightpeak/nightpeakstaritem';
import { PlainServer } from '../../../gateway/doors/plain';
import { enterCity } from '../../../tests/city';
import { play } from '../../../tests/game';
import { configDb } from '../../data/configdata';
import { FightType } from '../../data/constants';
import { getGeneralDb, mirror } from '../../data/datamanager';
import { HOUR, MINUTE } from '../../data/times';
import { getUserDb, setUserDb } from '../../data/userdata';
import { stage } from '../../engine';
import {
  copy,
  create,
  HOT_DATA_BEAUTY_HEAD_PIC,
  ITEMID_SHELL_MONEY,
  PK_RET_NOTOVER,
  PK_RET_WIN,
  TNightPeakReportSchema,
  TNightPeakServerCFSchema,
} from '../../proto';
import { shell } from '../../shell/shell';
import { nightpeaklinepanel } from './nightpeaklinepanel';
import { nightpeakscene } from './nightpeakscene';
import { nightpeakstaritem } from './nightpeakstaritem';
import { inTurn, momentToday, seasonEnd, seasonOf, windowEnd } from './seasons';

type Game = Awaited<ReturnType<typeof play>>;
/**
 * Tests also write to the fields of this object, to set fights, grade or stars without playing for
 * them.
 */
const role = () => getUserDb('nightPeakRoleInfo')!;
/**
 * Looked up at each call, because a component kept from before a change of scene would belong to
 * the old one.
 */
const scene = () => stage.scene!.getComponent(nightpeakscene)!;

/** From the street onto the stage, with the strongest general. */
async function enter(game: Game): Promise<void> {
  await game.go('NightPeakEnterScene');
  await game.run(1);
  await game.tap('btnenter');
  await game.run(1);
  // Of the season's element he may have nobody.
  await game.tap('slot/place');
  await game.tap('okbtn');
  await game.run(1);
  await game.tap('okbtn');
  await game.run(4);
}

it('leads from the street to the stage, fights, and comes back with what was won', async () => {
  const game = await enterCity({ level: 60, chapter: 8, items: { [ITEMID_SHELL_MONEY]: 100 } });
  await game.tap('btnNightPeak');
  await game.run(2);
  expect(stage.sceneName).toBe('NightPeakEnterScene');
  await enter(game);
  expect(stage.sceneName).toBe('NightPeakScene');
  expect(getGeneralDb(role().igeneralinsid)).toBeTruthy();
  await game.run(2);
  expect([game.node('timestext')?.text, game.node('winnum2')?.text]).toEqual(['剩余挑战：8', '0胜']);

  await game.tap('btnpk');
  await game.run(2);
  expect([stage.sceneName, shell.SceneData.data]).toEqual(['FightScene', { fighttype: FightType.PvpNight, hideSkip: true }]);
  await game.go('NightPeakScene', { fromscene: 'FightScene' });
  await game.run(2);
  expect(game.node('timestext')?.text).toBe('剩余挑战：7');

  // The mark stays off below the grade that may skip.
  await game.tap('toggleSkipFight');
  expect([game.toast(), scene().toggleSkipFight.checked]).toEqual(['20段起可跳过战斗', false]);

  // Without fights left the button sells one, and fights at once.
  role().ifreetimes = 0;
  await game.tap('btnpk');
  await game.run(1);
  expect(game.node('lblCost')?.text).toBe('20/100');
  await game.tap('okbtn');
  await game.run(2);
  // The label gave the price and the purse, 20 of 100, so 80 are left once the fight is bought.
  expect([stage.sceneName, game.item(ITEMID_SHELL_MONEY)]).toEqual(['FightScene', 80]);
});

it('after a lost answer nobody buys a further fight at the price of the last one', async () => {
  const game = await play({ level: 60, chapter: 8, items: { [ITEMID_SHELL_MONEY]: 100 } }, PlainServer);
  await enter(game);
  await game.run(2);
  await game.tap('addbtn');
  // The purchase is carried out, but its answer gets lost. The next tap on the same button mustn't
  // buy again: 8 fights and one bought make 9, and 100 less 20 leaves 80. A second purchase would
  // have cost 30 more, the price that is only shown afterwards.
  await game.deaf(() => game.tap('okbtn'));
  await game.tap('okbtn');
  await game.run(1);
  expect([game.node('nightpeakbuypanel'), game.node('timestext')?.text]).toEqual([null, '剩余挑战：9']);
  await game.tap('addbtn');
  expect(game.node('lblCost')?.text).toBe('30/80');
});

it('the champion is marked under every filter', async () => {
  const game = await play({ level: 60, chapter: 8 });
  await game.go('NightPeakEnterScene');
  await game.run(1);
  await game.tap('btnenter');
  await game.run(1);
  const { generals } = stage.scene!.getComponentInChildren(nightpeaklinepanel)!;
  await game.tap('all');
  generals.getListItem(0)!.onClickEvent();
  // Going to another filter and back fills the list anew; the mark has to return to the first
  // general and not spread to the second.
  await game.tap('fire');
  await game.tap('all');
  expect([0, 1].map((i) => generals.getItemData(i)!.isgray)).toEqual([true, false]);
});

it('fights by itself until the player calls a halt, and skips what needn’t be seen', async () => {
  const game = await play({ level: 60, chapter: 8 });
  await enter(game);
  await game.run(2);
  role().igradelvl = 5;
  // Grade 5 is set by hand, since the mark can't be switched on below the grade that may skip.
  await game.tap('toggleSkipFight');
  expect(scene().toggleSkipFight.checked).toBe(true);
  await game.tap('togglefightauto');
  await game.run(10);
  // He starts with 8 fights, so fewer than 7 mean that at least two were fought after a single
  // tap.
  expect([mirror.bnightpeakfightauto, role().ifreetimes < 7]).toEqual([true, true]);
  await game.run(60);
  // When the fights run out, the automatic mode goes off by itself.
  expect([mirror.bnightpeakfightauto, role().ifreetimes]).toEqual([false, 0]);

  // A lost answer also stops the automatic fights.
  role().ifreetimes = 1;
  // One fight is there at the start, so it isn't the lack of fights that ends the automatic mode
  // here.
  await game.offline(async () => {
    await game.tap('togglefightauto');
    await game.run(30);
  });
  expect(mirror.bnightpeakfightauto).toBe(false);
});

it('a bout shows its opponents, and its end once', async () => {
  const game = await play({ level: 60, chapter: 8 });
  await enter(game);
  await game.run(2);
  const [foe] = getUserDb('nightPeakMatchInfo')!;
  const { right } = scene().duel;
  expect(right.beautynode.active).toBe(true);
  // The next one comes alone.
  right.showFoe(copy(foe!, { mhotdata: { ...foe!.mhotdata, [HOT_DATA_BEAUTY_HEAD_PIC]: '0' } }));
  expect(right.beautynode.active).toBe(false);
  // Four stars fill the row of grade 9. With three opponents stored, the bout shows three of its
  // five rows and announces them in a panel.
  Object.assign(role(), { igradelvl: 9, istarnum: 4 });
  setUserDb('nightPeakMatchInfo', [foe!, foe!, foe!]);
  scene().loadInfo();
  await game.run(1);
  expect([scene().bout.rows.map(({ node }) => node.active), game.node('yesnocommonpanel')?.text]).toEqual([
    [true, true, true, false, false],
    expect.stringContaining('新的对手'),
  ]);
  await game.tap('okbtn');
  const seen = scene().bout.toggleSkip.checked;
  await game.tap('toggleSkip');
  await game.go('NightPeakScene');
  // The scene was entered anew in between, so the mark must have been kept outside its component.
  expect([seen, scene().bout.toggleSkip.checked]).toEqual([false, true]);
  Object.assign(role(), { igradelvl: 10, istarnum: 0 });
  // A win that leads from grade 9 to 10 is a promotion; the panel for a failure must stay away.
  const report = { ipkret: PK_RET_WIN, igradelvlold: 9, ioldlvlstar: 4, igradelvlnew: 10 };
  setUserDb('nightPeakPkReport', create(TNightPeakReportSchema, report));
  scene().loadInfo();
  await game.run(1);
  expect([game.node('promotionsuccess') !== null, game.node('promotionfailure')]).toEqual([true, null]);
  // Once shown, the stored report stands at a result that isn't over, so loading the info again
  // finds no end to show.
  expect(getUserDb('nightPeakPkReport')!.ipkret).toBe(PK_RET_NOTOVER);
});

it('midnight sends nobody home when the lanterns burn all night', async () => {
  const game = await enterCity({ level: 60, chapter: 8, date: '2026-03-05T23:50:00' });
  await enter(game);
  // Fifteen minutes after 23:50 it is 00:05 of the next day, and he must still be on the stage.
  game.later(15 * MINUTE);
  await game.run(2);
  expect([stage.sceneName, game.node('seasontext2')?.text.slice(0, 3)]).toEqual(['NightPeakScene', '23:']);
});

it('the best of last season are greeted once a day', async () => {
  const game = await play({ level: 60, chapter: 8 });
  await game.go('NightPeakEnterScene');
  await game.run(1);
  await game.tap('btnfame');
  await game.run(1);
  const before = game.item(ITEMID_SHELL_MONEY);
  await game.tap('btnWorship');
  expect([game.item(ITEMID_SHELL_MONEY), game.node('btnWorship')?.text]).toEqual([before + 20, '已致敬']);
  // A full day in seconds reaches the next day from any hour. The panel is closed and opened again
  // so that its button is set for the new day.
  game.later(86_400);
  await game.tap('closebtn');
  await game.run(1);
  await game.tap('btnfame');
  await game.run(1);
  expect(game.node('btnWorship')?.text).toBe('致敬');
});

/**
 * Small round numbers let the seasons be counted by hand: the first begins at 1000, and each lasts
 * 500 seconds. The hours are seconds after midnight, with one window from 12 to 14 and another
 * from 20 to 22.
 */
const group = create(TNightPeakServerCFSchema, {
  ...{ ifirstbeginday: 1000, iintervaltime: 500 },
  ...{ ifirstbegintime: 12 * HOUR, ifirstendtime: 14 * HOUR, isecondbegintime: 20 * HOUR, isecondendtime: 22 * HOUR },
});

it('seasons and hours go by the server’s clock', () => {
  // A season includes its first second and not its end: 1499 still belongs to the first, 1500 to
  // the second, which ends at 1000 + 2 * 500 = 2000.
  expect([1000, 1499, 1500].map((time) => seasonOf(group, time))).toEqual([1, 1, 2]);
  expect(seasonEnd(group, 1500)).toBe(2000);
  // Seasons count from 1, so the first takes the first entry, and the fourth starts the three over
  // again.
  expect([1, 2, 3, 4].map((season) => inTurn(['a', 'b', 'c'], season))).toEqual(['a', 'b', 'c', 'a']);
  // Months count from 0, so this is 16:00 UTC on 9 June, which is midnight of 10 June on the
  // server's clock, eight hours ahead.
  const midnight = Date.UTC(2026, 5, 9, 16) / 1000;
  // Outside the windows the result is 0. The beginning belongs to a window and the end doesn't: 12
  // gives 14, while 14 gives 0.
  const ends = [11.99, 12, 14, 20, 22].map((hour) => windowEnd(group, midnight + hour * HOUR) / HOUR);
  expect(ends).toEqual([0, 14, 0, 22, 0]);
  // Here the second window begins when the first ends, so at 13 the lanterns burn on until 22.
  const joined = copy(group, { isecondbegintime: group.ifirstendtime });
  expect(windowEnd(joined, midnight + 13 * HOUR) / HOUR).toBe(22);
  expect(momentToday(14 * HOUR, midnight + 13 * HOUR)).toBe(midnight + 14 * HOUR);
});

it('the street tells when the lanterns burn', async () => {
  const game = await play({ level: 60, chapter: 8 });
  await game.go('NightPeakEnterScene');
  const { igroupid } = role();
  const told = async (...[first, second]: [begin: number, end: number][]) => {
    const hours = {
      ...{ ifirstbegintime: first[0] * HOUR, ifirstendtime: first[1] * HOUR },
      ...{ isecondbegintime: second[0] * HOUR, isecondendtime: second[1] * HOUR },
    };
    // The group stands under the role's own id, so the scene finds these hours; it is entered
    // again because its text must be made from them.
    configDb.mNightPeakServersCF = { [igroupid]: copy(group, hours) };
    await game.go('NightPeakEnterScene');
    return game.node('daytimetext2')!.text;
  };
  expect(await told([12, 14], [20, 22])).toBe('12:00~14:00、20:00~22:00');
  // The earlier window is told first, whichever place it has in the configuration.
  expect(await told([20, 22], [12, 14])).toBe('12:00~14:00、20:00~22:00');
  // A window that begins and ends at 0 is empty and is left out.
  expect(await told([20, 22], [0, 0])).toBe('20:00~22:00');
  // Windows that touch are told as one, and an end at midnight reads 24:00, not 00:00.
  expect(await told([12, 17], [17, 20])).toBe('12:00~20:00');
  expect(await told([0, 12], [12, 24])).toBe('00:00~24:00');
});

it('a grade has a row of three to five stars, the altar none', async () => {
  await play();
  const row = buildStars().getComponent(nightpeakstaritem)!;
  // Gives the places of the active nodes, counted from 0.
  const shown = (nodes: readonly { active: boolean }[]) => nodes.flatMap(({ active }, i) => (active ? [i] : []));
  // The same row is used for each grade, so stars left over from the one before would show up
  // here.
  const after = (grade: number, stars: number) => {
    row.setData(grade, stars);
    return [row.starnode.x, shown(row.greystar), shown(row.lightstar)];
  };
  expect(after(20, 1)).toEqual([0, [0, 1, 2, 3, 4], [0]]);
  expect(after(1, 2)).toEqual([0, [1, 2, 3], [1, 2]]);
  // Three stars take places 1 to 3, around the middle of five. Four take 1 to 4, whose middle lies
  // half a place further, so the row moves 16 to the left.
  expect(after(9, 4)).toEqual([-16, [1, 2, 3, 4], [1, 2, 3, 4]]);
  // Grade 23 shows no stars, not even grey ones, although 3 are passed in.
  expect(after(23, 3)).toEqual([0, [], []]);
});
