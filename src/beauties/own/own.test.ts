/*
 * Plays the beauties' court through the game harness: a test starts a game with chosen items,
 * reaches a scene by taps or by its name, and checks texts, toasts, scene data and records.
 * Several tests write straight into the record that getBeautyDb returns or into the item counts,
 * then act, so the game reads the changed value. Widgets that are tried on their own are mounted
 * on the running stage with put. Steps within a test build on each other, because the scene, the
 * item counts and the collected events carry over.
 */
import { expect, test } from 'vitest';
import { enterCity } from '../../../tests/city';
import { play } from '../../../tests/game';
import { getBeautyDb, getUpdateTotalPower, mirror, setItemCount } from '../../data/datamanager';
import { GuideSceneType } from '../../data/guidekeys';
import { type BusEvent, postEvent, registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type Node, stage } from '../../engine';
import { loadPrefab } from '../../resources';
import { getCurrentSceneScript } from '../../shell/navigation';
import { shell } from '../../shell/shell';
import { toasts } from '../../shell/toasts';
import type { beautylist } from '../beautylist';
import type { beautyownscene } from './beautyownscene';
import type { beautyskintemplate } from './beautyskintemplate';
import { canSew, costumesOf } from './costumes';
import { getNextBeautyCfg } from './nextbeauty';

/**
 * Ids are no guide to the order in the court: the keeper has the lowest, yet the lampmaker is
 * expected before her.
 */
const [LAMPMAKER, KEEPER, DRUMMER, STILTS, ZITHER] = [30005, 30004, 30008, 30007, 30020];
type Game = Awaited<ReturnType<typeof play>>;

/**
 * Looked up anew at every call, so it belongs to whichever scene is current; the cast isn't
 * checked, and after a change of scene the result is another script.
 */
const court = () => getCurrentSceneScript() as beautyownscene;
const door = (index: number): Node => court().list.getListItem(index)!.node;
/** Taps one of several that bear the same name. */
async function tapOne(game: Game, node: Node | null): Promise<void> {
  // The harness finds its target by name, so the node bears a unique one for the length of the
  // lookup.
  const { name } = node!;
  node!.name = 'thisone';
  const done = game.tap('thisone');
  // Put back before the tap is awaited, so that handlers which run later meet the usual name. It
  // relies on game.tap finding the node in its synchronous part.
  node!.name = name;
  await done;
}
/**
 * Mounts a prefab on the current scene without the panel or button that would normally open it,
 * and lets a tenth of a second pass before handing out the component. The scene has to be entered
 * beforehand.
 */
async function put<T>(game: Game, path: string, name: string): Promise<T> {
  const node = (await loadPrefab(`prefabs/${path}`))();
  stage.scene!.addChild(node);
  await game.run(0.1);
  return node.getComponent(name) as T;
}

test('the court: lit doors lead inside, dark ones tell who is expected', async () => {
  const game = await enterCity({ items: { [KEEPER]: 1, [LAMPMAKER]: 1 } });
  await game.tap('beautybtn');
  await game.run(2);
  // House order decides, not the id: 30005 stands before 30004. Behind the two residents come two
  // entries without a beauty, 0 and -1; the dark door tapped next is the one at index 2.
  expect(court().itemDatas.map(({ beautyid }) => beautyid)).toEqual([LAMPMAKER, KEEPER, 0, -1]);
  expect([game.node('nextTips')?.text, getNextBeautyCfg(1)?.id]).toEqual([expect.stringContaining('她便会来'), DRUMMER]);
  await tapOne(game, door(2).getChild('house'));
  expect(game.toast()).toContain('还没结识');
  await game.tap('btnGalaxy');
  expect([game.toast(), stage.sceneName]).toEqual([expect.stringContaining('24级'), 'BeautyOwnScene']);
  // She takes no gifts from somebody she hardly knows.
  getBeautyDb(LAMPMAKER)!.shfavorlvl = 0;
  // Door 0 is the lampmaker's, whose favour level has just been set to 0.
  await tapOne(game, door(0).find('btngive'));
  expect(game.toast()).toContain('再熟一些');
  await tapOne(game, door(1).getChild('house'));
  await game.run(2);
  // The house learns from the scene data whose it is and where to return to: door 1 hands over the
  // keeper's id.
  expect([stage.sceneName, shell.SceneData.type, shell.SceneData.fromscene]).toEqual([
    'BeautyHouseScene',
    KEEPER,
    'BeautyOwnScene',
  ]);
});

