/*
 * Plays the lamp array from the scene's buttons down to the login record: raising it, seating a
 * general, taking him out, buying off the rest and unlocking a seat. It also checks what a seat
 * means in other places, and that newcomers are guided. Each test enters the scene through enter,
 * with a fresh game and the same goods. The helpers read the current record and the current scene,
 * so they must be called after the step they are to judge.
 */
import { expect, test } from 'vitest';
import { play } from '../../../tests/game';
import { getGeneralDb, getLoginDataOut, ownGenerals } from '../../data/datamanager';
import { stage } from '../../engine';
import { canLevelUp, inKeptLines } from '../../generals/dues';
import { pethead } from '../../generals/pethead';
import { petdismissitem } from '../../generals/samsara/petdismissitem';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  ITEMID_GENERAL_CLASS_UP,
  ITEMID_GENERAL_EXP_STUFF,
  ITEMID_SHELL_MONEY,
  LINEUP_GENERAL_TEAM_PVE,
} from '../../proto';
import type { sacrificialarrayscene } from './sacrificialarrayscene';

/**
 * The kind of general that pupil looks for; three of him are given, and they are told apart by
 * instance id.
 */
const GOLD = 20_005;
const THINGS = { [ITEMID_GENERAL_EXP_STUFF]: 100_000, [ITEMID_GENERAL_CLASS_UP]: 1000, [ITEMID_SHELL_MONEY]: 500 };

/**
 * What is passed here reaches the scene as its entry data; without it the scene is entered
 * plainly.
 */
async function enter(data?: object) {
  const game = await play({ level: 25, chapter: 5, items: { ...THINGS, [GOLD]: 3 } });
  await game.go('SacrificialArrayScene', data && { data });
  await game.run(1);
  // A function and not a value, because it looks for the component in whatever scene is on the
  // stage when it is called.
  const scene = () => stage.scene!.getComponent<sacrificialarrayscene>('sacrificialarrayscene')!;
  return { game, scene };
}
const array = () => getLoginDataOut('stsacrificematrixdb')!;
const seats = () => stage.scene!.getComponentsInChildren(petdismissitem);
/** A general who isn't a lamp. */
const pupil = () => {
  // Compared by instance id, since a lamp and the pupil may be the same kind of general.
  const lamps = new Set(array().vsacrificegrid.map(({ igeneralinsid }) => igeneralinsid));
  return ownGenerals().find(({ iid, igeneralinsid }) => iid === GOLD && !lamps.has(igeneralinsid))!.igeneralinsid;
};

test('the array rises step by step, and tells how strong it has made its guests', async () => {
  const { game } = await enter();
  expect([game.node('mainlevel')!.text, game.node('petnode5')]).toEqual(['Lv.1/10', expect.anything()]);
  // Ten steps make one level. The 10 in the label is the level the array may reach for now, not
  // the number of steps.
  for (let i = 0; i < 10; i++) await game.tap('btnUpgrade');
  // The label changes half a second into the animation of a new level, so the text can't be read
  // at once.
  await game.run(2);
  expect([game.node('mainlevel')!.text, array().stfamatrixdb!.icurlvl]).toEqual(['Lv.2/10', 2]);

  // How far it may rise for now only the server knows; at the table's end it asks for nothing more.
  const [player] = game.gateway.everyone(1);
  // The client's record and the server's are both lifted to the limit, so that it is the server
  // that refuses the next step.
  for (const { stfamatrixdb } of [array(), player!.login.stsacrificematrixdb!]) stfamatrixdb!.icurlvl = 10;
  await game.go('SacrificialArrayScene');
  await game.tap('btnUpgrade');
  expect(game.toast()).toContain('上限');
  // Past the last row of the table the scene finds no next step: the button is off and no price is
  // shown.
  array().stfamatrixdb!.icurlvl = 100;
  await game.go('SacrificialArrayScene');
  expect(game.node('btnUpgrade')).toMatchObject({ text: '满级', enabled: false });
  expect([game.node('itemlayout')?.text ?? '', game.node('lblStrength')!.text]).toEqual(['', expect.stringContaining('2000')]);
});

