/*
 * Plays the line-up, formation and book panels against a running game, mostly through taps and
 * drags, and compares what the panels show with what the server data holds. Each test starts its
 * own game with a chosen level, chapter and stock of items. Requests and animations need game
 * time, so game.run has to come between an action and the check of its result.
 */
import { expect, test } from 'vitest';
import { neighbours } from '../../../gateway/world/people';
import { play } from '../../../tests/game';
import { getMonsterCF, getNumberValue, getTips } from '../../data/configdata';
import { OtherTeamDataType } from '../../data/constants';
import {
  getAllEmbattleData,
  getAuraDbMap,
  getCurOtherTeamInfo,
  getGeneralDb,
  getOnLineList,
  getTeamGeneralAuraID,
  ownGenerals,
  setCurSearchUin,
} from '../../data/datamanager';
import type { Node, Point } from '../../engine';
import { input, nodeAt, type TouchKind } from '../../engine/input';
import {
  ATTR_CATEGORY_ALL,
  create,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  LINEUP_GENERAL_TEAM_LEAGUE_BATTLE,
  LINEUP_GENERAL_TEAM_PVE,
  TTeamGeneralDbSchema,
} from '../../proto';
import { panelOf } from '../../shell/openpanel';
import type { embattlepanel } from './embattlepanel';
import type { embattleselectbookpanel } from './embattleselectbookpanel';
import { elementOf, monsterFoes } from './foeline';
import { dots } from './lineup.dots';
import type { pvelinepanel } from './pvelinepanel';

const TYPE = LINEUP_GENERAL_TEAM_PVE;
/**
 * Instance ids of the saved generals, in the order of their places, because integer keys are
 * listed in ascending order.
 */
const saved = () => Object.values(getOnLineList(TYPE) ?? {}).map(({ iid }) => iid);
const generals = { 20001: 1, 20002: 1, 20003: 1 };
/** Teaches the first formation. */
const [BOOK, OTHER_BOOK] = [3001, 3002];

test('a general is tapped into the line-up and out again, and the server keeps what is confirmed', async () => {
  const game = await play({ level: 30, chapter: 4, items: generals });
  const panel = (await game.open('pve/pvelinepanel', TYPE)) as pvelinepanel;
  const before = saved();
  expect(panel.slots.filter((slot) => slot.getPetId()).length).toBe(before.length);
  // The first place is emptied, and taken by somebody who wasn't in the line.
  panel.slots[0].onClickEvent();
  // Somebody from the first seven of the list who wasn't in the line, so that his arrival can't be
  // mistaken for an old entry.
  const fresh = [0, 1, 2, 3, 4, 5, 6]
    .map((i) => panel.generals.getGeneral(i))
    .find((general) => general && !before.includes(general.igeneralinsid))!;
  game.tap('okbtn');
  await game.run(1);
  // Only the first is missing, and the others keep their order.
  expect(saved()).toEqual(before.slice(1));
  const again = (await game.open('pve/pvelinepanel', TYPE)) as pvelinepanel;
  // The cell is found by the identity of the general's object, not by its place, as the order of
  // the list may differ on reopening.
  const cell = again.generals.getListItem([0, 1, 2, 3, 4, 5, 6].find((i) => again.generals.getGeneral(i) === fresh)!)!;
  cell.onClickEvent();
  await game.tap('okbtn');
  await game.run(1);
  expect(saved()).toContain(fresh.igeneralinsid);
  expect(again.isReqSuccess).toBe(true);
});

test('whoever knows his foe sees him in the order in which he fights, and need not say twice that he skips the fight', async () => {
  const game = await play({ level: 30, chapter: 4, items: generals });
  const type = LINEUP_GENERAL_TEAM_LEAGUE_BATTLE;
  const panel = (await game.open('pve/pvelinepanel', type)) as pvelinepanel;
  // The foe's row isn't there until showFoe is called.
  expect(game.node('foeline')).toBeNull();
  panel.showFoe(monsterFoes('100011|100012|900003'));
  const shown = panel.foe.heads.filter(({ node }) => node.active);
  // Heads carry the general whose face a monster wears, so the monster ids are translated through
  // the table before comparing.
  expect(shown.map((head) => head.getPetId())).toEqual(
    [100011, 100012, 900003].map((id) => Number(getMonsterCF(id)!.general_id)),
  );
  panel.newGuideSelectPetOpe(0);
  await game.tap('toggleSkipFight');
  await game.tap('okbtn');
  await game.run(1);
  // The skip choice outlives the panel, but the foe does not: opened again without showFoe, the
  // row is gone.
  const again = (await game.open('pve/pvelinepanel', type)) as pvelinepanel;
  expect([again.toggleSkipFight.checked, game.node('foeline')]).toEqual([true, null]);
});

