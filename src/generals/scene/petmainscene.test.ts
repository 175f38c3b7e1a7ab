/*
 * Plays the generals' stage through its buttons and strokes against a gateway run within the test.
 * `enterCamp` goes there from the city with a fixed set of belongings and returns the game
 * together with the scene, the gateway's own record of the player and a few gestures; tests that
 * need another start enter by `play` or `enterCity` themselves. Many tests read the client's data
 * and then the gateway's, so that a change shown but not stored is noticed. Time passes only
 * through `run` and the helpers built on it, so a tap that isn't awaited leaves the scene in the
 * middle of a movement.
 */
import { describe, expect, it, vi } from 'vitest';
import { PlainServer } from '../../../gateway/doors/plain';
import { Gateway } from '../../../gateway/gateway';
import { neighbours } from '../../../gateway/world/people';
import { enterCity } from '../../../tests/city';
import { play } from '../../../tests/game';
import { quickest } from '../../../tests/quickest';
import type { beautylistitem } from '../../beauties/beautylistitem';
import type { item } from '../../common/item';
import { getBeautyIdByFetterPet, getStringValue, getTips, getVipPrivilegeCF } from '../../data/configdata';
import { petType } from '../../data/constants';
import {
  getBeautyDb,
  getGeneralDb,
  getItemName,
  getLoginDataOut,
  getOnLineList,
  getProfileDb,
  getRolePicUrl,
  getUin,
  ownBeauties,
  ownGenerals,
  setItemCount,
} from '../../data/datamanager';
import { GuideSceneType } from '../../data/guidekeys';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Button, type ScrollView } from '../../engine';
import { topmost } from '../../engine/driver';
import { input } from '../../engine/input';
import {
  GENERAL_LOCK_OP,
  ITEMID_GENERAL_EXP_STUFF,
  ITEMID_GENERAL_PULP_WASHING,
  ITEMID_GENERAL_PULP_WASHING_HIGH,
  ITEMID_LVL_EXP_EQUIPMENT,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
  ITEMID_TALENT_POINT,
  LINEUP_GENERAL_TEAM_PVE,
} from '../../proto';
import { viewLineUpTeam } from '../../shell/gamerules';
import { CommSkipScene } from '../../shell/gates';
import { getCurrentSceneScript } from '../../shell/navigation';
import { resmanager } from '../../shell/resmanager';
import type { pet } from '../pet';
import type { petmainscene } from './petmainscene';

/**
 * Added to a general's id it gives the item id of his keepsakes: 20009 + 60000 = 80009.
 */
const KEEPSAKES = 60_000;
/** He has no bonds. */
const LONER = 20_067;
/** Beauties care for both. */
const [ZITHERS, LAMPS] = [20_031, 20_001];
const [GOLDEN, CALLED, BEAUTY] = [20_031, 20_009, 30_001];
const belongings = {
  [GOLDEN]: 1,
  20003: 1,
  20001: 1,
  20031001: 1,
  [CALLED + KEEPSAKES]: 500,
  [BEAUTY]: 1,
  [ITEMID_MONEY]: 5_000_000,
  [ITEMID_SHELL_MONEY]: 50_000,
  [ITEMID_GENERAL_PULP_WASHING]: 3,
  [ITEMID_GENERAL_PULP_WASHING_HIGH]: 2,
  [ITEMID_LVL_EXP_EQUIPMENT]: 1_000_000,
  // A hat, a coat and a rope.
  40011: 1,
  40012: 1,
  40014: 1,
};

