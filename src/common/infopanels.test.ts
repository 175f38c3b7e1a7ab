/*
 * Opens the information panels for generals, costumes and beauties in a running game and compares
 * their text with the config and the player's data. Most tests open the item panel first and then
 * call the panel manager directly to show further subjects. Showing one after another matters: it
 * reveals whether a panel keeps anything from the subject before.
 */
import { expect, test } from 'vitest';
import { play } from '../../tests/game';
import { getNumberValue, getStringValue } from '../data/configdata';
import {
  getBeautyName,
  getCollectPetMaxAttValue,
  getPetName,
  getShapeByPetQuality,
  getSkillName,
  ownGenerals,
} from '../data/datamanager';
import { input, type Node, stage } from '../engine';
import { create, TBeautyDbSchema } from '../proto';
import { commpanelmanager as panels } from '../shell/commpanelmanager';
import { getCurrentSceneScript } from '../shell/navigation';
import { resmanager } from '../shell/resmanager';
import { spinectrl } from '../shell/widgets/spinectrl';
import type { commoniteminfopanel } from './commoniteminfopanel';

/** Born with five skills; with two; and one bound to nobody. */
const [GIFTED, SIMPLE, LONER] = [20001, 20038, 20067];
/**
 * A chip's id is that of its general plus this: 20001 becomes 80001.
 */
const CHIP = 60_000;
const [BEAUTY, FRIEND] = [30020, 30012];
const COSTUME = 20001001;

/**
 * Gathers the active nodes of that name from the whole scene, parents before children; whatever
 * lies under an inactive node is skipped.
 */
const named = (name: string): Node[] => {
  const search = (node: Node): Node[] =>
    node.active ? [...(node.name === name ? [node] : []), ...node.children.flatMap(search)] : [];
  return search(stage.scene!);
};
const scene = () => getCurrentSceneScript();

test('a chip leads to its general: his gifts, four skills that explain themselves, and his bonds', async () => {
  const game = await play({ level: 40 });
  // As in the prologue, where nothing has been explained yet.
  resmanager.prefabCache.delete('help');
  await game.open('common/commoniteminfopanel', GIFTED + CHIP);
  await game.tap('detailbtn');
  const panel = () => game.node('commongeneralinfopanel')?.text ?? '';
  expect(panel()).toContain(getPetName(GIFTED));
  expect(panel()).toContain(String(getNumberValue('petclass', 1000 * GIFTED, 'hp_max')));
  const skills = named('petskill');
  // Four skills stand 112 apart around the middle, although this general is born with five.
  expect(skills.map(({ x }) => x)).toEqual([-168, -56, 56, 168]);

  const { x, y } = skills[0].toWorld({ x: 0, y: 0 });
  // Touches are sent by hand here, because the test has to choose how long the finger stays down.
  input.touch('touchstart', 0, x, y);
  await game.run(0.1);
  // The config joins the skills with colons; the first belongs to the leftmost icon.
  const [skill] = getStringValue('petbase', GIFTED, 'skill').split(':');
  expect(game.node('commontipdialog')?.text).toContain(getSkillName(Number(skill)));
  input.touch('touchend', 0, x, y);
  // A short touch leaves time to read; a long one has had it.
  await game.run(1);
  expect(game.node('commontipdialog')).not.toBeNull();
  await game.run(1.5);
  expect(game.node('commontipdialog')).toBeNull();
  input.touch('touchstart', 0, x, y);
  await game.run(1);
  input.touch('touchend', 0, x, y);
  // Checked without letting time pass: after a long touch the tip goes as soon as the finger
  // lifts.
  expect(game.node('commontipdialog')).toBeNull();

  const figure = named('petnode')[0].getComponentInChildren(spinectrl)!;
  game.tap('petpos');
  // The tap must stir the figure out of its idle state.
  expect(figure.isIdle()).toBe(false);

  await game.tap('toggle2');
  expect(named('petgroupitem')).toHaveLength(2);
  await game.tap('backbtn');
  expect(game.node('commongeneralinfopanel')).toBeNull();
});

