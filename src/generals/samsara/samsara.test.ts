/*
 * Plays whole visits to the clinic, the house of divination and the stage of the generals through
 * the game's own buttons, with a gateway answering. A test enters the city with a known stock,
 * taps nodes by name, lets game time run so that scenes, panels and answers can arrive, and then
 * compares what is shown with the data of the client. The helpers city and visit build the
 * starting point; what they return drives the rest of the test. Taps and pauses depend on each
 * other, so their order matters.
 */
import { expect, test } from 'vitest';
import { PlainServer } from '../../../gateway/doors/plain';
import { Gateway } from '../../../gateway/gateway';
import { enterCity } from '../../../tests/city';
import { getGeneralDb, getLoginDataOut, getOnLineList, ownGenerals } from '../../data/datamanager';
import { GuideSceneType } from '../../data/guidekeys';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  GENERAL_GOLD_LVL,
  GENERAL_LOCK_OP,
  ITEMID_DIVINE_JADE,
  ITEMID_FIVE_ELE_STONE,
  ITEMID_GENERAL_CLASS_UP,
  ITEMID_MONEY,
  ITEMID_SOUL_STONE,
  LINEUP_GENERAL_TEAM_PVE,
  type TGeneralDb,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCurrentSceneScript } from '../../shell/navigation';
import type { petsamsarascene } from './petsamsarascene';

const [WHITE, BLUE, PURPLE, GOLDEN, PUPIL] = [20_055, 20_021, 20_010, 20_001, 20_097];
/**
 * The amounts are the starting point of later sums: 500 soul stones become 480 after one rebirth,
 * and 130 five-element stones become 70 in the house of divination.
 */
const things = {
  [ITEMID_MONEY]: 1_000_000,
  [ITEMID_GENERAL_CLASS_UP]: 1000,
  [ITEMID_SOUL_STONE]: 500,
  [ITEMID_FIVE_ELE_STONE]: 130,
  [ITEMID_DIVINE_JADE]: 1,
};
const company = { [WHITE]: 3, [BLUE]: 3, [PURPLE]: 2, [GOLDEN]: 2, [PUPIL]: 1 };

/**
 * Reads the owned generals afresh at each call, so a list taken before a dismissal or an exchange
 * doesn't follow it. Here iid is the kind, which several generals can share.
 */
const all = (id: number) => ownGenerals().filter(({ iid }) => iid === id);
/**
 * In a line-up iid is the general's own number, not his kind as in all above. That is why the
 * results can go to getGeneralDb and be compared with igeneralinsid.
 */
const onStage = () => Object.values(getOnLineList(LINEUP_GENERAL_TEAM_PVE)!).map(({ iid }) => iid);

const city = (Server?: typeof Gateway) =>
  enterCity({ level: 40, chapter: 5, stage: 1, items: { ...things, ...company } }, Server);

/** Into the clinic by its door, or as a guide leads there. */
async function visit(guide = 0) {
  const game = await city();
  if (guide) await game.go('PetSamsaraScene', { type: GuideSceneType.PetSamsaraFirstGuide, data: { indeguideid: guide } });
  else await game.tap('altarbtn');
  // The scene has to be there before its script is fetched; fetched earlier, it would still be
  // that of the city.
  await game.run(2);
  const scene = getCurrentSceneScript() as petsamsarascene;
  /** Taps somebody's head in the list, wherever he is. */
  const choose = async ({ igeneralinsid }: TGeneralDb) => {
    const { petlist: list } = scene;
    const places = Array.from({ length: list.getListDataNum() }, (_, i) => i);
    const at = places.find((i) => list.getListData<{ data: TGeneralDb }>(i)!.data.igeneralinsid === igeneralinsid)!;
    // Four heads make a row, so place 9 scrolls to row 2. Only then is the head asked for.
    list.setListStartIndex(Math.floor(at / 4));
    await game.run(0.5);
    const head = scene.headAt(at)!;
    // Heads share one name and taps go by name, so the wanted one gets a name of his own for a
    // moment. Without the old name back, a second choice could hit the wrong head.
    head.name = 'wanted';
    await game.tap('wanted');
    head.name = 'pethead';
  };
  return { ...game, scene, choose };
}