/** The generals' stage, entered from the city as a player does. */
async function enterCamp(items: Readonly<Record<number, number>> = {}, Server?: typeof Gateway) {
  // The items of a test are spread last, so they replace the usual ones of the same id.
  const game = await enterCity({ level: 60, chapter: 6, stage: 1, items: { ...belongings, ...items } }, Server);
  // The gateway's record, looked up at each call. Compare it with `getGeneralDb`, which is the
  // client's side.
  const login = () => game.gateway.player(1, getUin())!.login;
  for (const beauty of Object.values(login().mbeauty)) beauty.shfavorlvl = 1;
  await game.tap('btnAssassin');
  await game.run(2);
  const camp = getCurrentSceneScript() as petmainscene;
  return {
    ...game,
    camp,
    login,
    // Follows whoever is on the stage at the moment of the call. It holds for own generals only:
    // for a form of the collection `curpetuid` is an id of the tables, not the number of an own
    // general.
    general: () => getGeneralDb(camp.curpetuid)!,
    // A level stroke from (200, 100), with one stop halfway. A negative `x` leads to the details,
    // a positive one back to the list; it must be longer than `SWIPE`, or the scene doesn't take
    // it for a stroke.
    async swipe(x: number) {
      input.touch('touchstart', 0, 200, 100);
      for (const share of [0.5, 1]) input.touch('touchmove', 0, 200 + x * share, 100);
      input.touch('touchend', 0, 200 + x, 100);
      await game.run(1);
    },
    // Works only from the list without the training board, for `arrange` hides `moreinfobtn`
    // otherwise.
    async details(tab: number) {
      await game.tap('moreinfobtn');
      await game.run(1);
      await game.tap(`detailtab${tab}`);
    },
  };
}

