/*
 * Plays the smithy through its buttons in a running game and compares what the screen shows with
 * the client's data and with the gateway's record of the player. Nearly every test begins with
 * enterSmithy(), which starts a game with chosen belongings, walks to the scene and hands back
 * shortcuts to it. Those shortcuts point at the scene and general of that moment, so a test that
 * changes either has to fetch them again. Many expected numbers follow from how many copies of a
 * piece the player was given, less the one that is worn.
 */
import { describe, expect, it } from 'vitest';
import { PlainServer } from '../../../gateway/doors/plain';
import { play } from '../../../tests/game';
import { quickest } from '../../../tests/quickest';
import { getTips } from '../../data/configdata';
import { EquipPanelType, OtherTeamDataType, PetSearchType } from '../../data/constants';
import {
  getAllEquipments,
  getCurOtherTeamInfo,
  getEquipInfo,
  getEquipPosByUniqid,
  getGeneralDb,
  getOwnTopClassEquipment,
  getServerErrorCodeMsg,
  getUin,
  ownGenerals,
  setCurSearchUin,
  setUpdateTotalPower,
} from '../../data/datamanager';
import { stage } from '../../engine';
import { topmost } from '../../engine/driver';
import { nodeAt } from '../../engine/input';
import { betterPieces } from '../../generals/dressing';
import { ask } from '../../net/ask';
import { reqGetLineUpTeam } from '../../net/requestprotocol';
import {
  ITEMID_LVL_EXP_EQUIPMENT,
  ITEMID_MONEY,
  LINEUP_GENERAL_TEAM_PVE,
  ParamWrapper_SORP,
  PURPLE_EQUIP_LVL,
  RET_EQUIP_LOCK,
  type TEquipmentDb,
} from '../../proto';
import { getCurrentSceneScript } from '../../shell/navigation';
import { sceneData } from '../../shell/shell';
import type { equipitem } from '../equipitem';
import { written } from './attributes';
import type { equipinfopanel } from './equipinfopanel';
import type { equipscene } from './equipscene';
import type { equipsuitdetailItem } from './equipsuitdetailItem';

/**
 * Both ids belong to the helmet's place. In the ids used here the last digit is the place, and the
 * digits before it are shared by a set: 40183 is the blade that goes with helmet 40181.
 */
const [HELMETS, PLAIN] = [40181, 40011];
/** Their place. */
const BOOTS = 5;
/**
 * One piece for each of the six places, 40181 to 40186.
 */
const whole = Object.fromEntries([1, 2, 3, 4, 5, 6].map((place) => [40180 + place, 1]));
/**
 * The helmets must come after the spread, so that 6 replaces the single helmet of the whole set.
 * The store then holds eleven pieces of that set and four plainer helmets.
 */
const belongings = { [ITEMID_MONEY]: 5_000_000, [ITEMID_LVL_EXP_EQUIPMENT]: 100_000, ...whole, [HELMETS]: 6, 40021: 4 };

/** The smithy, entered from the generals' stage as a player does. */
async function enterSmithy(items: Readonly<Record<number, number>> = belongings, level = 60, Server?: typeof PlainServer) {
  const game = await play({ level, chapter: 8, stage: 1, items }, Server);
  await game.go('PetMainScene');
  await game.tap('equipbtn');
  await game.run(1);
  await game.tap('changeequipbtn');
  await game.run(2);
  const scene = getCurrentSceneScript() as unknown as equipscene;
  const store = scene.store;
  const train = scene.train;
  // Read once on entry: when a test replaces the general, this remains the id of the first one.
  const { petid } = sceneData<{ petid: number }>()!;
  // Searches the scene anew at each call, because cells change with filters and views. Hidden and
  // empty cells are left out, and so are those directly under nodeOtherMask.
  const cells = () =>
    stage
      .scene!.getComponentsInChildren<equipitem>('equipitem')
      .filter((cell) => cell.node.activeInHierarchy && cell.itemdata && cell.node.parent?.name !== 'nodeOtherMask');
  return {
    ...game,
    scene,
    store,
    train,
    petid,
    cells,
    // The gateway's record, not the client's copy: what a test awards here reaches the player from
    // the server's side.
    player: () => game.gateway.player(1, getUin())!,
    /** The piece of the first cell that fits, tapped as by a finger. */
    async choose(fits: (piece: TEquipmentDb) => boolean) {
      // Worn pieces stay in the store while dressing, so a condition on the kind alone may also
      // find one that somebody wears. If nothing fits, the test fails here.
      const cell = cells().find((each) => each.getEquipdb() && fits(each.getEquipdb()!))!;
      cell.onClickEvent();
      await game.run(0.5);
      return cell.getEquipdb()!;
    },
  };
}

