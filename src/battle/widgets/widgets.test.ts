/*
 * Runs the battle widgets, and a few figures and heads from elsewhere, inside a started game. One
 * game serves the whole run, while each test gets a new, empty scene. Tests build a prefab, put it
 * on that scene, call the widget directly and let game time pass with game.run before they look at
 * the result. Nodes that announce their return to the pool are gathered in a shared list. The
 * configuration tables outlive a test, so whoever changes a row puts it back.
 */
import { beforeAll, beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest';
import buildJoint from '../../../assets/prefabs/effect/bigskill/bigskill_02';
import buildMeteors from '../../../assets/prefabs/effect/bigskill/bigskill_04';
import buildBuff from '../../../assets/prefabs/effect/buffitem';
import buildDecrease from '../../../assets/prefabs/effect/decbuffitem';
import buildCritical from '../../../assets/prefabs/effect/hpcrit';
import buildNumber from '../../../assets/prefabs/effect/hpnumber';
import buildName from '../../../assets/prefabs/effect/skillname';
import buildHead from '../../../assets/prefabs/pve/fighthead';
import buildStatus from '../../../assets/prefabs/pve/fightherostatus';
import buildFoe from '../../../assets/prefabs/pve/pvelinehead';
import { play } from '../../../tests/game';
import { beauty } from '../../beauties/beauty';
import { petstaritem } from '../../common/petstaritem';
import { configCSV, getAllData } from '../../data/configdata';
import { heroStatus, petType } from '../../data/constants';
import { parseCsv } from '../../data/csvloader';
import { getBeautyCharacter, getPetCharacter, hasSkeleton } from '../../data/datamanager';
import { registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Component, type ComponentClass, call, Figure, Label, Node, Sprite, sequence, stage } from '../../engine';
import { pet } from '../../generals/pet';
import { group } from '../../kit';
import { effectPrefab } from '../../shell/effectprefab';
import { audiomanager } from '../../shell/music';
import type { simpleani } from '../../shell/widgets/simpleani';
import { pvelinehead } from '../lineup/pvelinehead';
import { beautyfight } from './beautyfight';
import { bigskillctrl } from './bigskillctrl';
import { buffitem } from './buffitem';
import { cameractrl } from './cameractrl';
import { embattlemeteorctrl } from './embattlemeteorctrl';
import { fightherostatus } from './fightherostatus';
import { fightpower } from './fightpower';
import { head } from './head';
import { hero } from './hero';
import { hpnumber } from './hpnumber';
import { incdeceffctrl } from './incdeceffctrl';
import { naturetype } from './naturetype';
import { skillnamectrl } from './skillnamectrl';

let game: Awaited<ReturnType<typeof play>>;
/**
 * Nodes announced through aniaddtopool in the current test, in the order of their coming.
 */
const pooled: Node[] = [];

beforeAll(async () => {
  game = await play();
});
beforeEach(async () => {
  const scene = new Node('Canvas').setSize(1280, 720);
  // Whatever name is asked for, the loader now gets this test's bare canvas.
  stage.findScene = async () => () => scene;
  await stage.loadScene('Pieces');
  await game.run(0.1);
  // Emptied before the new listener is registered, so that no test sees the nodes of the one
  // before.
  pooled.length = 0;
  registeNotificationCenter(userEvent.aniaddtopool, ({ data }) => void pooled.push(data), scene);
});

/**
 * Takes the component that the prefab brings along, or adds one to a bare node. The node joins the
 * scene first, so loadScene must have run.
 */
function put<T extends Component>(build: () => Node | null, type: ComponentClass<T>): T {
  const node = build()!;
  stage.scene!.addChild(node);
  return node.getComponent(type) ?? node.addComponent(type);
}
const fighter = () => put(() => getPetCharacter(20001, petType.petFightBody), hero);

describe('a fighter', () => {
  // The columns are id, quality, expected body and expected portrait. Body and portrait part ways
  // in the last case: 20004 at quality 6 wears body '03' but portrait 2.
  test.each([
    ['born golden', 20001, 5, '01', 1],
    ['raised by one', 20001, 6, '02', 2],
    ['raised by five', 20001, 10, '03', 3],
    ['born purple, raised by two', 20004, 6, '03', 2],
  ])('%s: his body and his head', async (_how, id, quality, form, portrait) => {
    const unit = fighter();
    unit.initHero(0, id, 100, 1, quality);
    await game.run(0.2);
    // Set up after initHero and the wait, so the calls of the first dressing aren't recorded.
    const bodies = vi.spyOn(unit, 'setSkin');
    unit.resetSkin(id, true, quality);
    expect(bodies).toHaveBeenLastCalledWith(form);
    const small = put(buildHead, head);
    const portraits = vi.spyOn(small, 'getPetSpriteFrameByMode');
    small.initHeroHead(id, 0, 1, quality);
    expect(portraits).toHaveBeenCalledWith(id, portrait);
  });

  test('comes back with life, and dies in silence', () => {
    const unit = fighter();
    // Listens from before initHero, so a sound made while the fighter is set up would fail the
    // test too.
    const sounds = vi.spyOn(audiomanager, 'playSound');
    unit.initHero(0, 20001, 100, 1, 5);
    unit.node.active = false;
    unit.setCurrentHp(50);
    // Life alone doesn't bring back a hidden fighter whose status is Normal; below, the same 50
    // does so once he has been Dead.
    expect([unit.node.active, unit.getHeroStatus()]).toEqual([false, heroStatus.Normal]);
    unit.setCurrentHp(0);
    expect([unit.getHeroStatus(), sounds.mock.calls]).toEqual([heroStatus.Dead, []]);
    unit.setCurrentHp(50);
    expect([unit.node.active, unit.getHeroStatus()]).toEqual([true, heroStatus.Fighting]);
    // Death set as a status is heard, unlike death by setCurrentHp(0) above.
    unit.setHeroStatus(heroStatus.Dead);
    expect(sounds).toHaveBeenCalledWith('pet_die', false, 1);
  });

  test('has the element of the monster that he plays, and keeps his status bar among many', () => {
    const unit = fighter();
    const bar = put(buildStatus, fightherostatus);
    unit.setBeauty(bar);
    unit.setMutiMode(true);
    // The last argument, 1011, is the monster; the element 2 expected below is his.
    unit.initHero(0, 20061, 100, 1, 1, 1, false, 1011);
    unit.showBeauty(false);
    // With many fighters on stage the bar stays, although showBeauty(false) has just been called.
    expect([unit.getType(), unit.isLongRange(), bar.node.active]).toEqual([2, false, true]);
    unit.initHero(0, 20061, 100, 1, 1, 1, true, 1011);
    unit.setMutiMode(false);
    unit.showBeauty(false);
    expect(bar.node.active).toBe(false);
    // The bar was handed over by setBeauty, so it must go when the fighter's node is destroyed,
    // though it was put on the scene by itself.
    unit.node.destroy();
    expect(bar.node.isValid).toBe(false);
  });
});

test('the head of the fallen is grey, without a bar, and says so', () => {
  const portrait = put(buildHead, head);
  portrait.initHeroHead(20001, 2, 0.5, 5, false);
  // The nodes are taken once and looked at again after each change; their state isn't copied here.
  const { failtxt, progressnode, goldring } = portrait;
  portrait.setProgress(0);
  expect([portrait.isDied(), failtxt?.active, progressnode.active, portrait.head.node.color]).toEqual([
    true,
    true,
    false,
    '#646464',
  ]);
  // The way back counts as well: any life above zero must undo the grey, the text and the hidden
  // bar.
  portrait.setProgress(0.4);
  expect([portrait.isDied(), failtxt?.active, progressnode.active, portrait.head.node.color]).toEqual([
    false,
    false,
    true,
    '#ffffff',
  ]);
  // Hiding the bar must leave the ring lit; it is setLeave that puts it out.
  portrait.showProgress(false);
  expect(goldring.active).toBe(true);
  portrait.setLeave();
  // The 2 is the place given to initHeroHead above, and it survives the leaving.
  expect([portrait.isLeave(), goldring.active, portrait.getFightIdx()]).toEqual([true, false, 2]);
});

describe('numbers and banners', () => {
  // The last column is the length of the whole action in seconds.
  test.each([
    ['a critical one', buildCritical, true, 1.202],
    ['any other', buildNumber, false, 1.49],
  ])('%s stays its time and goes back clean', async (_which, build, critical, seconds) => {
    const number = put(build, hpnumber);
    const { name } = number.node;
    number.node.opacity = 0;
    number.node.runAction(number.createNumberAction(-1234.5, 1.2, false, critical));
    // Sign and fraction are dropped, so -1234.5 reads 1234. The false in the call mirrors the
    // node.
    expect([number.lab.text, number.node.scaleX]).toEqual(['1234', -1]);
    // Two looks enclose the end: for a critical number at 1.162 seconds nothing is pooled yet, at
    // 1.242 it must be.
    await game.run(seconds - 0.04);
    expect(pooled).toEqual([]);
    await game.run(0.08);
    expect(pooled).toEqual([number.node]);
    expect(number.node.name).toBe(name);
  });

  test('a number is small on a head and large again over a fighter', () => {
    const number = put(buildNumber, hpnumber);
    number.createHeadNumberAction(-7210, 1.2, true);
    // Read before the next call, because both actions scale the same label.
    const onHead = number.lab.node.scale;
    number.createNumberAction(-7210, 1.2, true);
    expect([onHead < 0.7, number.lab.node.scale]).toEqual([true, 1]);
  });

  test('what a buff lowers', async () => {
    const banner = put(buildDecrease, incdeceffctrl);
    // With 2 as the third argument the value is in hundredths of a percent: -1500 shows as 15
    // beside the percent sign.
    banner.node.runAction(banner.createEffectAction(true, 3, 2, -1500));
    expect([banner.valuelab.text, banner.pericon.active, banner.incdectxt.picture?.key]).toEqual([
      '15',
      true,
      expect.stringContaining('双防'),
    ]);
    await game.run(1.1);
    expect([pooled, banner.node.parent]).toEqual([[banner.node], null]);
    // With 1 the value is plain, so -20 shows as 20 and the percent sign goes.
    banner.createEffectAction(true, 3, 1, -20);
    expect([banner.valuelab.text, banner.pericon.active]).toEqual(['20', false]);
  });

  test('cures are green, also when they come with another skill', () => {
    const ribbon = put(buildName, skillnamectrl);
    const colour = (skill: number) => {
      // Level 0 is passed on purpose: setData reads it as 1 and so takes the first row.
      ribbon.setData(skill, 0);
      return ribbon.bggreen.active ? 'green' : 'blue';
    };
    // The array is evaluated from left to right, so the level label is read after skill 0, which
    // hides it.
    expect([colour(201), colour(301), colour(0), ribbon.lvlab.node.active]).toEqual(['green', 'blue', 'blue', false]);
    const { tabledata, tablekey } = configCSV.petskilllv!;
    const row = tabledata[301][0];
    const { sub_skill: column } = tablekey;
    const before = row[column];
    // Skill 301 isn't a cure itself; with 201 as its sub-skill it must turn green.
    Object.assign(row, { [column]: '201' });
    expect(colour(301)).toBe('green');
    // The table is shared with the tests that follow, so the old cell goes back.
    Object.assign(row, { [column]: before });
  });

  test('whoever has none of the three elements shows no icon of theirs', () => {
    const icon = put(() => group({}, null), naturetype);
    const sprite = icon.node.addComponent(Sprite);
    icon.setNatureType(2);
    // Grey wins over the difference: the picture is there, but nothing pulses.
    icon.setNatureIconShow(true, true);
    const { picture } = sprite;
    expect([picture !== null, stage.actions.has(icon.node)]).toEqual([true, false]);
    icon.setNatureIconShow(false, true);
    expect(stage.actions.has(icon.node)).toBe(true);
    // Elements run from 1 to 3, so 4 must clear the picture and stop the pulse that the line
    // before last has just proved to run.
    icon.setNatureType(4);
    icon.setNatureIconShow(false, true);
    expect([sprite.picture, stage.actions.has(icon.node)]).toEqual([null, false]);
  });
});

describe('a buff in its row', () => {
  // Text and colour of each line that the buff shows, from first to last.
  const labels = (item: buffitem) => item.attnode.children.map((node) => [node.getComponent(Label)!.text, node.color]);

  test('tells what it changes; a fourth takes the place of the first', () => {
    const item = put(buildBuff, buffitem);
    // The last three arguments are rounds, kind of value and value. Kind 2 turns 1550 into +15.5%,
    // kind 1 keeps -300 as it is, kind 3 shows no text.
    item.setData(101, 1, 3, 2, 1550);
    item.addOneAttInfo(102, 1, 1, 1, -300);
    item.addOneAttInfo(103, 1, 5, 3, 900);
    expect(labels(item)).toEqual([
      ['+15.5%', '#00ff00'],
      ['-300', '#ff0000'],
      ['', '#00ff00'],
    ]);
    item.addOneAttInfo(104, 1, 2, 2, 100);
    // Rounds left are 1, 5 and 2 once the first has gone, and the label tells the longest.
    expect([labels(item).map(([text]) => text), item.turnlab.text]).toEqual([['-300', '', '+1%'], '5']);
  });

  test('counts the rounds of a buff that was put up twice', () => {
    const item = put(buildBuff, buffitem);
    item.setData(101, 1, 3, 2, 100);
    item.addOneAttInfo(101, 1, 2, 2, 100);
    // The same buff with 3 and with 2 rounds shows the longer count.
    expect([item.checkIfMutiSameBuff(), item.turnlab.text]).toEqual([true, '3']);
    item.updateSameBuffInfo();
    expect(item.turnlab.text).toBe('2');
    item.updateSameBuffInfo();
    // The rounds went from 3 and 2 to 2 and 1, then to 1 alone: the one that reached zero has
    // dropped out of the map.
    expect([item.turnlab.text, [...item.buffattmap.values()]]).toEqual(['1', [[1]]]);
    // The battle hasn't ended it yet.
    item.updateSameBuffInfo();
    // The count stops at 1; the buff leaves when updateInfo names zero rounds, as the next step
    // does.
    expect(item.turnlab.text).toBe('1');
    item.updateInfo(101, 1, 0);
    expect([item.buffattmap.size, item.attnode.children.length, item.node.parent]).toEqual([0, 0, null]);
  });

  test('leaves with its last effect, and begins anew', () => {
    const item = put(buildBuff, buffitem);
    item.setData(101, 1, 3, 2, 100);
    item.updateInfo(101, 1, 1);
    expect(item.turnlab.text).toBe('1');
    item.updateInfo(101, 1, 0);
    expect(item.node.parent).toBeNull();
    // The same item is filled again after its leaving: one line, 2 rounds, and the earlier buff's
    // type 1 is forgotten.
    item.setData(102, 20, 2, 3, 0);
    expect([item.turnlab.text, labels(item).length, item.checkIfSameTypeBuff(1)]).toEqual(['2', 1, false]);
  });
});

// Traced through showShield with 1000 as full life: at 970 the 30 missing are under the 5% limit
// of 50, so the bar stays at its start, -86. At 600, 400 are missing: a shield of 300 fits in,
// while one of 600 fills 400 and leaves 200 for the second bar. The start moves by 0.6 × 172 + 3.
test.each([
  ['a scratch', 970, 100, [0.1, 0], -86],
  ['less than what is missing', 600, 300, [0.3, 0], 0.6 * 172 - 83],
  ['more than what is missing', 600, 600, [0.4, 0.2], 0.6 * 172 - 83],
])('a shield over a bar of life: %s', (_how, hp, shield, shares, x) => {
  const bar = put(buildStatus, fightherostatus);
  bar.initHero(0, 20001, 1000, 1);
  bar.updateShield(true, 1000, shield, false, hp);
  expect(bar.shieldBar.map((each) => each.getCurProgress())).toEqual(shares);
  expect(bar.shieldBar[0].node.x).toBeCloseTo(x);
  // Without a shield both bars are switched off, whatever they held before.
  bar.updateShield(true, 1000, 0, false, hp);
  expect(bar.shieldBar.map(({ node }) => node.active)).toEqual([false, false]);
});

test('a beauty whose anger is full burns until it is gone', () => {
  const bar = put(buildStatus, fightherostatus);
  bar.initBeauty(30001, 20);
  // Counts the burning flames, so a second one lit by mistake would show.
  const flames = () => bar.headroot.children.filter(({ name, active }) => name === 'property' && active).length;
  expect([bar.getAngryProgress(), flames()]).toEqual([0.2, 0]);
  bar.setCurrentAngry(100);
  expect(flames()).toBe(1);
  bar.setCurrentAngry(0);
  // Anger above 100 counts as full, and lighting again after the fire went out must give one
  // flame, not two.
  bar.setCurrentAngry(120);
  expect(bar.headroot.getChild('property') && flames()).toBe(1);
  // Beauty 0 stands for nobody: head and anger bar both go.
  bar.initBeauty(0);
  expect([bar.headroot.active, bar.angrybar.node.active]).toEqual([false, false]);
});

// The last column is the slot, out of six, where the first letter lands. Two letters without a
// side land in slots 4 and 5, and seven start at 0.
test.each([
  [undefined, 4, 1],
  [true, 4, 2],
  [false, 4, 0],
  [undefined, 2, 4],
  [undefined, 7, 0],
])('letters of a great skill, side %s, %i letters', (side, length, first) => {
  const cutin = put(buildJoint, bigskillctrl);
  const skill = Object.keys(configCSV.petskillbase!.tabledata)[0];
  const row = configCSV.petskillbase!.tabledata[skill];
  const column = configCSV.petskillbase!.tablekey.skill_name;
  const before = row[column];
  Object.assign(row, { [column]: '一二三四五六七'.slice(0, length) });
  cutin.setData(null, Number(skill), null, side);
  // Put back before anything is checked, so a failing case can't spoil the name for the next one.
  Object.assign(row, { [column]: before });
  const shown = cutin.skillnamelab.map(({ node, text }) => (node.active ? text : ''));
  const expected = ['', '', '', '', '', ''];
  // Letters past the sixth slot are dropped: of seven, six are seen.
  for (let i = 0; i < length && first + i < 6; i++) expected[first + i] = '一二三四五六七'[i];
  expect(shown).toEqual(expected);
});

test('the figures of a cut-in are used again', async () => {
  const cutin = put(buildJoint, bigskillctrl);
  cutin.setData(20001, 301, 20003);
  // Keeps the two nodes themselves, to recognise them when they come again.
  const placed = cutin.posnode.map((anchor) => anchor.children[0]);
  expect(placed.map(({ name, scaleX }) => [name, scaleX])).toEqual([
    ['petspine', 0.52],
    ['petspine', -0.52],
  ]);
  cutin.onPlayEnd();
  expect(cutin.posnode.map((anchor) => anchor.children.length)).toEqual([0, 0]);
  cutin.setData(20004, 301);
  // Another general comes in, but the node is one of the two that were taken down.
  expect(placed).toContain(cutin.posnode[0].children[0]);
  cutin.node.destroy();
  // Both must be gone, also the one that stood on no anchor at that time.
  expect(placed.map(({ isValid }) => isValid)).toEqual([false, false]);
});

test('five beauties call the meteors, for their own side', async () => {
  const cutin = put(buildMeteors, embattlemeteorctrl);
  await game.run(0.1);
  // The ids of the beauties under each anchor; the order of the anchors matters.
  const singers = () => cutin.posnode.map(({ children }) => children.map((node) => node.getComponent(beauty)!.beautyid));
  expect(singers()).toEqual([[30005], [30004], [30006], [30007], [30008]]);
  cutin.setIsRight(true);
  expect(cutin.nodeHuan.map(({ x }) => x)).toEqual([482, 482]);
  cutin.onPlayEnd();
  expect(singers()).toHaveLength(5);
});

test('the camera comes back from a shake, and goes where it is told', async () => {
  const root = group({ scale: 1.2 });
  const camera = put(() => group({}, root), cameractrl);
  camera.root = root;
  camera.cameraShake(true);
  await game.run(0.1);
  // At this moment the shake has enlarged the root by a twentieth: 1.2 × 1.05 = 1.26.
  expect(root.scale).toBeCloseTo(1.26);
  await game.run(0.3);
  // Adding 0 turns -0 into 0, which toEqual would tell apart.
  expect([root.x, root.y, root.scale].map((value) => Math.round(value * 1000) / 1000 + 0)).toEqual([0, 0, 1.2]);
  root.scale = 1;
  root.runAction(camera.cameraZoom(false, 1.6, { x: 0.25, y: 0.6 }));
  await game.run(0.4);
  // The expected place follows from a 1280 by 720 stage: (0.5 - 0.25) × 1280 × 0.6 = 192 and (0.5
  // - 0.6) × 720 × 0.6 = -43.2, where 0.6 is the zoom beyond 1.
  expect([root.x, root.y, root.scale].map((value) => Math.round(value * 10) / 10)).toEqual([192, -43.2, 1.6]);
});

test('a number that rolls on stops at its end', async () => {
  const label = put(() => group({}), Label);
  const counter = label.node.addComponent(fightpower);
  counter.setNumber(5, 7, 1);
  await game.run(0.15);
  expect(label.text).toBe('5');
  await game.run(0.25);
  expect(label.text).toBe('6');
  await game.run(1);
  // The label must also be back at height 0 when the rolling is over.
  expect([label.text, label.node.y]).toEqual(['7', 0]);
  // Equal ends leave nothing to roll, and the sign isn't shown.
  counter.setNumber(-8, -8, 1);
  await game.run(0.5);
  expect(label.text).toBe('8');
});

test('a beauty puts on her dress when she has come', async () => {
  const singer = put(() => getBeautyCharacter(30003, petType.petFightBody), beautyfight);
  // The dress is asked for before there is a figure, so it has to be remembered until she has
  // loaded.
  singer.setSkin('02');
  singer.setData(30003, 40);
  expect([singer.node.color, singer.getAngryProgress()]).toEqual(['#c8c8c8', 0.4]);
  await game.run(0.2);
  const figure = singer.getComponent(Figure)!;
  expect([figure.animation, figure.skin]).toEqual(['idle', '02']);
});

test('a foe’s class is told in stars, and his power stands below them', () => {
  const foe = put(buildFoe, pvelinehead);
  foe.setData(20001);
  foe.setPower(1495);
  // Goes down to 0 on the same head, so stars left over from a higher level would be counted.
  const told = [5, 2, 0].map((level) => {
    foe.createPetStarWithLv(level);
    // Looked up anew after each call, so the test doesn't rely on the star node staying the same.
    const { node, starnode } = foe.node.getComponentInChildren(petstaritem)!;
    // The power must lie more than 10 below the stars; without stars it isn't expected to.
    return [starnode.children.length, foe.powernode.y < node.y - 10];
  });
  expect(told).toEqual([
    [5, true],
    [2, true],
    [0, false],
  ]);
});

test('everybody in the tables moves', () => {
  // Gathers the ids instead of a yes or no, so a failure names who has no skeleton.
  const still = (['petbase', 'beautybase'] as const).flatMap((table) =>
    Object.keys(getAllData(table)).filter((id) => !hasSkeleton(table, id)),
  );
  expect(still).toEqual([]);
});

test.each([
  ['', false],
  ['1', true],
])('with "%s" for a skeleton people stir in battle and elsewhere: %s', async (isspine, stirs) => {
  const { petbase, beautybase } = configCSV;
  // Registered before the tables are exchanged, so the old ones return even if the test fails.
  onTestFinished(() => void Object.assign(configCSV, { petbase, beautybase }));
  const table = (id: number) => parseCsv(`id,isspine\n${id},${isspine}\n`, 'row');
  // Must come before the figures are built and filled, as the skeleton flag is read from these
  // tables.
  Object.assign(configCSV, { petbase: table(20001), beautybase: table(30003) });
  const [general, lady] = [
    put(() => getPetCharacter(20001, petType.petBody), pet),
    put(() => getBeautyCharacter(30003, petType.petBody), beauty),
  ];
  const [unit, singer] = [fighter(), put(() => getBeautyCharacter(30003, petType.petFightBody), beautyfight)];
  general.setData(20001);
  lady.setData(30003);
  singer.setData(30003);
  unit.initHero(0, 20001, 100, 1, 5);
  await game.run(0.2);
  const people = [general, lady, unit, singer];
  // Poses are kept as text, so a later change to the same objects can't alter the earlier
  // snapshot.
  const poses = () => people.map((one) => JSON.stringify(one.getComponent(Figure)!.poses));
  const before = poses();
  await game.run(0.3);
  // Guards the still case: empty poses would be equal too and prove nothing.
  expect(before.every((pose) => pose.length > 9)).toBe(true);
  expect(poses().map((pose, i) => pose !== before[i])).toEqual(people.map(() => stirs));
  expect(people.map((one) => one.isSpine())).toEqual(people.map(() => stirs));
});

describe('an effect on the stage', () => {
  /** Tells the places of a duel, or of two lanes. */
  class actionfactory extends Component {
    /**
     * Chosen by strike before it asks for the places.
     */
    mutimode = false;
    getPos = (isLeft: boolean) =>
      this.mutimode ? { x: isLeft ? -212 : 428, y: isLeft ? 63 : -77 } : { x: isLeft ? -330 : 330, y: -30 };
  }
  const strike = (lanes: boolean, isLeft: boolean) => {
    const factory = put(() => group({ name: 'root' }), actionfactory);
    factory.mutimode = lanes;
    const node = effectPrefab('effect/skill/skill07');
    const { x, y } = factory.getPos(isLeft);
    // The right side uses the same art mirrored, so its forward is towards smaller x.
    node.setPosition(x, y).scaleX = isLeft ? 1 : -1;
    factory.node.addChild(node);
    return { factory, node };
  };
  /** Where its foremost piece is, in the factory's eyes. */
  const front = (node: Node) => {
    // Takes the largest x among the pieces whose names begin with 'way' and carries it through
    // both scales into the factory's coordinates. Height is left out.
    const [art] = node.children;
    const ways = art.children.filter(({ name }) => name.startsWith('way')).map(({ x }) => x);
    return node.x + node.scaleX * art.scaleX * Math.max(...ways);
  };

  test.each([
    [false, true],
    [false, false],
    [true, true],
    [true, false],
  ])('reaches whom it strikes (lanes: %s, from the left: %s)', async (lanes, isLeft) => {
    const { factory, node } = strike(lanes, isLeft);
    const ani = node.getComponent<simpleani>('simpleani')!;
    let hit = 0;
    node.runAction(
      sequence(
        ani.createTimeAnimation('skill07', true),
        call(() => {
          // Measured the moment the animation ends, while the node still has its place in the
          // factory.
          hit = front(node);
        }),
      ),
    );
    await game.run(0.4);
    // Had the animation not ended by now, hit would still be 0, which is over 200 away from each
    // target, and the test would fail.
    expect(Math.abs(hit - factory.getPos(!isLeft).x)).toBeLessThan(60);
    // The later part of the effect needs this time before the node is given back.
    await game.run(0.8);
    expect([pooled, node.parent]).toEqual([[node], null]);
  });
});