// One coin decides: 20,000 are enough for the step to gold, 19,999 aren't, with everything else
// equal.
test.each([
  ['can become golden', 20_000, true],
  ['could, if the coins sufficed', 19_999, false],
])('the clinic calls from the city when somebody who fights %s', async (_, money, calls) => {
  const items = { [ITEMID_MONEY]: money, [ITEMID_GENERAL_CLASS_UP]: 20, [PUPIL]: 1, [PURPLE]: 1, [BLUE]: 2 };
  const game = await enterCity({ level: 40, chapter: 5, stage: 1, items });
  expect(game.hasDot('altarbtn')).toBe(false);
  // Before this the dot is off even with enough coins, because the pupil is owned but doesn't
  // fight. Place 1 of the line-up takes his own number, not his kind.
  const mindexidlist = { 1: all(PUPIL)[0].igeneralinsid };
  ask(cmd.CMD_LINEUP_GENERAL_TEAM, { itype: LINEUP_GENERAL_TEAM_PVE, mindexidlist, iauraid: 0 });
  await game.run(2);
  expect(game.hasDot('altarbtn')).toBe(calls);
  await game.tap('altarbtn');
  await game.run(2);
  expect(game.hasDot('woodbtn')).toBe(calls);
});

test('weak generals go home by the dozen, precious ones after a question, and locked ones when they are unlocked', async () => {
  const game = await visit();
  const { dismissing } = game.scene;
  await game.tap('decomposeselectbtn');
  // With nobody chosen, the button answers with a message instead of a preview.
  await game.tap('dismissbtn');
  expect(game.toast()).toContain('请先放入刺客');
  await game.tap('quicklyputbtn');
  const weak = [...all(WHITE), ...all(BLUE)].map(({ igeneralinsid }) => igeneralinsid);
  expect(dismissing.chosen).toEqual(expect.arrayContaining(weak));
  // Those on stage aren't sent away by the quick way, nor by any other.
  const first = getGeneralDb(onStage()[0])!;
  expect(dismissing.chosen).not.toContain(first.igeneralinsid);
  const [purple] = all(PURPLE);
  await game.choose(purple);
  await game.tap('cancelbtn');
  expect(dismissing.chosen).not.toContain(purple.igeneralinsid);
  await game.choose(purple);
  await game.tap('okbtn');
  expect(dismissing.chosen).toContain(purple.igeneralinsid);
  // The lock is set both in the client's data and in the server's, so that the two agree when the
  // unlocking is asked for. The list must then be refreshed to know of it.
  first.ilockflag = game.gateway.everyone(1)[0].general(first.igeneralinsid).ilockflag = GENERAL_LOCK_OP;
  game.scene.refreshList();
  await game.choose(first);
  await game.tap('okbtn');
  expect([dismissing.chosen.includes(first.igeneralinsid), onStage().includes(first.igeneralinsid)]).toEqual([true, false]);

  // The list is kept for its length, which is needed after the dismissal has left chosen empty.
  // This works as long as chosen is replaced and not emptied in place.
  const leaving = dismissing.chosen;
  const [owned, money] = [ownGenerals().length, game.item(ITEMID_MONEY)];
  // The first tap spends and returns nothing, as the unchanged money shows; the second, on a
  // button of the same name, sends them home.
  await game.tap('dismissbtn');
  expect(game.item(ITEMID_MONEY)).toBe(money);
  await game.tap('dismissbtn');
  expect(game.node('pvetrophypanel')?.text).toContain('遣散返还');
  expect([ownGenerals().length, dismissing.chosen]).toEqual([owned - leaving.length, []]);
  await game.tap('confirmbtn');
  expect(game.node('lbltitle')?.text).toContain(`:${owned - leaving.length}/`);
});

test('somebody who is needed leaves his line-ups only when the player agrees', async () => {
  const game = await visit();
  await game.tap('rebirthselectbtn');
  const first = getGeneralDb(onStage()[0])!;
  await game.choose(first);
  // Until the question is answered, he is neither chosen nor off the stage.
  expect([game.scene.rebirthing.chosen, game.node('yesnocommonpanel')?.text]).toEqual([[], expect.stringContaining('在阵上')]);
  await game.tap('okbtn');
  expect([game.scene.rebirthing.chosen, onStage().includes(first.igeneralinsid)]).toEqual([[first.igeneralinsid], false]);
  // A tap on the chosen general takes him out again.
  await game.tap('petdismissitem');
  expect(game.scene.rebirthing.chosen).toEqual([]);
  const [purple] = all(PURPLE);
  await game.choose(purple);
  await game.tap('rebirthbtn');
  await game.tap('dismissbtn');
  expect(getGeneralDb(purple.igeneralinsid)).toMatchObject({ shlvl: 1, shclasslvl: 0 });
  // 500 soul stones less the price of 20 leave 480.
  expect([game.item(ITEMID_SOUL_STONE), game.node('pvetrophypanel')?.text]).toEqual([480, expect.stringContaining('重生返还')]);
  // There is nothing left that he could forget.
  await game.tap('confirmbtn');
  expect(game.scene.rebirthing.listed.map(({ igeneralinsid }) => igeneralinsid)).not.toContain(purple.igeneralinsid);
});