describe('the smithy', () => {
  // One button serves both ways: btnPutOn puts on a piece from the store and takes off the one
  // that the general wears already.
  it('dresses a general from the store, compares, and takes off again', async () => {
    const game = await enterSmithy();
    expect([game.scene.name, game.node('sheet') !== null]).toEqual(['equipscene', true]);
    const general = () => getGeneralDb(game.petid)!;
    const naked = general().iscore;
    const first = await game.choose(({ iequipmentid }) => iequipmentid === 40021);
    await game.tap('btnPutOn');
    expect(getEquipPosByUniqid(game.petid, first.iuniqid)).toBe(1);
    expect(general().iscore).toBeGreaterThan(naked);
    // A better one stands beside it now.
    const better = await game.choose(({ iequipmentid }) => iequipmentid === HELMETS);
    // Since the place is taken, the tap opens two sheets side by side, the candidate and the worn
    // piece.
    expect([game.node('candidate') !== null, game.node('worn') !== null]).toEqual([true, true]);
    await game.tap('btnclose');
    expect([game.node('candidate'), game.node('equipcomparepanel')]).toEqual([null, null]);
    // There are six helmets of this kind, so the unique id is needed to get the same one again.
    await game.choose(({ iuniqid }) => iuniqid === better.iuniqid);
    await game.tap('btnPutOn');
    expect([getEquipPosByUniqid(game.petid, better.iuniqid), getEquipInfo(first.iuniqid)!.igeneral]).toEqual([1, 0]);
    await game.choose(({ iuniqid }) => iuniqid === better.iuniqid);
    await game.tap('btnPutOn');
    // A place that has been emptied keeps its entry in the grid, with 0 as the unique id.
    expect([general().iscore, general().mequipgrid[1].iuniqid]).toEqual([naked, 0]);
    await game.tap('closebtn');
    await game.run(2);
    expect(getCurrentSceneScript()!.name).toBe('petmainscene');
  });

  it('asks in front of both pieces whether one may be borrowed from its wearer', async () => {
    const game = await enterSmithy();
    await game.choose(({ iequipmentid }) => iequipmentid === 40021);
    await game.tap('btnPutOn');
    const wearer = ownGenerals().find(({ igeneralinsid }) => igeneralinsid !== game.petid)!;
    const helmet = game
      .cells()
      .find((cell) => cell.getEquipdb()?.iequipmentid === HELMETS)!
      .getEquipdb()!;
    // The helmet is given to another general by a direct request, while the smithy stays open for
    // the first one.
    const worn = { igeneralinsid: wearer.igeneralinsid, vcostuniqid: [{ ipos: 1, iuniqid: helmet.iuniqid }] };
    ask(ParamWrapper_SORP.CMD_SET_EQUIPMENT, worn);
    await game.run(0.5);
    await game.choose(({ iuniqid }) => iuniqid === helmet.iuniqid);
    await game.tap('btnPutOn');
    const sheets = ['candidate', 'worn'].map((side) => topmost(side)!);
    // The topmost node at a point of each sheet must not belong to that sheet, which shows that
    // the question lies in front of both.
    expect(sheets.map((sheet) => sheet.contains(nodeAt(sheet.toWorld({ x: 0, y: 200 }))!))).toEqual([false, false]);
    await game.tap('okbtn');
    expect(getEquipPosByUniqid(game.petid, helmet.iuniqid)).toBe(1);
  });

  // Taking everything off has to clear the mark on place 3 as well. Otherwise the training tab
  // would open with a piece that nobody wears, and the next tap on pos3 would meet an old mark.
  it('forgets the chosen piece when everything is taken off at once', async () => {
    const game = await enterSmithy();
    await game.tap('btnOneKeyEquip');
    await game.tap('pos3');
    await game.tap('btnOneKeyTakeOff');
    await game.tap(game.scene.modetabs[1].node.name);
    expect([game.toast(), game.train.node.active]).toEqual([getTips('equipbeforeupgrade_1'), false]);
    // Worn again it isn't marked, so one tap chooses it.
    await game.tap('btnOneKeyEquip');
    await game.tap('pos3');
    await game.tap('modetab2');
    expect(game.train.equipuid).toBe(getGeneralDb(game.petid)!.mequipgrid[3].iuniqid);
  });

  it('trains what is marked, also after the general has been replaced', async () => {
    // HELMETS + 2 is the blade 40183. Two of them are needed, because the first general keeps one
    // on while the second is dressed.
    const game = await enterSmithy({ ...belongings, [HELMETS + 2]: 2 });
    await game.tap('btnOneKeyEquip');
    await game.tap('pos3');
    await game.tap('wearer');
    await game.tap('equipreplacepetpanel/pethead', 1);
    await game.tap('btnOneKeyEquip');
    await game.tap('pos3');
    await game.tap('modetab2');
    const { petid, equipuid } = game.train;
    // The training must have followed the new general: its petid differs from the one on entry,
    // and the piece is that general's blade.
    expect([petid === game.petid, equipuid]).toEqual([false, getGeneralDb(petid)!.mequipgrid[3].iuniqid]);
  });

  it.each([
    ['what has taken the place of another piece', ['btnOneKeyEquip', 'pos3', 'postab0', 'store', 'btnPutOn']],
    ['what was put on in an empty place', ['pos3', 'postab0', 'store', 'btnPutOn']],
    ['what came there with everything else', ['pos3', 'btnOneKeyEquip', 'postab5']],
    ['a better piece that came so', ['pos3', 'store', 'award', 'btnPutOn', 'btnOneKeyEquip', 'postab5']],
    ['what is marked after a lock was closed', ['btnOneKeyEquip', 'postab3', 'store', 'btnLock', 'btnclose', 'postab0']],
  ])('trains %s, as long as it is marked', async (_, steps) => {
    // BLADE and BETTER both belong to place 3, the place whose mark must survive the steps.
    const [HELMET, BLADE, SHOES, BETTER] = [40021, 40023, 40025, 40183];
    // Two blades, so that one is still in the store for the first case after the other has been
    // put on.
    const game = await enterSmithy({ [ITEMID_MONEY]: 5_000_000, [HELMET]: 1, [BLADE]: 2, [SHOES]: 1 });
    // Without a mark the helmet would be trained.
    await game.choose(({ iequipmentid }) => iequipmentid === HELMET);
    await game.tap('btnPutOn');
    // Two words aren't node names: store chooses a blade that nobody wears, and award lets the
    // gateway give the better one. Any other step is tapped.
    for (const step of steps) {
      if (step === 'award') game.player().award(BETTER);
      else if (step === 'store') await game.choose(({ iequipmentid, igeneral }) => iequipmentid === BLADE && !igeneral);
      else await game.tap(step);
    }
    const marks = game.scene.wardrobe.poslist.map((place) => place.find('selectEffectRoot/clickeff')?.active ?? false);
    // Index 2 is place 3. Exactly one mark is expected, so a mark left on another place fails as
    // well.
    expect(marks).toEqual([false, false, true, false, false, false]);
    await game.tap('modetab4');
    expect(game.train.equipuid).toBe(getGeneralDb(game.petid)!.mequipgrid[3].iuniqid);
  });

  it('is one step from what a general wears', async () => {
    const game = await enterSmithy();
    await game.tap('btnAdd');
    expect(game.node('goldfingerpanel')).not.toBeNull();
    await game.tap('btnclose');
    await game.tap('btnOneKeyEquip');
    await game.tap('closebtn');
    await game.run(2);
    await game.tap('equipbtn');
    await game.run(1);
    await game.tap('pos3');
    await game.tap('btnStrengthen');
    await game.run(2);
    // The smithy has been left and entered again, so game.scene is the old one and the current
    // script must be fetched.
    const smithy = getCurrentSceneScript() as unknown as equipscene;
    expect(smithy.train.equipuid).toBe(getGeneralDb(game.petid)!.mequipgrid[3].iuniqid);
  });

  it('keeps a well-trained piece on, though a fresh one of a higher class lies in store beside something for an empty place', async () => {
    const [CAP, FRESH, ARMOUR] = [40031, 40051, 40182];
    const game = await enterSmithy({ [CAP]: 1, [ARMOUR]: 1 });
    await game.tap('btnOneKeyEquip');
    // Empty places have 0 as the kind; for them flatMap gets an empty list and drops them.
    const worn = () => Object.values(getGeneralDb(game.petid)!.mequipgrid).flatMap((place) => place.iequipmentid || []);
    const player = game.player();
    const cap = player.equipment().find(({ iequipmentid }) => iequipmentid === CAP)!;
    // The attribute is raised by hand on the gateway, so that the cap outdoes the fresh helmet in
    // spite of its lower class.
    cap.vattr[0].ivalue = 150;
    player.putEquipment(cap);
    player.award(FRESH);
    // The armour is worn, so this takes it off. Its empty place gives the button something to do,
    // which must not bring the fresh helmet along.
    await game.choose(({ iequipmentid }) => iequipmentid === ARMOUR);
    await game.tap('btnPutOn');
    // The fresh helmet is the top of its place by class; a choice by class alone would put it on
    // in place of the cap.
    expect([worn(), getOwnTopClassEquipment()[1].iequipmentid]).toEqual([[CAP], FRESH]);
    await game.tap('btnOneKeyEquip');
    expect(worn()).toEqual([CAP, ARMOUR]);
  });

  it.each([
    ['a whole suit', [40051, 40052, 40053, 40054, 40055, 40056]],
    ['parts of two', [40021, 40072, 40023, 40074]],
    ['a single piece', [40022]],
  ])('never makes anybody weaker at one tap, whether %s lies in store', async (_, fresh) => {
    const suit = Object.fromEntries([1, 2, 3, 4, 5, 6].map((place) => [40030 + place, 1]));
    // Each amount starts a game of its own. With 50 the worn suit can gain far less experience
    // than with 3000, so the fresh pieces compete with a weaker and with a stronger one.
    for (const books of [50, 3000]) {
      const game = await enterSmithy({ [ITEMID_MONEY]: 5_000_000, [ITEMID_LVL_EXP_EQUIPMENT]: books, ...suit });
      await game.tap('btnOneKeyEquip');
      for (const piece of fresh) game.player().award(piece);
      const score = () => getGeneralDb(game.petid)!.iscore;
      const soft = score();
      await game.tap('btnOneKeyLvUp');
      // The question names the gain after 战力+, and the digits are compared with the real
      // difference in score. Without such a text the test fails here.
      const [, promised] = game.node('yesnocommonpanel')!.text.match(/战力\+(\d+)/)!;
      await game.tap('okbtn');
      expect(score() - soft).toBe(Number(promised));
      await game.tap('closebtn');
      await game.run(2);
      // Score and forecast are both taken before the button is pressed, so that the difference
      // afterwards is due to the change of pieces alone.
      const [before, { power }] = [score(), betterPieces(game.petid)];
      await game.tap('equipbtn');
      await game.run(1);
      await game.tap('btnOneKeyEquip');
      // Zero is allowed, for the case that nothing in store is better than what is worn.
      expect(power).toBeGreaterThanOrEqual(0);
      expect(score() - before).toBe(power);
    }
  });

  // The two names count differently: toggle2 counts from 1 and means mode 2, while piece2 counts
  // from 0 and means place 3.
  it('leads from a master to the training of the piece that was tapped', async () => {
    const game = await enterSmithy();
    await game.tap('btnOneKeyEquip');
    await game.tap('btnEquipMaster');
    await game.tap('toggle2');
    await game.tap('piece2');
    const blade = getGeneralDb(game.petid)!.mequipgrid[3].iuniqid;
    expect([game.train.equipuid, game.train.type, game.node('equipmasterpanel')]).toEqual([blade, 2, null]);
  });

  it('turns down a piece that is too plain to be strengthened, and opens nothing else instead', async () => {
    const game = await play({ level: 60, chapter: 8, stage: 1, items: { [PLAIN]: 1, [HELMETS]: 2, ...belongings } });
    const helmets = Object.values(getAllEquipments()![1].mequipstoredb);
    const equipuid = helmets.find(({ iequipmentid }) => iequipmentid === PLAIN)!.iuniqid;
    // The scene is opened with data instead of taps: petid 0 stands for no general, and equipMode
    // 1 with traintype 1 asks for the training of levels.
    await game.go('EquipScene', { data: { petid: 0, equipMode: 1, equipuid, traintype: 1 } });
    await game.run(1);
    const smithy = getCurrentSceneScript() as unknown as equipscene;
    // A refused piece leaves 0 as the target, so the training view is empty and not half filled.
    expect([smithy.train.equipuid, game.node('equipinfopanel')]).toEqual([0, null]);
  });

  it('after a lost answer shows the price of the next level', async () => {
    const game = await enterSmithy(belongings, 60, PlainServer);
    await game.tap('btnOneKeyEquip');
    await game.tap('modetab2');
    await game.deaf(() => game.tap('trainbtn'));
    await game.tap('trainbtn');
    // Money and price are read together between two taps, so the difference below is the cost of
    // the last tap alone.
    const [money, price] = [game.item(ITEMID_MONEY), Number(game.node('coins')!.text)];
    await game.tap('trainbtn');
    expect(money - game.item(ITEMID_MONEY)).toBe(price);
  });

  it('trains whatever is put in when nobody is to be dressed', async () => {
    const game = await enterSmithy();
    // Without data the scene has no general to dress. It is also a new scene, hence the function
    // that fetches it each time.
    await game.go('EquipScene');
    const scene = () => getCurrentSceneScript() as unknown as equipscene;
    expect(game.node('emptyhint')!.text).toContain('请先选');
    const piece = await game.choose(({ iequipmentid }) => iequipmentid === HELMETS);
    await game.tap('btnPutIn');
    // One thing is selected without a tap as soon as the piece is in, so trainbtn can be used at
    // once.
    expect([scene().train.equipuid, scene().train.selectequip.size]).toEqual([piece.iuniqid, 1]);
    // The clinic has made somebody stronger, which has nothing to do with this piece.
    setUpdateTotalPower(1279);
    await game.tap('trainbtn');
    expect([getEquipInfo(piece.iuniqid)!.ilvl, game.node('power')]).toEqual([2, null]);
    // A tap on the target takes it out again, which brings back the hint for an empty view.
    await game.tap('target');
    expect([scene().train.equipuid, game.node('emptyhint') !== null]).toEqual([0, true]);
  });

  // The number in each row says how many pieces the training uses up. For levels it is 0, as iron
  // does the work there and btnOneKeySelect isn't tapped.
  it.each([
    ['modetab2', 'ilvl', 0, belongings],
    ['modetab3', 'istarlvl', 3, belongings],
    ['modetab4', 'iclasslvl', 2, { [ITEMID_MONEY]: 5_000_000, 40021: 6 }],
  ] as const)('%s raises a piece by what it showed, for the price that it showed', async (tab, field, used, items) => {
    const game = await enterSmithy(items);
    await game.tap('btnOneKeyEquip');
    const piece = () => getEquipInfo(getGeneralDb(game.petid)!.mequipgrid[1].iuniqid)!;
    // The comparison below needs the client to hand out another object after the training; one
    // that was changed in place would only be compared with itself.
    const before = piece();
    const pieces = game.player().equipment().length;
    await game.tap(tab);
    if (used) await game.tap('btnOneKeySelect');
    // The number in brackets is the value promised after the training. It stays text, hence the
    // String() around the real value; without a match it is undefined and the comparison fails.
    const shown = game.node('main0')!.text.match(/\((\d+)\)/)?.[1];
    const price = Number(game.node('coins')!.text);
    const money = game.item(ITEMID_MONEY);
    await game.tap('trainbtn');
    expect(piece()[field]).toBeGreaterThan(before[field]);
    expect([String(piece().vattr[0].ivalue), money - game.item(ITEMID_MONEY)]).toEqual([shown, price]);
    // Counted on the gateway, so pieces that merely vanished from the screen wouldn't satisfy it.
    expect(pieces - game.player().equipment().length).toBe(used);
  });

  it('hardens a piece with iron alone when nothing else lies in store', async () => {
    // The single helmet is worn by the time of the training, so no piece is left as material.
    // cellsFor() must still offer the experience cell, because its count is above 0.
    const game = await enterSmithy({ [ITEMID_MONEY]: 5_000_000, [ITEMID_LVL_EXP_EQUIPMENT]: 1000, [HELMETS]: 1 });
    await game.tap('btnOneKeyEquip');
    await game.tap('modetab2');
    await game.run(0.1);
    await game.tap('trainbtn');
    expect([getEquipInfo(game.train.equipuid)!.ilvl, game.item(ITEMID_LVL_EXP_EQUIPMENT) < 1000]).toEqual([2, true]);
  });

  it('shows another player’s boots with both of their own attributes', async () => {
    const game = await enterSmithy();
    await game.tap('btnOneKeyEquip');
    // The player looks himself up as if he were somebody else. His own data can then tell what the
    // panel ought to show.
    const me = `1_${getUin()}`;
    setCurSearchUin(me);
    reqGetLineUpTeam(LINEUP_GENERAL_TEAM_PVE, 1, getUin());
    await game.run(0.5);
    // Looks for the first place of the line-up whose general wears boots; empty places and bare
    // generals are passed over.
    const place = [1, 2, 3, 4, 5].find((at) => getCurOtherTeamInfo(OtherTeamDataType.Other_Equip, me, at)?.[BOOTS]?.iuniqid)!;
    const { iuniqid } = getCurOtherTeamInfo(OtherTeamDataType.Other_Equip, me, place)![BOOTS];
    const whose = [EquipPanelType.EquipOnlyTrain, PetSearchType.Search_Other];
    const panel = (await game.open('common/commonequipinfopanel', iuniqid, place, ...whose)) as equipinfopanel;
    const [first, second] = getEquipInfo(iuniqid)!.vattr.map(({ itype, ivalue }) => written(itype, ivalue));
    expect(panel.mainlines.map(({ value }) => value.text)).toEqual([first, second]);
  });

  it('begins anew with another worn piece', async () => {
    const game = await enterSmithy();
    await game.tap('btnOneKeyEquip');
    await game.tap('modetab2');
    // Counts the marks on the screen, to be compared with selectequip: the two are separate and
    // must change together.
    const marked = () => game.cells().filter((cell) => cell.isSelected()).length;
    await game.tap('slot2/item');
    // Training of levels starts with one thing selected, so a new piece comes with exactly one
    // mark. In the view of stars below, the same change must leave none.
    expect([game.train.equipuid, game.train.selectequip.size, marked()]).toEqual([
      getGeneralDb(game.petid)!.mequipgrid[3].iuniqid,
      1,
      1,
    ]);
    await game.tap('modetab3');
    await game.tap('btnOneKeySelect');
    await game.tap('slot0/item');
    expect([game.train.selectequip.size, marked()]).toEqual([0, 0]);
  });

  it('keeps locked pieces out of the fire', async () => {
    const game = await enterSmithy({ [ITEMID_MONEY]: 5_000_000, 40021: 4 });
    // The first of them will be worn.
    const last = Math.max(
      ...game
        .player()
        .equipment()
        .map(({ iuniqid }) => iuniqid),
    );
    // The piece with the highest unique id is locked, as it will remain in store when the helmets
    // are put on.
    const piece = await game.choose(({ iuniqid }) => iuniqid === last);
    await game.tap('btnLock');
    await game.tap('btnclose');
    expect(getEquipInfo(piece.iuniqid)!.blockup).toBe(true);
    await game.tap('btnOneKeyEquip');
    await game.tap('modetab4');
    await game.choose(({ iuniqid }) => iuniqid === piece.iuniqid);
    expect([game.train.selectequip.size, game.toast()]).toEqual([0, getServerErrorCodeMsg(RET_EQUIP_LOCK)]);
    await game.tap('btnOneKeySelect');
    // Of four helmets one is worn and one locked, which leaves two to be selected.
    expect([game.train.selectequip.size, game.train.selectequip.has(piece.iuniqid)]).toEqual([2, false]);
  });

  it('chooses plain material by itself, and precious pieces only when they are tapped', async () => {
    const game = await enterSmithy({ [ITEMID_MONEY]: 5_000_000, 40021: 3 });
    await game.tap('btnOneKeyEquip');
    const precious = getEquipInfo(Math.max(...game.cells().map((cell) => cell.getEquipdb()!.iuniqid)))!;
    // Changes the client's object only; the gateway doesn't learn of it. That is enough here,
    // because nothing is trained afterwards.
    precious.iclasslvl = PURPLE_EQUIP_LVL;
    await game.tap('modetab4');
    await game.tap('btnOneKeySelect');
    // Of three helmets one is worn and one is precious, so a single one is selected by itself.
    expect([game.train.selectequip.size, game.train.selectequip.has(precious.iuniqid)]).toEqual([1, false]);
    await game.choose(({ iuniqid }) => iuniqid === precious.iuniqid);
    expect(game.train.selectequip.has(precious.iuniqid)).toBe(true);
  });

  it('finds pieces by place, suit and attribute', async () => {
    const game = await enterSmithy();
    // The kinds on show, each once. All ids have five digits, so the default sort, which compares
    // them as text, puts them in numeric order.
    const ids = () => [...new Set(game.cells().map((cell) => cell.getEquipdb()!.iequipmentid))].sort();
    await game.tap('postab3');
    expect(ids()).toEqual([40183]);
    await game.tap('postab0');
    await game.tap('btnSuitShift');
    // suitEntries() puts suits with pieces first, so the first entry leaves something on show.
    stage.scene!.getComponentInChildren<equipsuitdetailItem>('equipsuitdetailItem')!.onTap();
    await game.run(0.5);
    // Without the last digit the kinds of one suit become equal: 40181 and 40183 both give 4018,
    // while 40021 gives 4002.
    expect(new Set(ids().map((id) => Math.floor(id / 10))).size).toBe(1);
    await game.tap('btnSortTitle');
    await game.tap('equipattrsortitem');
    expect(game.node('equipattrsortpanel')).toBe(null);
    expect(game.node('lblSort')!.text).not.toBe('');
  });

  it('opens at once, however full the store is', async () => {
    // Six kinds with 417 copies each make 2502 pieces.
    const many = Object.fromEntries(Array.from({ length: 6 }, (_, i) => [40161 + i, 417]));
    const game = await enterSmithy(many);
    // Measures manageLeft() alone, without the way into the scene.
    expect(await quickest(100, () => game.scene.manageLeft())).toBeLessThan(100);
  });
});