test('only whoever has a date for the player says that she waits', async () => {
  const game = await play({ items: { [LAMPMAKER]: 1 } });
  // Favour is set before the scene is entered, and the scene is entered again for each value, so
  // the sign is judged on a fresh court.
  const waits = async (favour: number) => {
    getBeautyDb(LAMPMAKER)!.ifavor = favour;
    await game.go('BeautyOwnScene');
    return game.node('tipslab') !== null;
  };
  // Both sides of the threshold: 149 is still too little, 150 is enough. The awaits run one after
  // the other, so the second value can't disturb the first.
  expect([await waits(149), await waits(150)]).toEqual([false, true]);
});

// Each row holds a label, the owned ids, and the ids expected one and two places ahead. Counting
// starts behind the resident with the latest house, so with lampmaker and drummer the keeper's gap
// between them is passed over. Without a house order the last place stays -1 and nobody is
// announced.
test.each([
  ['nobody with a house', [ZITHER], [null, null]],
  ['the first two', [LAMPMAKER, KEEPER], [DRUMMER, STILTS]],
  ['a later one: whoever comes after her', [LAMPMAKER, DRUMMER], [STILTS, 30010]],
  ['the last of the court', [LAMPMAKER, 30025], [null, null]],
])('who moves in after %s', async (_who, owned, next) => {
  await play({ items: Object.fromEntries(owned.map((id) => [id, 1])) });
  // A missing config becomes null, because toEqual tells null from undefined.
  expect([1, 2].map((ahead) => getNextBeautyCfg(ahead)?.id ?? null)).toEqual(next);
});

test('gifts tell what they gave all generals, a guide leads to the first house', async () => {
  const game = await play({ items: { [LAMPMAKER]: 1 } });
  const data = { indeguideid: 46 };
  await game.go('BeautyOwnScene', { type: GuideSceneType.BeautyFirstGuide, data });
  // Counts the digit nodes of the power display, and gives 0 while it is hidden or hasn't been
  // made.
  const digits = () => (toasts.powerCtrl?.node.activeInHierarchy ? toasts.powerCtrl.digits.node.children.length : 0);
  // Gains of nothing but zeros must not bring up the display.
  postEvent(userEvent.upgradeBeautyGlamour, { 5: 0, 7: 0 });
  expect(digits()).toBe(0);
  // A gain of 40 has two digits, hence the 2 below; the zero beside it adds nothing.
  postEvent(userEvent.upgradeBeautyGlamour, { 5: 0, 7: 40 });
  // Nobody tells it again.
  expect([digits(), getUpdateTotalPower()]).toEqual([2, 0]);
  await game.run(1);
  expect(game.node('newguide')?.text).toContain('亮着灯的那间');
  await game.tap('tochArea');
  await game.run(2);
  expect([stage.sceneName, shell.SceneData.data]).toEqual(['BeautyHouseScene', { indeguideid: 5, guideStep: 1 }]);
});