test('a guide shows what the first one would leave, sends nobody home, and leads back', async () => {
  const game = await visit(20);
  const [owned, money] = [ownGenerals().length, game.item(ITEMID_MONEY)];
  const places: string[] = [];
  for (let step = 1; step <= 5; step++) {
    await game.run(1);
    // A step shows one of two nodes to tap, depending on how it points.
    const target = game.node('nomaskclicknode') ? 'nomaskclicknode' : 'tochArea';
    const { x, y } = game.node(target)!;
    places.push(`${Math.round(x)}|${Math.round(y)}`);
    await game.tap(target);
    await game.run(1);
    // The third step opens the preview and the fourth hides it, so it may be seen after the third
    // alone.
    expect(game.node('petdismissprivilegepanel') !== null).toBe(step === 3);
  }
  // Five different positions prove that the finger moved on at each step and didn't stay where it
  // was.
  expect(new Set(places).size).toBe(5);
  await game.run(2);
  expect([game.scene.isValid, ownGenerals().length, game.item(ITEMID_MONEY)]).toEqual([false, owned, money]);
  // The finger that points there to newcomers has nothing more to say.
  await game.go('PetSamsaraScene');
  // Starting this lesson has already set the guide value that the hint for newcomers checks, so a
  // plain visit shows no finger.
  expect(game.node('decomposeselectbtn/click')).toBeNull();
});

test('a guide shows how one general is made of others', async () => {
  const game = await visit(45);
  const { composing } = game.scene;
  const [pupil] = all(PUPIL);
  const given = all(BLUE).concat(all(PURPLE));
  const next = async () => {
    await game.run(1);
    await game.tap('tochArea');
    await game.run(1);
  };
  // Two steps: the filter for wood, then the recipe. The first place is filled after them without
  // any tap, so picking begins at place 1.
  await next();
  await next();
  expect(composing.recipe).toMatchObject({ petid: PUPIL, qualitylv: GENERAL_GOLD_LVL });
  expect(composing.countAt(0)).toBe(1);
  for (const place of [1, 2]) {
    await next();
    // With too few chosen, the lesson asks again.
    if (place === 2) {
      await game.tap('comfirmbtn');
      expect(game.toast()).toContain('刺客还不够');
      // The panel is opened again 0.2 seconds after the message; the pause must outlast that.
      await game.run(1);
      // The cross leads out of it; whoever then chooses by himself is led on.
      await game.tap('btnclose');
      await game.run(1);
      expect(game.node('upgradechoosepetpanel')).toBeNull();
      await game.tap('addpetbtn');
      await game.run(1);
    }
    // The cells are looked up anew in each round, and the first unchecked one is taken, so nobody
    // is tapped twice and thereby taken out again.
    for (let i = 0; i < composing.needAt(place); i++) {
      const cells = game.node('upgradechoosepetpanel');
      expect(cells).not.toBeNull();
      const free = getCurrentSceneScript()!.node.find('upgradechoosepetpanel')!.getComponentsInChildren('upgradeitem');
      const cell = free.find((each) => !(each as unknown as { getIsCheck(): boolean }).getIsCheck())!;
      cell.node.name = 'wanted';
      await game.tap('wanted');
      cell.node.name = 'upgradeitem';
    }
    await game.tap('comfirmbtn');
    expect(composing.countAt(place)).toBe(composing.needAt(place));
  }
  await next();
  await game.tap('okbtn');
  await game.run(3);
  // The pupil keeps his own number and changes in quality, so he can still be found by it. Three
  // of the others are used up.
  expect(getGeneralDb(pupil.igeneralinsid)).toMatchObject({ iid: PUPIL, shqualitylvl: GENERAL_GOLD_LVL });
  expect(given.filter(({ igeneralinsid }) => getGeneralDb(igeneralinsid)).length).toBe(given.length - 3);
  expect(game.node('drawgeneral1')).not.toBeNull();
  await game.tap('drawgeneral1');
  await game.run(2);
  await game.tap('drawgeneral1');
  await game.run(1);
  expect(game.node('commonawardpanel')?.text).toContain('材料返还');
});

