/*
 * Plays the player's card and the panels that open from it, by tapping named nodes and moving the
 * game's clock by hand. Before each test a game is started and the city entered with the card
 * already open, so a test begins with a tap on that card; tests that need other progress put a new
 * game into the shared variable and enter the city again. Results are read from the client's data
 * and from the gateway's own record, since the two differ when an answer is lost.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { neighbours } from '../../../gateway/world/people';
import { play } from '../../../tests/game';
import { getCommConfInt, getTips } from '../../data/configdata';
import {
  gainNewHeadFrame,
  getItemCount,
  getLoginDataOut,
  getProfileDb,
  getServerTime,
  getUin,
  gotNewOrnament,
} from '../../data/datamanager';
import { getMutiFightFlag } from '../../data/localrecords';
import { HOUR } from '../../data/times';
import { getUserDb } from '../../data/userdata';
import { topmost } from '../../engine/driver';
import { sendmessageEx } from '../../net/sendmessage';
import {
  COMMCONF_ENERGY_RESUME_INTERVAL,
  COMMCONF_ENERGY_UP_LIMIT,
  ITEMID_ADVANCED_WANTED,
  ITEMID_PRIMARY_WANTED,
  ITEMID_SHELL_MONEY,
  ITEMTYPE_HEADFRAME,
  ParamWrapper_SORP,
} from '../../proto';
import { audiomanager } from '../../shell/music';
import { listview } from '../../shell/widgets/listview';

/**
 * The setup hands out one each of FRAME, TITLE and BEAUTY, so that the tests can put them on.
 */
const FRAME = 70021;
const TITLE = 50004;
const BEAUTY = 30001;
/** In the first of his forms. */
const GENERAL = 200971;

/**
 * The helpers read this variable when they are called, so after a test assigns another game they
 * act on that one.
 */
let game: Awaited<ReturnType<typeof play>>;

/**
 * Taps one after another and lets the game run after each, so that a panel has opened or an answer
 * has come before the next tap needs it.
 */
async function press(...names: string[]) {
  for (const name of names) {
    game.tap(name);
    await game.run(1);
  }
}
/** What the player reads shortly after a tap. */
async function told(name: string): Promise<string> {
  // The toast is read while it still stands, and the longer run afterwards gives it time to leave
  // before the next call. Without a toast the result is the empty string, so a caller that expects
  // anything else proves that the player was told something.
  game.tap(name);
  await game.run(0.6);
  const text = game.node('toastItem')?.text ?? '';
  await game.run(2);
  return text;
}
/**
 * A function, because the record must be read from the gateway anew after each change.
 */
const saved = () => game.gateway.player(1, getUin())!;

/** The city, once the panels of the day's first visit are closed. */
async function enterCity() {
  await game.go('MainScene');
  // The city shows its greetings a little after the start, so the game runs first; closing at once
  // would find no panel yet.
  await game.run(3);
  while (game.node('btnclose')) await press('btnclose');
}

/** Enters the game anew, as on the next visit: nothing is left but what the server and the device keep. */
async function comeBack() {
  // The order counts: the answer must be in before the city is built from it, and initStatus
  // fetches the sound switches from the device again.
  sendmessageEx(ParamWrapper_SORP.CMD_ENTER_GAME, { suin: getUin() });
  await game.run(1);
  audiomanager.initStatus();
  await enterCity();
}

beforeEach(async () => {
  // The 250 of item 9 are the shell money for the renaming tests: a change at 200 leaves 50, too
  // little for another.
  game = await play({ level: 22, chapter: 4, items: { 9: 250, [BEAUTY]: 1, [TITLE]: 1, [FRAME]: 1, 20097: 1 } });
  await enterCity();
  await press('nodeHeadImage');
});