test('the wardrobe: she tries on what stands in the middle, wears what is hers, and has the rest sewn', async () => {
  // Thirty pieces of 9000502 are exactly one sewing's worth, which is why none is left at the end.
  const game = await play({ items: { [LAMPMAKER]: 1, 3000501: 1, 9000502: 30 } });
  await game.go('BeautyOwnScene');
  const tried: unknown[] = [];
  // Collects what the wardrobe asks her to try on; the last element is what she shows now.
  registeNotificationCenter(userEvent.beautychangeskin, ({ data }: BusEvent<unknown>) => tried.push(data));
  const tab = await put<beautyskintemplate>(game, 'beauty/beautyskintemplate', 'beautyskintemplate');
  tab.showPanel(court(), LAMPMAKER);
  await game.run(0.3);
  expect([tab.skinunlocklab.text, tried.at(-1)]).toEqual(['已换上', { skinname: '01', showeffect: false, bShadow: false }]);
  tab.managerListXPos(2);
  tab.setCurData(2);
  await game.run(1.5);
  await game.tap('usebtn');
  // Names run one ahead of the ids in the record: shskinid 1 belongs to '02', and shskinid 2 to
  // '03'.
  expect([getBeautyDb(LAMPMAKER)?.shskinid, tab.skinunlocklab.text]).toEqual([1, '已换上']);
  expect(tried.at(-1)).toEqual({ skinname: '02', showeffect: true });
  // Scrolled to the last costume: only a shadow is shown until it has been sewn.
  tab.list.scrollToOffset({ x: 358 }, 0.2);
  await game.run(1.5);
  expect(tried.at(-1)).toEqual({ skinname: '03', showeffect: false, bShadow: true });
  // Sets the count itself before asking, so a call changes what the player owns.
  const isReady = (pieces: number) => {
    setItemCount(9000502, pieces);
    return canSew(costumesOf(LAMPMAKER).find(({ skin }) => skin === 2)!);
  };
  // The order matters beyond the comparison: 30 comes last and leaves enough pieces for the sewing
  // that follows.
  expect([29, 30].map(isReady)).toEqual([false, true]);
  await game.tap('activationbtn');
  // The new costume is presented first; a tap anywhere goes on.
  await game.run(1);
  await game.tap('beautyskinshow');
  await game.tap('usebtn');
  expect([getBeautyDb(LAMPMAKER)?.shskinid, game.item(9000502)]).toEqual([2, 0]);
});

test('the list: four orders, and no more than three go on an errand', async () => {
  const game = await play({ items: { [LAMPMAKER]: 1, [KEEPER]: 1, [DRUMMER]: 1, [ZITHER]: 1 } });
  await game.go('BeautyOwnScene');
  const list = await put<beautylist>(game, 'beauty/beautylist', 'beautylist');
  // Reads the list's data rather than its nodes, so it shows the order whether or not a row is
  // drawn.
  const shown = () => [0, 1, 2, 3].map((i) => list.list.getListData<{ beauty: number }>(i)?.beauty);
  // Favour level 3 is to put the drummer first under toggle3; the keeper's errand is to put her
  // last in the appointment list further down.
  getBeautyDb(DRUMMER)!.shfavorlvl = 3;
  getBeautyDb(KEEPER)!.bdispatch = true;
  list.showPanel(LAMPMAKER);
  await game.tap('toggle3');
  expect(shown()[0]).toBe(DRUMMER);
  await tapOne(game, list.list.getListItem(1)!.node);
  expect(list.beautyid).toBe(shown()[1]);

  const called: unknown[] = [];
  registeNotificationCenter(userEvent.putonappointbeauty, ({ data }: BusEvent<number>) => called.push(data));
  list.switchTab(0);
  list.showPanel(0, 'fairylandappointpanel');
  expect(shown()[3]).toBe(KEEPER);
  // One tap after another, as each changes the number of beauties on the errand. The keeper is in
  // the fourth row, so the first three are free to go.
  for (const i of [0, 1, 2]) await tapOne(game, list.list.getListItem(i)!.node.getChild('putonbtn'));
  // The events must carry the ids in the order of the taps, and the shared count must agree with
  // them.
  expect([called, mirror.appointBeautyCount]).toEqual([shown().slice(0, 3), 3]);
  await tapOne(game, list.list.getListItem(0)!.node.getChild('putoffbtn'));
  expect(mirror.appointBeautyCount).toBe(2);
});

test('the handbook shows everybody, and tells more of each', async () => {
  const game = await play({ level: 12, items: { [LAMPMAKER]: 1 } });
  await game.go('BeautyOwnScene');
  await game.tap('btnHandbook');
  await game.run(1);
  expect(game.node('beautyhandbookpanel')?.text).toContain('暮');
  await game.tap('btnclose');
  // Gives the panel half a second to close before it is looked up again.
  await game.run(0.5);
  expect(game.node('beautyhandbookpanel')).toBeNull();
});