describe('the generals’ stage', () => {
  // Each row has the taps that prepare the case, the button whose board is still on its way when
  // the stroke comes, and the x at which that board has to rest in the end.
  it.each([
    ['the first training board', [], 'trainbtn', -4],
    ['the training board', ['trainbtn', 'petbtn'], 'trainbtn', -4],
    ['the list', ['trainbtn'], 'petbtn', 0],
  ])('leaves %s where it belongs when a stroke leads on before it has come', async (_, before, button, place) => {
    const game = await enterCamp();
    for (const each of before) {
      await game.tap(each);
      await game.run(1);
    }
    // Not awaited on purpose: the stroke has to come while the board is still loading or moving.
    game.tap(button);
    // The first board isn't even loaded then.
    if (before.length) await game.run(0.05);
    await game.swipe(-200);
    const { node } = button === 'petbtn' ? game.camp.list : game.camp.training.panel!;
    // The details have come, and the board that was overtaken is unseen instead of lying over
    // them.
    expect([game.node('abilitypanel') !== null, node.opacity]).toEqual([true, 0]);
    await game.tap('closebtn');
    await game.run(1);
    // Going back calls `_show` on the same board. It must rest at its own place and be fully
    // opaque, not stay where the interrupted movement left it.
    expect([game.node('abilitypanel'), node.x, node.opacity]).toEqual([null, place, 255]);
  });
  it('shows whoever is tapped, and goes back as it came', async () => {
    const game = await enterCamp();
    const first = game.camp.curpetuid;
    await game.tap('pethead');
    expect(game.camp.curpetuid).not.toBe(first);
    expect(game.node('powerlab')!.text).toBe(String(game.general().iscore));
    await game.swipe(-200);
    // `trainbtn` belongs to the list, so it is gone as soon as the stage has slid aside.
    expect([game.node('abilitypanel') !== null, game.node('trainbtn')]).toEqual([true, null]);
    await game.tap('leftchangebtn');
    expect(game.node('petabilityattinfo')!.text).toContain(String(game.general().stpkattr!.ihp));
    await game.tap('closebtn');
    await game.run(1);
    expect([game.node('abilitypanel'), game.node('pethead') !== null]).toEqual([null, true]);
    await game.tap('trainbtn');
    // The first tap only brings the list back from the training board; the second one leaves for
    // the city.
    await game.tap('closebtn');
    await game.tap('closebtn');
    await game.run(2);
    expect(game.scene()).toBe('MainScene');
  });

  it('shows what talents have made of him', async () => {
    const game = await enterCamp({ [ITEMID_TALENT_POINT]: 5 });
    // Kept as a promise, so that the next check sees the moment before the board has arrived.
    const opened = game.tap('trainbtn');
    // The way back lies at the same place, and comes with the board.
    expect(game.node('petbtn')).toBeNull();
    await opened;
    expect(game.node('petbtn')).not.toBeNull();
    await game.tap('pettalentbtn');
    const before = game.general().iscore;
    await game.tap('addbtn', 0);
    const { iscore, stpkattr } = game.general();
    // The plate must have followed the new power while the talents still lie over the stage.
    expect([iscore > before, game.camp.plate.powerlab.text]).toEqual([true, String(iscore)]);
    // Closing the talents reaches `onPanelRemoveEvent`. `pettalentpanel` is one of the `GIVERS`,
    // so the training board is shown anew and reads the raised attributes.
    await game.tap('btnclose');
    await game.run(0.5);
    expect(game.node('pettrainui')!.text).toContain(String(stpkattr!.ihp));
  });

  it('leaves the form of the collection in peace that is shown already', async () => {
    const game = await enterCamp();
    await game.tap('petpiecebtn');
    const { actor, list } = game.camp;
    // Spied on only now, when the first form is already on the stage. The scene compares the
    // entry's number with 10 × id + form: general 20003 in form 1 would be 200031. Equal numbers
    // end `onClickPiece` before anything is drawn again.
    const show = vi.spyOn(actor, 'show');
    list.changePet(game.camp.petindex);
    expect(show).not.toHaveBeenCalled();
    list.changePet(game.camp.petindex + 1);
    expect(show).toHaveBeenCalledOnce();
  });

  it('has no headings for whom nothing binds, and a finger on the equipment when asked', async () => {
    const game = await enterCamp();
    await game.details(4);
    const { panel } = game.camp.details;
    const headings = () => game.node('petgrouppanel')!.text.includes(getTips('assassinfetters'));
    expect(headings()).toBe(true);
    // The last argument asks for the finger, which hangs as a child named `click` on the toggle of
    // the equipment.
    panel!.show({ id: LONER, isOther: false, isExample: true }, 4, true);
    await game.run(0.1);
    expect([headings(), panel!.toggles[2].node.getChild('click')]).toEqual([false, expect.anything()]);
    // Whoever turns on before the beauties are there sees those of the next general.
    resmanager.releaseScenePrefabs();
    // Both calls come before the released prefabs can be there again. What is filled in late must
    // belong to the second general, not to the one who asked first.
    for (const id of [ZITHERS, LAMPS]) panel!.show({ id, isOther: false, isExample: true }, 4);
    await game.run(0.1);
    expect(game.node('beautygroupitem')!.text).toBe(getItemName(getBeautyIdByFetterPet(LAMPS)[0]));
    panel!.toggles[2].node.active = true;
    // Turning to the tab fulfils what the finger asked for, so it has to disappear.
    panel!.switchTab(2);
    expect(panel!.toggles[2].node.getChild('click')).toBeNull();
  });

  // The offer names the next rank up to 13: at rank 12 it speaks of VIP13, at rank 13 it is silent
  // about VIP14.
  it.each([
    [12, true],
    [13, false],
  ])('tells at rank %i what room the next one has: %s', async (rank, tells) => {
    const game = await enterCamp();
    getProfileDb()!.stvipdb!.iviplvl = rank;
    const ranks = getVipPrivilegeCF()!;
    // Ranks 13 and 14 both get the entry of rank 12. So the table has a next rank in both cases,
    // and the silence at 13 can't come from a missing entry.
    Object.assign(ranks, { 13: ranks[12], 14: ranks[12] });
    await game.tap('buygridbtn');
    expect(game.node('yesnocommonpanel')!.text.includes(`VIP${rank + 1}`)).toBe(tells);
  });

  it('locks a general, and makes room for more', async () => {
    const game = await enterCamp();
    await game.tap('lockicon');
    // The lock is one bit of `ilockflag`, so the test masks it out instead of comparing the whole
    // number.
    expect(game.general().ilockflag & GENERAL_LOCK_OP).toBeTruthy();
    await game.tap('lockicon');
    expect(game.general().ilockflag & GENERAL_LOCK_OP).toBe(0);
    // The label reads "owned/room"; the part after the slash is what grows.
    const room = () => Number(game.node('buygridbtn')!.text.split('/')[1]);
    const before = room();
    await game.tap('buygridbtn');
    await game.tap('okbtn');
    expect(room()).toBeGreaterThan(before);
  });

  it('begins anew when somebody has left', async () => {
    const game = await enterCamp();
    await game.tap('petelement1');
    // Remembered before he goes, because `curpetuid` then passes to the first of the new list.
    const gone = game.camp.curpetuid;
    await game.tap('btnDissolution');
    await game.tap('dispatchbtn');
    await game.tap('okbtn');
    await game.run(1);
    expect(getGeneralDb(gone)).toBeNull();
    expect(game.camp.list.getListCount()).toBe(ownGenerals().length);
    expect(game.camp.curpetuid).toBe(game.camp.list.getGeneral(0)!.igeneralinsid);
  });

  it('opens a crowd of generals at once', async () => {
    // 60 different generals, 5 of each, make the 300 that the list must hold at least.
    const crowd = Object.fromEntries(Array.from({ length: 60 }, (_, i) => [20_001 + i, 5]));
    const game = await enterCamp(crowd);
    expect(game.camp.list.getListCount()).toBeGreaterThanOrEqual(300);
    const build = () => {
      game.camp.list.buildList();
      return game.run(0.05);
    };
    expect(await quickest(100, build)).toBeLessThan(100);
  });
});