test('the first new name is free, the next has its price; a name that is taken or broken is refused', async () => {
  expect(game.node('personalinfopanel')?.text).toContain('阿试');
  await press('btnChangeName');
  expect(game.node('lblFree')).not.toBeNull();
  game.type('edtName', '沈青灯');
  await press('btnConfirm');
  expect(game.node('lblNickname')?.text).toBe('沈青灯');
  expect(getItemCount(ITEMID_SHELL_MONEY)).toBe(250);

  await press('btnChangeName');
  expect(game.node('lblPrice')?.text).toContain('x200');
  // One name belongs to a neighbour, one holds markup and one is empty; each must bring a toast
  // and leave the gateway's record as it was.
  for (const name of [neighbours(1)[0].nick, '<b>灯', '']) {
    game.type('edtName', name);
    expect(await told('btnConfirm')).not.toBe('');
    expect(saved().profile.snick).toBe('沈青灯');
    // The panel hides as soon as a request is sent, even if a refusal follows, so it is opened
    // again for the next name.
    await press('btnChangeName');
  }
  // The dice suggest a name that nobody has.
  await press('btnDice');
  const name = game.node('edtName')!.text;
  await press('btnConfirm');
  expect(saved().profile.snick).toBe(name);
  // 250 - 200 = 50: the earlier free change and the refused names took nothing. The next attempt
  // lacks the money, so the name stays.
  expect(getItemCount(ITEMID_SHELL_MONEY)).toBe(50);
  await press('btnChangeName');
  game.type('edtName', '穷得响');
  await press('btnConfirm');
  expect(saved().profile.snick).toBe(name);
});

test('a new name whose answer gets lost costs nothing when it is given again', async () => {
  await press('btnChangeName');
  game.type('edtName', '沈青灯');
  await game.deaf(() => game.tap('btnConfirm'));
  // The gateway has taken the new name, while the client, whose callback has not run, still has
  // the old one.
  expect([saved().profile.snick, getProfileDb()?.snick]).toEqual(['沈青灯', '阿试']);
  await press('btnChangeName', 'btnConfirm');
  // A count of 1 and the untouched 250 show that the repeated request wasn't taken for a second,
  // paid change.
  expect([getProfileDb()?.snick, getProfileDb()?.ichgrolenamenums, getItemCount(ITEMID_SHELL_MONEY)]).toEqual(['沈青灯', 1, 250]);
});

test('one list of names is good for ten throws of the dice', async () => {
  // The dice fall as they fell before, and still show another name.
  const luck = vi.spyOn(Math, 'random').mockReturnValue(0);
  // Registered right away, so that Math.random is given back even when an expectation below fails.
  onTestFinished(() => luck.mockRestore());
  await press('btnChangeName', 'btnDice');
  const first = getUserDb('randomNameList');
  // The throw above was the first and these nine make ten. The eleventh, after the loop, must
  // bring a new list; toBe compares the object itself, not its contents.
  for (let i = 1; i < 10; i++) {
    const before = game.node('edtName')!.text;
    await press('btnDice');
    expect(game.node('edtName')!.text).not.toBe(before);
  }
  expect(getUserDb('randomNameList')).toBe(first);
  await press('btnDice');
  expect(getUserDb('randomNameList')).not.toBe(first);
});

/** Taps the cell that shows this entry of the list on the present tab. */
async function pick(list: string, isIt: (entry: Record<string, unknown>) => boolean) {
  // Tapping goes by node name, so the wanted cell is called 'picked' for the moment of the tap.
  // The first matching entry counts, and the condition must fit at least one.
  const view = topmost(list)!.getComponent(listview)!;
  const index = Array.from({ length: view.getListDataNum() }, (_, i) => i).find((i) => isIt(view.getListData(i)!));
  const { node } = view.getListItem(index!)!;
  const { name } = node;
  node.name = 'picked';
  await press('picked');
  // Given back so that a later pick finds a single node called 'picked'.
  node.name = name;
}