test('a foe is known by his own name, and of one whom the server keeps to itself nothing is said', async () => {
  const game = await play({ level: 30, chapter: 4, items: generals });
  const panel = (await game.open('pve/pvelinepanel', TYPE)) as pvelinepanel;
  // A stale search target is set on purpose. If showFoe didn't replace it, the answer would be
  // filed under 1_8 and the second check would fail.
  setCurSearchUin('1_8');
  const [{ zone, uin }] = neighbours(1);
  const known = (player: string) => getCurOtherTeamInfo(OtherTeamDataType.Other_All, player) !== null;
  // First a neighbour whom the server describes, then a number it gives no team for. In both cases
  // the toast must stay empty, so an unknown foe isn't reported as an error.
  for (const [suin, isKnown] of [
    [uin, true],
    ['77', false],
  ] as const) {
    panel.showFoe({ izoneid: zone, suin });
    await game.run(1);
    expect([known(`1_${suin}`), known('1_8'), game.node('foeline/pvelinehead') !== null, game.toast()]).toEqual([
      isKnown,
      false,
      isKnown,
      '',
    ]);
  }
});

test.each([
  ['okbtn', true],
  ['cancelbtn', false],
])('whoever leaves a changed line-up is asked, and it is kept or dropped: %s', async (answer, keeps) => {
  const game = await play({ level: 30, chapter: 4, items: generals });
  const panel = (await game.open('pve/pvelinepanel', TYPE)) as pvelinepanel;
  const before = saved();
  // Takes the second general out, which makes the line differ from the saved one and so brings up
  // the question on closing.
  await game.tap('pvelineitem', 1);
  await game.tap('btnclose');
  expect([panel.isShowing(), game.node('yesnocommonpanel') !== null]).toEqual([true, true]);
  await game.tap(answer);
  await game.run(1);
  // Nobody has confirmed a fight.
  expect([panel.isShowing(), panel.isReqSuccess, game.node('yesnocommonpanel')]).toEqual([false, false, null]);
  // With before = [a, b, c], 'okbtn' leaves [a, c] and 'cancelbtn' leaves [a, b, c].
  expect(saved()).toEqual(keeps ? before.filter((_, i) => i !== 1) : before);

  // Either answer settles the matter: an untouched line-up closes without a question.
  await game.open('pve/pvelinepanel', TYPE);
  await game.tap('btnclose');
  expect([panel.isShowing(), game.node('yesnocommonpanel')]).toEqual([false, null]);
});

/** A finger that is seen so many times on its way; the world's middle is 0, 0. */
function drag(from: Node, to: Point, steps: number): void {
  const { x, y } = from.toWorld({ x: 0, y: 0 });
  const touch = (type: TouchKind, share: number) => input.touch(type, 0, x + (to.x - x) * share, y + (to.y - y) * share);
  touch('touchstart', 0);
  // With one step the finger jumps straight to its goal in a single move; with nine it passes
  // through each ninth of the way.
  for (let i = 1; i <= steps; i++) touch('touchmove', i / steps);
  touch('touchend', 1);
}

test('whoever has exchanged people among the formations is asked, too; looking at another one changes nothing', async () => {
  const game = await play({ level: 30, chapter: 4, items: generals });
  const panel = (await game.open('common/embattlepanel', TYPE)) as embattlepanel;
  const [first, second, ...others] = saved();
  // Tapping two heads one after the other exchanges them.
  for (const i of [0, 1]) panel.slots[i].onHeadClicked();
  // One that isn't learned yet is in view.
  panel.selectEmbattlePanelItem(getAllEmbattleData(TYPE)!.find(({ auraDB, aura_id }) => !auraDB && aura_id !== '0')!);
  await game.tap('embattlepanel/btnclose');
  await game.tap('okbtn');
  await game.run(1);
  // The exchange is saved, while the formation stays 0: having an unlearned one in view must not
  // choose it.
  expect([saved(), getTeamGeneralAuraID(TYPE), panel.isShowing()]).toEqual([[second, first, ...others], 0, false]);
});