test('the next general starts with his attributes; who is bound to nobody has only a story', async () => {
  const game = await play({ level: 40 });
  await game.open('common/commoniteminfopanel', LONER);
  await panels.showCommonGeneralInfoPanel(scene(), SIMPLE);
  await game.run(0.5);
  // Two skills keep the same distance of 112 and are centred anew.
  expect(named('petskill').map(({ x }) => x)).toEqual([-56, 56]);
  // Leaves the panel on its second page, so that the next general would open there if the choice
  // were kept.
  await game.tap('toggle2');
  await panels.showCommonGeneralInfoPanel(scene(), LONER);
  await game.run(0.5);
  expect(game.node('commonpetatttemplate')).not.toBeNull();
  await game.tap('toggle2');
  expect(game.node('commonpetgrouptemplate')!.text).toContain(getStringValue('petbase', LONER, 'general_desc'));
  expect([named('petgroupitem'), game.node('ties')]).toEqual([[], null]);
});

test('his values are his own, or the best of a quality', async () => {
  const game = await play({ level: 40 });
  await game.open('common/commoniteminfopanel', GIFTED);
  const [own] = ownGenerals();
  await panels.showCommonGeneralDBPanel(scene(), own!);
  await game.run(0.5);
  // The hit points come from the record of the player's own general, not from the config.
  expect(game.node('nodeBaseAbility')!.text).toContain(String(own!.stpkattr!.ihp));
  await panels.showCommonGeneralInfoPanel(scene(), GIFTED, 8);
  await game.run(0.5);
  // The expected number is worked out with the same quality, 8, and the shape that belongs to it.
  const [best] = getCollectPetMaxAttValue(GIFTED, 8, getShapeByPetQuality(GIFTED, 8));
  expect(game.node('nodeBaseAbility')!.text).toContain(String(best));
});

test('a costume tells its shares in percent', async () => {
  const game = await play({ level: 40 });
  await game.open('common/commoniteminfopanel', COSTUME);
  // Each share is followed by spaces, so the split leaves an empty string at the end.
  expect(game.node('label_Introduction')!.text.split(/ +/)).toEqual(['攻击加成+2%', '气血加成+2%', '']);
});

test('a beauty shows the charms of the record, or none', async () => {
  const game = await play({ level: 40, items: { [FRIEND]: 1 } });
  const sheet = (await game.open('common/commoniteminfopanel', FRIEND)) as commoniteminfopanel;
  expect(sheet.label_Amount.text).toBe('拥有：1');
  // The same sheet is filled again with a beauty the player doesn't own; the count must fall from
  // 1 to 0.
  sheet.setItem(BEAUTY);
  expect(sheet.label_Amount.text).toBe('拥有：0');
  await game.tap('detailbtn');
  const charms = () => game.node('nodeGlamour')!.text;
  expect(game.node('commonbeautyinfopanel')!.text).toContain(getBeautyName(BEAUTY));
  // Kept as the look of a beauty without a record, to compare with at the end.
  const nothing = charms();
  expect(nothing).toContain('(Lv.-)');
  // Conspicuous numbers, so that a match can hardly come from anything else on the panel.
  const vglamourdb = [{ iglamour: 345, shlvl: 6, shattrtype: 1, ipkattr: 777 }];
  await panels.showCommonBeautyInfoPanel(scene(), create(TBeautyDbSchema, { iid: BEAUTY, vglamourdb }));
  await game.run(0.5);
  expect(charms()).toMatch(/345.*\(Lv\.6\).*777/);
  // A bare id carries no record, so the charms shown just before must be gone.
  await panels.showCommonBeautyInfoPanel(scene(), BEAUTY);
  await game.run(0.5);
  expect(charms()).toBe(nothing);
});