describe('a general’s details', () => {
  it('deal his gifts anew, and the better wash takes nothing away', async () => {
    const game = await enterCamp();
    await game.details(0);
    await game.tap('btnWashMode');
    await game.tap('tglHighWash');
    expect(game.node('rchTip')!.text).toContain('只涨不落');
    // A copy: if the wash changed the record in place, a mere reference would change with it and
    // the comparison would prove nothing.
    const before = { ...game.general().stabilily! };
    await game.tap('btnWashPulp');
    expect(game.node('yesnocommonpanel')!.text).toContain(getItemName(ITEMID_GENERAL_PULP_WASHING));
    // For a general with three trained skills the game asks twice.
    for (let i = 0; i < 2; i++) await game.tap('okbtn');
    const after = game.general().stabilily!;
    for (const gift of ['ihp', 'iattack', 'idefence', 'imdefence', 'ispeed'] as const)
      expect(after[gift]).toBeGreaterThanOrEqual(before[gift]);
    // Equal gifts would pass the loop above. Here at least one must differ, and as none of the
    // five may fall, the wash has to have done something.
    expect(after).not.toMatchObject(before);
    // Of the 3 items 1 is left, so one wash costs 2, and the next one can't be paid.
    expect(game.item(ITEMID_GENERAL_PULP_WASHING)).toBe(1);
    // The items don't suffice for a third time.
    await game.tap('okbtn');
    expect(game.node('commonitemnotenoughpanel')).not.toBeNull();
    expect(game.item(ITEMID_GENERAL_PULP_WASHING)).toBe(1);
  });

  it('let a beauty stand by him, and send her away', async () => {
    const game = await enterCamp();
    await game.tap('beautyiconbtn');
    await game.run(1);
    await game.tap('btnPutOn');
    expect(game.general().ibeautyid).toBeGreaterThan(0);
    // The bond is kept on both sides: the general names his beauty, and she names his number.
    expect(getBeautyDb(game.general().ibeautyid)!.igeneralinsid).toBe(game.camp.curpetuid);
    await game.tap('btnPutOff');
    expect(game.general().ibeautyid).toBe(0);
    // The side panel goes first, by `hideSidePanel`; the details stay open beneath it until the
    // next tap.
    await game.tap('closebtn');
    expect(game.node('beautypanel')).toBeNull();
    expect(game.node('abilitypanel')).not.toBeNull();
  });

  it('call a beauty from another general, who is weaker without her', async () => {
    const game = await enterCamp();
    await game.tap('beautyiconbtn');
    await game.run(1);
    await game.tap('btnPutOn');
    // The record itself is kept, not a copy, for the end of the test reads from it that she has
    // left him. His power is saved apart as a number, since the record's own value will fall.
    const former = game.general();
    const power = former.iscore;
    // One tap closes the panel of beauties, the other slides the stage back to the list, where the
    // heads can be tapped.
    for (let i = 0; i < 2; i++) await game.tap('closebtn');
    await game.run(1);
    await game.tap('pethead', 1);
    await game.tap('beautyiconbtn');
    await game.run(1);
    // Whoever is taken stands below all others.
    const panel = topmost('beautypanel')!;
    panel.getComponentInChildren<ScrollView>('ScrollView')!.roll(10_000);
    await game.run(0.5);
    const rows = panel.getComponentsInChildren<beautylistitem>('beautylistitem');
    const hers = rows.find(({ namelab }) => namelab.text.includes(getItemName(former.ibeautyid)))!;
    hers.btnPutOn.getComponent(Button)!.click();
    await game.run(0.5);
    expect([former.ibeautyid, game.general().ibeautyid]).toEqual([0, expect.any(Number)]);
    expect(former.iscore).toBeLessThan(power);
    // The client's new power for the general who lost her must agree with what the gateway holds,
    // though he isn't the one on the stage.
    expect(former.iscore).toBe(game.login().mallgeneral[former.igeneralinsid].iscore);
  });

  it('dress him in what lies in store, harden all of it, and put it back', async () => {
    const game = await enterCamp();
    await game.tap('equipbtn');
    await game.run(1);
    const worn = () => Object.values(game.general().mequipgrid).filter(({ iuniqid }) => iuniqid).length;
    // Cells whose plus sign is fully opaque. Some of them may lie under a hidden parent, therefore
    // the check below also asks for `activeInHierarchy`. The 3 expected are the hat, the coat and
    // the rope in store.
    const invites = () =>
      game.camp.node.getComponentsInChildren<item>('item').filter((cell) => cell.equipaddicon.opacity === 255);
    expect(invites().filter((cell) => cell.equipaddicon.activeInHierarchy)).toHaveLength(3);
    const power = game.general().iscore;
    await game.tap('btnOneKeyEquip');
    expect(worn()).toBe(3);
    expect(game.general().iscore).toBeGreaterThan(power);
    const food = game.item(ITEMID_LVL_EXP_EQUIPMENT);
    await game.tap('btnOneKeyLvUp');
    const [, price] = game.node('yesnocommonpanel')!.text.match(/x(\d+)/)!;
    // Asking alone costs nothing. Only `okbtn` takes the material, and exactly as much as the
    // number after the "x" in the question.
    expect(game.item(ITEMID_LVL_EXP_EQUIPMENT)).toBe(food);
    await game.tap('okbtn');
    expect(food - game.item(ITEMID_LVL_EXP_EQUIPMENT)).toBe(Number(price));
    const hardened = game.general().iscore;
    await game.tap('btnOneKeyTakeOff');
    expect(worn()).toBe(0);
    expect(game.general().iscore).toBeLessThan(hardened);
    // Nothing is left to take off, so the second tap only brings a message.
    await game.tap('btnOneKeyTakeOff');
    expect(game.toast()).toContain('还没有装备');
  });

  // Runs with both kinds of server, since the award must arrive and its button go with either.
  it.each([Gateway, PlainServer])('give the award of a first meeting once (%o)', async (Server) => {
    const game = await enterCamp({}, Server);
    await game.tap('petpiecebtn');
    // A form of the collection is no own general: `ownGeneral` is null there, and `arrange` hides
    // the way to the training.
    expect(game.node('trainbtn')).toBeNull();
    await game.details(0);
    const shells = game.item(ITEMID_SHELL_MONEY);
    await game.tap('btnAward');
    expect(game.item(ITEMID_SHELL_MONEY)).toBeGreaterThan(shells);
    expect(game.node('awardnode')).toBeNull();
  });

  it('change his costume', async () => {
    const game = await enterCamp();
    // The list is searched by the number of the individual general, so the id from the tables has
    // to be translated first.
    const owner = ownGenerals().find(({ iid }) => iid === GOLDEN)!;
    game.camp.list.changePet(game.camp.list.findPetIndex(owner.igeneralinsid));
    await game.details(5);
    await game.tap('petskincard');
    await game.tap('usebtn');
    expect(game.general().shskinid).toBe(1);
    expect(game.login().mallgeneral[owner.igeneralinsid].shskinid).toBe(1);
    // It stays his own.
    await game.tap('leftchangebtn');
    await game.run(1);
    const [next] = game.camp.actor.node.getComponentsInChildren<pet>('pet');
    // `asked` isn't open to other classes, hence the cast. The neighbour's picture must be the one
    // built with 0, not with the costume number 1 that was just put on.
    expect([next.petid, (next as unknown as { asked: string }).asked]).toEqual([
      game.general().iid,
      `${getRolePicUrl(next.petid, petType.petBody, 0)}/large`,
    ]);
  });
});