test('signs tell who beats the foe whom he meets, also while somebody is still in the air', async () => {
  const game = await play({ level: 30, chapter: 4, items: generals });
  const panel = (await game.open('pve/pvelinepanel', TYPE)) as pvelinepanel;
  const { slots } = panel;
  // Before water.
  const [FIRE, WOOD] = [2, 3];
  // The foe below has element 1, so the sign follows from the element of whoever stands at the
  // place; elements other than these two give no sign.
  const expected = (place: number) =>
    ({ [FIRE]: 'fears', [WOOD]: 'beats' })[elementOf(getGeneralDb(slots[place].getPetId())!.iid)] ?? '';
  const signs = () => slots.map(({ beatsnode, fearsnode }) => (beatsnode.active ? 'beats' : fearsnode.active ? 'fears' : ''));
  const foe = { general: 20001, quality: 1, element: 1 };
  // A foe far too strong for anybody: signs depend on elements, not on who would win.
  panel.showFoe([{ ...foe, strength: 1e9 }]);
  expect(signs()).toEqual(slots.map((_, place) => expected(place)));
  // Beating, fearing and neither must all occur in this line, or the comparisons would prove
  // little.
  expect(new Set(signs()).size).toBe(3);

  // So weak a foe falls to the first of them, but who comes after him wants to know, too.
  panel.showFoe([{ ...foe, strength: 1 }]);
  expect(signs()).toEqual(slots.map((_, place) => expected(place)));
  for (const place of [1, 4]) {
    const [first, ...others] = signs();
    // The signs expected after the exchange. For place 4, others[3] comes to the front and the
    // first one's sign takes its index, while the rest stay put.
    const exchanged = [others[place - 1], ...others.with(place - 1, first)];
    const [from, to] = [place, 0].map((i) => slots[i].node.toWorld({ x: 0, y: 0 }));
    input.touch('touchstart', 0, from.x, from.y);
    for (const share of [0.3, 0.6, 1]) input.touch('touchmove', 0, from.x + (to.x - from.x) * share, to.y);
    // Checked before the finger is lifted: the signs must already follow the exchange that is only
    // hinted at.
    expect(signs()).toEqual(exchanged);
    input.touch('touchend', 0, to.x, to.y);
    await game.run(0.5);
    // Dropping must settle on the same picture, also after the animation had time to end.
    expect(signs()).toEqual(exchanged);
  }
  panel.showFoe(null);
  expect(signs().join('')).toBe('');
});

test.each([1, 2, 9])('generals are dragged from place to place, however hasty the finger (%i steps)', async (steps) => {
  const game = await play({ level: 30, chapter: 4, items: generals });
  const { slots, generals: others } = (await game.open('pve/pvelinepanel', TYPE)) as pvelinepanel;
  const line = () => slots.slice(0, 3).map((slot) => slot.getPetId());
  const middle = (node: Node) => node.toWorld({ x: 0, y: 0 });
  const [a, b, c] = line();
  // Each row is a start, a goal and the line expected afterwards, and each begins with the line
  // the one before left. In turn: an exchange, a removal to the list, a move to an empty place,
  // another exchange, and a drop where nothing takes the general, which sends him back.
  const ways: [number, Point, number[]][] = [
    [0, middle(slots[2].node), [c, b, a]],
    [2, middle(others.node), [c, b, 0]],
    [0, middle(slots[2].node), [0, b, c]],
    [2, middle(slots[1].node), [0, c, b]],
    [1, { x: 0, y: 340 }, [0, c, b]],
  ];
  for (const [from, to, after] of ways) {
    // The drag begins on the head inside the holder, not on the slot's own node.
    drag(slots[from].headholder.children[0], to, steps);
    await game.run(0.5);
    expect(line()).toEqual(after);
  }
});