test('from a full camp the way leads straight to where people go home', async () => {
  const game = await city();
  commpanelmanager.showCampIsFull(getCurrentSceneScript(), 'MainScene');
  await game.run(1);
  await game.tap('cancelbtn');
  await game.run(1);
  expect(game.node('lbltitle')?.text).toContain(`:${ownGenerals().length}/`);
});

// Both servers must lead to the same story, down to the stones that are left.
test.each([Gateway, PlainServer])('in the house of divination somebody else comes, and is kept or not (%o)', async (Server) => {
  const game = await city(Server);
  const mindexidlist = Object.fromEntries(all(PURPLE).map(({ igeneralinsid }, i) => [i + 1, igeneralinsid]));
  // The purple ones are put on stage first, so that the end can show that the newcomer inherits
  // the place.
  ask(cmd.CMD_LINEUP_GENERAL_TEAM, { itype: LINEUP_GENERAL_TEAM_PVE, mindexidlist, iauraid: 0 });
  await game.run(0.5);
  await game.go('DivinationScene');
  await game.tap('btn_assassin');
  await game.run(1);
  await game.tap('btnHelp');
  expect(game.node('commonhelppanel')?.text).toContain('五行石');
  await game.tap('btnclose');
  await game.run(0.5);
  // Chooses a purple general by his own number, since the panel may offer other kinds too, and
  // returns that number for the later checks.
  const pick = async () => {
    await game.tap('leftbg');
    await game.run(0.5);
    const panel = getCurrentSceneScript()!.node.find('upgradechoosepetpanel')!;
    const cells = panel.getComponentsInChildren('upgradeitem') as unknown as { getPetUid(): number; node: { name: string } }[];
    const cell = cells.find((each) => all(PURPLE).some(({ igeneralinsid }) => igeneralinsid === each.getPetUid()))!;
    cell.node.name = 'wanted';
    await game.tap('wanted');
    cell.node.name = 'upgradeitem';
    await game.tap('comfirmbtn');
    return cell.getPetUid();
  };
  const id = await pick();
  await game.tap('btnconvert');
  // The offer that waits for a decision, or undefined when there is none. Until it is accepted,
  // the general himself stays as he was.
  const offered = () => Object.values(getLoginDataOut('mallcachegeneral')!)[0]?.iid;
  expect([getGeneralDb(id)!.iid, offered()]).toEqual([PURPLE, expect.any(Number)]);
  await game.tap('btncancel');
  expect([getGeneralDb(id)!.iid, offered()]).toEqual([PURPLE, undefined]);
  await game.tap('btnconvert');
  // While an exchange waits for a decision, the tab can't be left.
  await game.tap('btn_divination');
  await game.tap('cancelbtn');
  // Read before the acceptance, to compare with the general afterwards: same own number, new kind,
  // same place on stage. Both exchanges together take 60 stones, 130 to 70.
  const wanted = offered();
  await game.tap('btnok');
  expect([getGeneralDb(id)!.iid, game.item(ITEMID_FIVE_ELE_STONE), onStage().includes(id)]).toEqual([wanted, 70, true]);
  await game.run(1);
  expect(game.node('drawgeneral1')).not.toBeNull();
});

test('from the stage of the generals one is sent home with what he has cost', async () => {
  const game = await city();
  await game.go('PetMainScene');
  const scene = getCurrentSceneScript() as unknown as { curpetuid: number; changePet(next: boolean): void };
  // Those in the line-up can't be sent home from here, so the scene is turned on to somebody who
  // is free. Without such a general the loop wouldn't end.
  while (onStage().includes(scene.curpetuid)) {
    scene.changePet(true);
    await game.run(1);
  }
  // The number is copied now, because the general can't be looked up through the scene once he is
  // gone.
  const { curpetuid: id } = scene;
  await game.tap('btnDissolution');
  await game.run(1);
  expect(game.node('petdissolutionpanel')?.text).toMatch(/信物 x\d+ .*x10000/);
  await game.tap('dispatchbtn');
  await game.tap('okbtn');
  await game.run(1);
  expect([getGeneralDb(id), game.toast()]).toEqual([null, expect.stringContaining('后会有期')]);
});