it('keepsakes call the one they tell of', async () => {
  const game = await enterCamp();
  await game.tap('btnkeepsake');
  await game.run(0.5);
  expect(game.node('keepSakeCombinePanel')!.text).toContain('500/');
  const before = ownGenerals().length;
  const camp = getLoginDataOut('stgeneralgridinfo')!;
  const { inormalgridnums } = camp;
  // Without a free seat nobody can be called, however many keepsakes there are. So the red point
  // must vanish, and the tap brings a message instead of the question.
  camp.inormalgridnums = 0;
  await game.run(1);
  expect(game.hasDot('btnkeepsake')).toBe(false);
  await game.tap('btnCompound');
  expect([game.node('okbtn'), game.toast()]).toEqual([null, expect.stringContaining('还剩0个席位')]);
  // The seats are given back, so that the same button now leads to the question and to exactly one
  // new general.
  camp.inormalgridnums = inormalgridnums;
  await game.tap('btnCompound');
  await game.tap('okbtn');
  const called = ownGenerals().filter(({ iid }) => iid === CALLED);
  expect([called.length, ownGenerals().length]).toEqual([1, before + 1]);
});

// The last column is the number of generals gained by the end: one at most, even if the keepsakes
// would do for more.
it.each([
  ['one, and leaves the second to the player', { 80035: 170 }, 1],
  ['one, when there are keepsakes for one', { 80035: 100 }, 1],
  ['somebody whom no collection knows', { 80002: 80 }, 1],
  ['one whose keepsakes are complete, though others stand before him', { 80001: 5, 80020: 30 }, 1],
  ['nobody, when no keepsakes are complete', {}, 0],
])('the lesson about keepsakes calls %s', async (_, items, called) => {
  const game = await play({ level: 14, chapter: 2, stage: 3, items });
  const before = ownGenerals().length;
  await game.go('MainScene');
  await game.go('PetMainScene', { type: GuideSceneType.PetFirstGuide, data: { indeguideid: 1 } });
  // 30 rounds of half a second give at least 15 seconds. The loop doesn't stop after the first
  // call, so a second one would be counted too.
  for (let i = 0; i < 30; i++) {
    await game.run(0.5);
    // The award lies over the lesson and has to be closed first: the step waits until the general
    // has been presented before it goes on.
    if (game.node('dialawardpanel')) await game.tap('closebtn');
    else if (game.node('newguide')) await game.tap('tochArea');
  }
  // The empty message shows that no tap of the lesson was refused.
  expect([ownGenerals().length - before, game.toast()]).toEqual([called, '']);
});