test('face, frame, general, beauty and title stay as chosen, also on the next visit', async () => {
  await press('playerhead');
  expect(game.node('lblTitle')?.text).toBe('更换头像');
  await pick('headList', ({ itemid }) => itemid === GENERAL);
  await press('btnUseHead', 'toggleFrame');
  await pick('frameList', ({ iitemid }) => iitemid === FRAME);
  await press('btnUseFrame', 'toggleGeneral');
  await pick('generalList', ({ petid }) => petid === GENERAL);
  await press('btnUseGeneral', 'toggleBeauty');
  await pick('beautyList', ({ iitemid }) => iitemid === BEAUTY);
  await press('btnUseBeauty', 'toggleTitle');
  await pick('titleList', ({ activated }) => activated === true);
  await press('btnUseTitle');

  // Face, general and beauty stand in the profile, frame and title in the login data, hence the
  // two separate checks below.
  const chosen = { iheadpic: GENERAL, igeneralpic: GENERAL, ibeautypic: BEAUTY };
  expect(getProfileDb()).toMatchObject(chosen);
  await comeBack();
  expect(getProfileDb()).toMatchObject(chosen);
  expect([getLoginDataOut('iheadframe'), getLoginDataOut('idesignationid')]).toEqual([FRAME, TITLE]);
  await press('nodeHeadImage', 'btnTitle');
  expect(game.node('preview')?.text).toContain('执灯人');
});

test("what is not the player's own can be looked at, not used", async () => {
  await press('btnTitle');
  await pick('titleList', ({ activated }) => !activated);
  // The button for titles stays but is disabled; on the other tabs it is gone, which is why null
  // is expected there.
  expect(game.node('btnUseTitle')?.enabled).toBe(false);
  await press('toggleGeneral');
  await pick('generalList', ({ isenable }) => !isenable);
  expect([game.node('btnUseGeneral'), game.node('preview')?.text]).toEqual([null, expect.stringContaining('未解锁')]);
  await press('toggleBeauty');
  await pick('beautyList', ({ showLocked }) => showLocked === true);
  expect([game.node('btnUseBeauty'), game.node('preview')?.text]).toEqual([null, expect.stringContaining(getTips('canacquire'))]);
  // Of the frames for a time he has none: he sees what he could win.
  delete getLoginDataOut('mitemcategory')![ITEMTYPE_HEADFRAME].mitem[FRAME];
  await press('toggleFrame', 'toggle3');
  // The s flag lets the pattern run across line breaks between the frame's name and the note that
  // it is locked.
  expect([game.node('btnUseFrame'), game.node('preview')?.text]).toEqual([null, expect.stringMatching(/元宵灯彩.*未解锁/s)]);
});

test('a frame that is lent counts down to its end', async () => {
  const frame = getLoginDataOut('mitemcategory')![ITEMTYPE_HEADFRAME].mitem[FRAME];
  // One day, one hour, one minute and one second from now. The taps use up some seconds, so the
  // minute may read 01 or 00, which the pattern allows.
  frame.iovertm = getServerTime() + 86_400 + 3600 + 61;
  await press('playerhead', 'toggleFrame');
  await pick('frameList', ({ iitemid }) => iitemid === FRAME);
  expect(game.node('time')?.text).toMatch(/1天01:0[01]:/);
  // Moves only the clock; the run after it lets the countdown draw the new time.
  game.later(HOUR);
  await game.run(1);
  expect(game.node('time')?.text).toMatch(/1天00:0[01]:/);
  await pick('frameList', ({ iitemid }) => iitemid !== FRAME);
  expect(game.node('time')).toBeNull();
});

test('energy comes back by itself, and the head has a red dot until what is new was looked at', async () => {
  const profile = getProfileDb()!;
  const most = getCommConfInt(COMMCONF_ENERGY_UP_LIMIT);
  const seconds = getCommConfInt(COMMCONF_ENERGY_RESUME_INTERVAL);
  await press('btnclose');
  // The last point is dated so that the next one falls due in three seconds: the card opens before
  // that, and later(3) carries the clock past it.
  Object.assign(profile, { ienergy: most - 2, ilastwriteenergytime: getServerTime() - seconds + 3 });
  gainNewHeadFrame(FRAME);
  await press('nodeHeadImage');
  const energy = () => game.node('personalinfopanel')!.text;
  expect(energy()).toContain(`${most - 2}/${most}`);
  game.later(3);
  await game.run(1);
  expect(energy()).toContain(`${most - 1}/${most}`);
  // The card's countdown has written the point into the profile itself, not just onto the label.
  expect(profile.ienergy).toBe(most - 1);

  // Looked up anew at each call; a head without a dot counts as one whose dot is off.
  const dot = () => topmost('personalinfopanel')!.find('playerhead')!.find('redpoint')?.active ?? false;
  expect(dot()).toBe(true);
  await press('playerhead', 'toggleFrame');
  await pick('frameList', ({ iitemid }) => iitemid === FRAME);
  await press('btnclose');
  expect(dot()).toBe(false);
});