test('a general takes a seat, shares the level, gives it back, and the seat rests until that is bought off', async () => {
  const { game, scene } = await enter();
  const general = pupil();
  // Remembered before he sits down, because the seat overwrites shlvl.
  const own = getGeneralDb(general)!.shlvl;
  await game.tap('enterbtn');
  await game.run(1);
  // The tap below counts heads by place, so they are put in the order of their index before he is
  // looked for.
  const place = scene()
    .petcontentnode.node.getComponentsInChildren(pethead)
    .sort((one, other) => one.index - other.index)
    .findIndex(({ petinsid }) => petinsid === general);
  await game.tap('generals/pethead', place);
  await game.run(1);
  await game.tap('okbtn');
  await game.run(1);
  // He takes the shared level 25, while his own is kept in iresonancelvl for the way back.
  expect(getGeneralDb(general)).toMatchObject({ shlvl: 25, iresonancelvl: own });
  expect(seats()[0].node.getChild('nodePetHeadPos')!.active).toBe(true);

  // Whoever thinks better of it finds him where he was.
  for (const answer of ['cancelbtn', 'okbtn']) {
    await game.tap('seats/pethead');
    await game.run(1);
    expect(game.node('yesnocommonpanel')!.text).toContain('12小时');
    await game.tap(answer);
  }
  await game.run(1);
  // Twelve hours less the second just played, so the clock may read 12 or 11 hours.
  expect([getGeneralDb(general)!.shlvl, game.node('cdtimelab')!.text]).toEqual([own, expect.stringMatching(/^1[12]:\d\d:\d\d$/)]);
  await game.tap('cdtimebtn');
  await game.run(1);
  await game.tap('okbtn');
  await game.run(1);
  // Ending the rest has cost 50 of the 500.
  expect([game.node('cdtimelab'), game.item(ITEMID_SHELL_MONEY)]).toEqual([null, 450]);

  const locked = array().vresonancegrid.filter(({ block }) => block).length;
  await game.tap('lockiconbtn', 0);
  await game.run(1);
  expect(game.node('yesnocommonpanel')!.text).toContain('x100');
  await game.tap('okbtn');
  await game.run(1);
  expect(array().vresonancegrid.filter(({ block }) => block)).toHaveLength(locked - 1);
  // The ring lies behind the seats, so the first step back closes their page without leaving the
  // scene.
  await game.tap('backbtn');
  expect(game.node('mainnode1')).toBe(null);
});

test('who sits there trains with nobody else, and is given away for nobody', async () => {
  const { game } = await enter();
  const general = pupil();
  // Seats him by a direct request. Seats are numbered from 1 there.
  await ask(cmd.CMD_SACRIFICEMATRIX_ADD_GENERAL, { igrididx: 1, igeneralinsid: general });
  await game.run(1);
  expect([canLevelUp(general), inKeptLines().has(general)]).toEqual([false, true]);
  await game.go('PetSamsaraScene');
  await game.run(1);
  await game.tap('decomposeselectbtn');
  await game.run(1);
  // Found by instance id, as others of his kind may be in the same list.
  const head = stage.scene!.getComponentsInChildren(pethead).find(({ petinsid }) => petinsid === general)!;
  head.onClickEvent();
  await game.run(0.5);
  expect(game.toast()).toContain('聚灯阵');
});

test('newcomers are led past the lamps and the first step to the seats', async () => {
  const { game } = await enter({ wakeguide: true });
  // The steps are the first lamp, the upgrade and the way to the seats. The second pays for one
  // step of the array, which is the 1 expected at the end.
  for (const step of [1, 2, 3]) {
    expect(game.node('newguide'), String(step)).not.toBe(null);
    await game.tap('tochArea');
    await game.run(1);
  }
  expect([array().stfamatrixdb!.icursublvl, game.node('mainnode1') !== null, game.node('newguide')]).toEqual([1, true, null]);
});

test('whoever sets up a team for a fight from here is asked for nobody’s seat', async () => {
  const { game } = await enter();
  await game.open('pve/pvelinepanel', LINEUP_GENERAL_TEAM_PVE);
  await game.run(1);
  // The array's scene listens for clicks on heads too. If a pick in this panel reached it, a
  // general who isn't a lamp would raise the question about a free seat.
  for (let place = 0; place < 8; place++) {
    await game.tap('pvelinepanel/generals/pethead', place);
    expect(game.node('yesnocommonpanel')).toBeNull();
  }
});