it('another player’s team can be looked at, and nothing else', async () => {
  const game = await enterCity({ level: 30, chapter: 4, stage: 1 });
  const other = neighbours(1).at(-1)!;
  viewLineUpTeam(LINEUP_GENERAL_TEAM_PVE, 1, other.uin);
  await game.run(3);
  expect(game.scene()).toBe('PetMainScene');
  const [leader] = other.generals;
  expect(game.node('generalnamelabel')!.text).toContain(getStringValue('petbase', leader, 'name'));
  expect(Number(game.node('powerlab')!.text)).toBeGreaterThan(0);
  expect(game.node('petabilityattinfo')).not.toBeNull();
  // `ownGeneral` is null for another player's team, which hides most of these. `leftchangebtn` is
  // missing because the walk begins at the first place.
  const buttons = ['trainbtn', 'equipbtn', 'btnShare', 'lockicon', 'btnWashMode', 'moreinfobtn', 'leftchangebtn'];
  expect(buttons.filter((name) => game.node(name))).toEqual([]);
  // What they are too young for opens at a class of their own.
  const closed: string[] = [];
  await game.tap('detailtab1');
  for (let i = 0; i < other.generals.length; i++) {
    if (i) await game.tap('rightchangebtn');
    // Gathers what the closed skills say about the class that opens them. A general without such a
    // text adds nothing.
    closed.push(...(game.node('petabilityskill')?.text.match(/品级达到\d+/g) ?? []));
  }
  // At least one closed skill must have been met, or the second check would pass on an empty list.
  // A class of 10 isn't mistaken for 0, as its text ends in "到10".
  expect([closed.length > 0, closed.filter((text) => text.endsWith('到0'))]).toEqual([true, []]);
  // At the last of the team there is nobody further on, so the arrow is gone.
  expect(game.node('rightchangebtn')).toBeNull();
  await game.tap('closebtn');
  await game.run(2);
  expect(game.scene()).toBe('MainScene');
});