test('whoever is chosen next goes to the place that was tapped, however often', async () => {
  const game = await play({ level: 30, chapter: 4, items: generals });
  const { slots, generals: others } = (await game.open('pve/pvelinepanel', TYPE)) as pvelinepanel;
  for (const slot of slots.slice(0, 3)) slot.onClickEvent();
  for (const times of [1, 2]) {
    // The place is tapped once and then twice more. It must stay marked each time, so a repeated
    // tap doesn't switch the mark off.
    for (let i = 0; i < times; i++) slots[2].onClickEvent();
    expect([slots[0].bEffClicked, slots[2].bEffClicked]).toEqual([false, true]);
  }
  await game.run(0.5);
  // The first of the top five in the list who stands nowhere in the line; a general already placed
  // would not show where a newcomer goes.
  const free = [0, 1, 2, 3, 4].find((i) => !slots.some((slot) => slot.getPetId() === others.getGeneral(i)!.igeneralinsid))!;
  others.getListItem(free)!.onClickEvent();
  expect(slots[2].getPetId()).toBe(others.getGeneral(free)!.igeneralinsid);
});

test('professions can be told apart while a team is chosen; it stays as it is, and so does the filter', async () => {
  const everybody = Object.fromEntries(Array.from({ length: 12 }, (_, i) => [20_001 + i, 1]));
  const game = await play({ level: 30, chapter: 4, items: everybody });
  const panel = (await game.open('pve/pvelinepanel', TYPE)) as pvelinepanel;
  const { slots, generals: list } = panel;
  const line = () => slots.map((slot) => slot.getPetId());
  const listed = () => Array.from({ length: list.getListCount() }, (_, i) => list.getGeneral(i)!.iid);
  const [team, all] = [line(), listed()];
  const guards = all.filter((id) => getNumberValue('petbase', id, 'profession_type') === 2);
  await game.tap('petfilter');
  // A finger beside the words takes nobody from behind them.
  const menu = list.filterpanel!;
  const { width, height } = menu;
  // Points 2 inside the left, right and lower edges, where a gap in the menu would let the touch
  // through to the generals behind.
  for (const [x, y] of [
    [2 - width / 2, 0],
    [width / 2 - 2, height / 4],
    [0, 2 - height / 2],
  ])
    expect(menu.contains(nodeAt(menu.toWorld({ x, y }))!)).toBe(true);
  await game.tap('petprofession2');
  // The filter narrows the list, leaves the team alone and closes the menu.
  expect([listed(), line(), menu.active]).toEqual([guards, team, false]);
  await game.tap('petfilter');
  await game.tap('pvelineitem', 0);
  // A tap on the first place empties it and closes the open menu, too, without a profession being
  // chosen.
  expect([listed(), line(), menu.active]).toEqual([guards, [0, ...team.slice(1)], false]);
  // As it comes back from the formations.
  panel.loadInfo();
  // Loading brings back the saved team, so the emptied place is filled again, but the filter
  // holds.
  expect([listed(), line()]).toEqual([guards, team]);
  panel.hide();
  await game.run(1);
  await game.open('pve/pvelinepanel', TYPE);
  // A newly opened panel starts unfiltered.
  expect([listed(), line()]).toEqual([all, team]);
});

test('a formation is learned from its book, used, and raised with more of them', async () => {
  const game = await play({ level: 30, chapter: 4, items: { ...generals, [BOOK]: 9, [OTHER_BOOK]: 1 } });
  const panel = (await game.open('common/embattlepanel', TYPE)) as embattlepanel;
  const choice = getAllEmbattleData(TYPE)!.find(({ itemCF }) => itemCF?.iitemid === BOOK)!;
  const formation = Number(choice.aura_id);
  const hasNews = dots['pvelinepanel/linebtn'];
  expect(hasNews()).toBe(true);
  // A formation whose book isn't owned: promoting must answer with a toast instead of a request.
  panel.selectEmbattlePanelItem(getAllEmbattleData(TYPE)!.find(({ itemCF, itemAmount }) => itemCF && !itemAmount)!);
  await game.tap('btnPromote');
  expect(game.toast()).toContain('还没有这张阵图');
  panel.selectEmbattlePanelItem(choice);
  await game.tap('btnPromote');
  await game.run(1);
  // Learning costs one book of nine and starts at level 1.
  expect([getAuraDbMap()?.[formation]?.shlvl, game.item(BOOK)]).toEqual([1, 8]);
  // The news stays, because the other book still teaches a formation that isn't learned.
  expect([hasNews(), game.node('embattlepanel')!.text.includes('可学习')]).toEqual([true, true]);

  // The row is fetched anew by its id, as the earlier one was read before the formation was
  // learned. Promoting a learned formation opens the panel of books.
  panel.selectEmbattlePanelItem(getAllEmbattleData(TYPE)!.find(({ aura_id }) => aura_id === choice.aura_id)!);
  await game.tap('btnPromote');
  const books = panelOf<embattleselectbookpanel>(panel, 'common/embattleselectbookpanel')!;
  await game.tap('embattleselectbookpanelitem', 0);
  expect(books.caculateAddValue()).toBeGreaterThan(0);
  // There is nothing to slide for one that is ticked no more.
  await game.tap('embattleselectbookpanelitem', 0);
  expect([books.caculateAddValue(), game.node('slider')]).toEqual([0, null]);
  await game.tap('embattleselectbookpanelitem', 0);
  await game.tap('btnUse');
  await game.run(1);
  // A tick proposes enough books for the next level if the stock allows, so using them must raise
  // it.
  expect(getAuraDbMap()?.[formation]?.shlvl).toBeGreaterThan(1);
  expect(game.item(BOOK)).toBeLessThan(8);
  // The other formation's book goes into this one.
  await game.tap('embattleselectbookpanelitem', 1);
  await game.tap('btnUse');
  await game.run(1);
  books.hide();
  await game.run(1);
  // With the other book spent on raising this formation, nothing is left to learn from, and both
  // the dot and the label disappear.
  expect([game.item(OTHER_BOOK), hasNews(), game.node('embattlepanel')!.text.includes('可学习')]).toEqual([0, false, false]);

  await game.tap('btnSaveEmbattle');
  await game.run(1);
  expect(getTeamGeneralAuraID(TYPE)).toBe(formation);
});