test('sound and battle display belong to the device', async () => {
  await press('btnSettings', 'toggleMusic', 'toggleEffect', 'toggle5v5');
  expect([audiomanager.musicIsEnable, audiomanager.effectIsEnable, getMutiFightFlag()]).toEqual([false, false, true]);
  // Only the memory is set to true here, so the false after coming back must stem from the device.
  Object.assign(audiomanager, { musicIsEnable: true, effectIsEnable: true });
  await comeBack();
  expect([audiomanager.musicIsEnable, audiomanager.effectIsEnable]).toEqual([false, false]);
  await press('nodeHeadImage', 'btnSettings', 'toggleMusic', 'toggle1v1');
  expect([audiomanager.musicIsEnable, getMutiFightFlag()]).toEqual([true, false]);
});

test('a gift code pays once', async () => {
  const gifts = () => getItemCount(1001);
  const before = gifts();
  await press('btnExchange');
  game.type('edtCode', 'diandeng');
  await press('btnOK');
  expect(game.node('pvetrophypanel')?.text).toContain('恭喜获得');
  await press('confirmbtn');
  // Writing the used code in capitals doesn't make it a new one, and an unknown code is refused as
  // well; neither may open the award panel.
  for (const code of ['DIANDENG', 'NOSUCHCODE']) {
    game.type('edtCode', code);
    expect(await told('btnOK')).not.toBe('');
    expect(game.node('pvetrophypanel')).toBeNull();
  }
  expect(gifts()).toBe(before + 1);
});

test('of a crowd from the wall only faces that can be worn are news, until the player has looked at one', async () => {
  game = await play({ level: 9, chapter: 2, stage: 2, items: { [ITEMID_PRIMARY_WANTED]: 10, [ITEMID_ADVANCED_WANTED]: 10 } });
  await enterCity();
  await press('randompetbtn', 'btnPrimaryTear10');
  await game.run(3);
  await press('btnConfirm', 'btnAdvanceTear10');
  await enterCity();
  await press('nodeHeadImage', 'playerhead');
  const faces = topmost('headList')!.getComponent(listview)!;
  const marked = Array.from({ length: faces.getListDataNum() }, (_, i) => faces.getListData<{ redPoint: boolean }>(i)!.redPoint);
  expect(marked).toContain(true);
  // Equal numbers mean that no entry in the map lacks a face on the list, which would keep the
  // news alive with nothing to look at.
  expect(marked.filter(Boolean).length).toBe(Object.keys(getUserDb('newfaceimagemap')!).length);
  // Several faces may be marked, yet looking at one and closing the panel must clear all the news.
  await pick('headList', ({ redPoint }) => redPoint === true);
  await press('btnclose');
  expect(gotNewOrnament()).toBe(false);
});

test('the runner takes nobody along before the campaign has come so far', async () => {
  await press('btnExp');
  // The common setup, at chapter 4, is far enough: the tap changes the scene and opens the
  // runner's panel there. The second game, at chapter 1, gets only a toast naming 2 and 5.
  expect([game.scene(), game.node('pvequickkillpanel') !== null]).toEqual(['PveMainScene', true]);
  game = await play({ level: 6, chapter: 1, stage: 5 });
  await enterCity();
  await press('nodeHeadImage');
  expect(await told('btnExp')).toBe(getTips('openaftercustomsclearancetip', 2, 5));
  expect(game.scene()).toBe('MainScene');
});

test('logging out leads back to the log-in', async () => {
  await press('btnBack');
  await game.run(2);
  expect(game.scene()).toBe('LoginScene');
});