it('whoever comes from the city to the smithy goes back there through the list', async () => {
  const game = await enterCity({ level: 40, chapter: 5, stage: 3 });
  // 12 is the number under which the scene itself knows the equipment. It opens the training board
  // at that page, hence the two steps back below.
  CommSkipScene(getCurrentSceneScript(), 12);
  await game.run(3);
  expect([game.scene(), Boolean(game.node('changeequipbtn'))]).toEqual(['PetMainScene', true]);
  await game.tap('closebtn');
  expect([game.scene(), Boolean(game.node('pethead'))]).toEqual(['PetMainScene', true]);
  await game.tap('closebtn');
  await game.run(2);
  expect(game.scene()).toBe('MainScene');
});

it('whoever was trained is still on the stage when the list comes back, also if he has risen in it', async () => {
  const game = await play({
    level: 60,
    chapter: 6,
    stage: 1,
    items: { [ITEMID_MONEY]: 90_000_000, [ITEMID_GENERAL_EXP_STUFF]: 1_000_000 },
  });
  const { mallgeneral } = game.gateway.player(1, getUin())!.login;
  // Both the gateway's records and the client's are set, or the two would disagree about the level
  // from which he rises.
  for (const general of [...Object.values(mallgeneral), ...ownGenerals()]) Object.assign(general, { shlvl: 20, shclasslvl: 1 });
  await game.go('PetMainScene');
  const scene = getCurrentSceneScript() as petmainscene;
  const last = ownGenerals().length - 1;
  // The last place is chosen because a general who gains levels there can move forward when the
  // list is ordered anew.
  scene.list.changePet(last);
  const pupil = scene.curpetuid;
  await game.tap('trainbtn');
  await game.tap('upgradebtn');
  expect(getGeneralDb(pupil)!.shlvl).toBe(25);
  await game.tap('petbtn');
  // He is still on the stage, yet somebody else has the last place: `switchTrain` hands his number
  // to `startWith`, not his old place in the list.
  expect([scene.curpetuid, scene.list.getGeneral(last)?.igeneralinsid === pupil]).toEqual([pupil, false]);
});

it('the point on a head goes once there is nothing left to do for him', async () => {
  const { camp, run } = await enterCamp();
  // The only thing left to do for him is to give him a beauty.
  setItemCount(ITEMID_MONEY, 0);
  // In the line-up `iid` holds the number of the individual general, not his id in the tables. The
  // first of the list is put in place 1 of the team.
  getOnLineList(LINEUP_GENERAL_TEAM_PVE)![1].iid = camp.list.getGeneral(0)!.igeneralinsid;
  for (const store of Object.values(getLoginDataOut('mequipstore')!)) store.mequipstoredb = {};
  const answers: boolean[] = [];
  // With 0 the beauties belong to nobody and one could still be given to him; with 99 all of them
  // are taken, and nothing remains to be done.
  for (const igeneralid of [0, 99]) {
    for (const beauty of ownBeauties()) Object.assign(beauty, { shfavorlvl: 1, igeneralid });
    // The scene answers this event by sending `pulse`, on which the red points look anew.
    postEvent(userEvent.petinfoupdate);
    await run(0.5);
    answers.push(camp.list.getListItem(0)!.node.getChild('redpoint')?.active ?? false);
  }
  expect(answers).toEqual([true, false]);
});