test('where only some may go, nobody is sent to a place beyond theirs', async () => {
  const game = await play({ level: 30, chapter: 6, items: generals });
  const panel = (await game.open('pve/pvelinepanel', TYPE, ATTR_CATEGORY_ALL, 3)) as pvelinepanel;
  // Three places are open, so three rings are active in each of the two sets.
  expect(panel.rings.map((rings) => rings.filter(({ active }) => active).length)).toEqual([3, 3]);
  const line = () => panel.slots.map((slot) => slot.getPetId());
  const before = line();
  await game.tap('linebtn');
  await game.run(1);
  const { slots } = panelOf<embattlepanel>(panel, 'common/embattlepanel')!;
  // Tries to exchange the first with the fourth place, which lies beyond the limit of 3;
  // afterwards the line must be as before.
  for (const i of [0, 3]) slots[i].onHeadClicked();
  await game.tap('btnSaveEmbattle');
  await game.run(1);
  expect([before.filter(Boolean).length, line()]).toEqual([3, before]);
});

test('before the fight a point at the line-up tells of somebody who would do better', async () => {
  const game = await play({ level: 30, chapter: 4, items: generals });
  const answers: boolean[] = [];
  await game.open('pve/pvelevelinfopanel', false);
  const own = ownGenerals().sort((a, b) => b.iscore - a.iscore);
  const line = getOnLineList(TYPE)!;
  for (const order of [own, [...own].reverse()]) {
    // The line is written straight into the client's data, first with the strongest and then with
    // the weakest in front; no request is involved.
    for (const place of [1, 2, 3, 4, 5]) line[place] = create(TTeamGeneralDbSchema, { iid: order[place - 1]?.igeneralinsid });
    // Dots don't follow at once, so time must pass before each is read.
    await game.run(1.3);
    answers.push(game.hasDot('linebtn'));
  }
  expect(answers).toEqual([false, true]);
});

test('guards that the battlefield asks for can’t be left out; when they got lost on their way, leaving sends them again', async () => {
  const game = await play({ level: 30, chapter: 4, items: generals });
  const panel = (await game.open('pve/pvelinepanel', LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND)) as pvelinepanel;
  await game.tap('btnclose');
  // With nobody lined up the panel refuses to close and says why.
  expect(game.toast()).toBe(getTips('lineempty'));
  panel.fill();
  await game.offline(() => game.tap('okbtn'));
  // A failed request leaves the panel open with the team still in it, so nothing chosen is lost.
  expect([game.toast(), panel.isShowing()]).toEqual([getTips('networkerror'), true]);
  await game.tap('btnclose');
  await game.run(1);
  // The second attempt to leave sends the team without a question, and the guards are then on
  // record.
  expect([panel.isShowing(), Boolean(getOnLineList(LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND))]).toEqual([false, true]);
});
