/*
 * Plays through the city scene by tapping nodes by name and reading what then stands on the stage,
 * next to a few plain checks of lamp, gift and offer arithmetic. Tests start with enterCity, or
 * with play when records have to be changed before the first visit. They then alter the profile,
 * configuration or mirror directly, and a pulse, a new visit or some seconds of game.run lets the
 * scene follow. Stage size and evnconf.env outlive a test, so whoever changes them puts them back
 * through onTestFinished.
 */
import { expect, onTestFinished, test } from 'vitest';
import { enterCity } from '../../tests/city';
import { play } from '../../tests/game';
import type { playerhead } from '../common/playerhead';
import { configDb } from '../data/configdata';
import { getBeautyDb, getProfileDb, getServerTime, getUin, getZoneID_Uin, mirror, recordPvePass } from '../data/datamanager';
import { evnconf } from '../data/evnconf';
import { GuideSceneType, INTRODUCED } from '../data/guidekeys';
import { saveLocalUserData } from '../data/localrecords';
import { postEvent } from '../data/notification';
import { HOUR, MINUTE, midnight } from '../data/times';
import { getUserDb, setUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import { fingerStep, Node, Sprite, services, stage } from '../engine';
import { topmost } from '../engine/driver';
import { nodeAt } from '../engine/input';
import { create, TPKReportSchema, TPkTournamentActiveCFSchema, TPkTournamentDbSchema } from '../proto';
import { showScene } from '../shell/navigation';
import { sysinfolab } from '../social/sysinfolab';
import { openStandIn } from '../workshop/standin';
import { cityview, isNight } from './cityview';
import { entrances } from './entrances';
import { greetings } from './greetings';
import type { mainscene } from './mainscene';
import { endOfLimitedGift } from './offers';
import { nextOnlineGift } from './onlinegift';

const FIRST_BEAUTY = 30_005;

/**
 * Looked up at each call and not kept, because a change of scene would leave a kept component
 * stale. It needs MainScene to be the current scene.
 */
const city = () => stage.scene!.getComponent<mainscene>('mainscene')!;
/** Lets the entrances follow what a test has changed. */
const pulse = () => postEvent(userEvent.pulse);

/**
 * In seconds, since isNight multiplies by 1000 before it reads the hour.
 */
const at = (hour: number, minute: number) => midnight(2026, 6, 1) + hour * HOUR + minute * MINUTE;

test('lamps are lit from eight in the evening until six', () => {
  // One minute on either side of both borders: hour 19 is not above 19 and is still day, 20 is
  // night; 5 is below 6 and is night, 6 is day.
  const nights = [at(19, 59), at(20, 0), at(5, 59), at(6, 0)].map(isNight);
  expect(nights).toEqual([false, true, true, false]);
});

test('the next gift of the day is the first that waits, at the time that is left', () => {
  // Gifts are split by bars and numbered from 1. The first field is the time online that a gift
  // asks for, in seconds, and the second is its item.
  const schedule = '60:9:20|300:16:500|600:4:5';
  const next = (taken: Record<number, number>, online: number) => {
    const records = Object.entries(taken).map(([number, igettimes]) => [number, { igettimes }]);
    const gift = nextOnlineGift(schedule, Object.fromEntries(records), online);
    return gift && [gift.number, gift.item, gift.seconds];
  };
  // 60 seconds are asked for and 20 have passed, so 40 are left.
  expect(next({}, 20)).toEqual([1, 9, 40]);
  // A record with a count of 0 is not yet a gift taken: number 1 stays next, but its waiting time
  // is over, although only 20 of 60 seconds have passed.
  expect(next({ 1: 0 }, 20)).toEqual([1, 9, 0]);
  // 300 − 400 = −100: time beyond the goal is not cut off at 0.
  expect(next({ 1: 1 }, 400)).toEqual([2, 16, -100]);
  // Gift 1 has no record, yet 2 is taken, and the answer is 3 with 600 − 400 = 200 seconds. A gap
  // before a taken gift doesn't lead back.
  expect(next({ 2: 1 }, 400)).toEqual([3, 4, 200]);
  expect(next({ 1: 1, 2: 1, 3: 1 }, 900)).toBeNull();
  // An end of 0 means no end and must not win as the smallest: [0, 300, 500] gives 300. Without
  // any real end the result is 0, where Math.min of an empty list would give Infinity.
  expect([[500, 300, 0], [0, 300, 500], [0], []].map(endOfLimitedGift)).toEqual([300, 300, 0, 0]);
});

test('entrances open with the level, and tell from which one on', async () => {
  const young = await enterCity({ level: 8, chapter: 2, stage: 1 });
  // The third entry is the node itself, not its enabled flag: at level 8 this button has to be
  // missing altogether, while leaguebtn is there and names the level it needs.
  const shown = () => [young.node('pai_2')?.enabled, young.node('btnCareer')?.enabled, young.node('btnFairyland')];
  expect(shown()).toEqual([true, true, null]);
  expect(young.node('leaguebtn')?.text).toContain('13级开启');
  // An entrance that is still closed takes the tap all the same and answers with a toast that
  // names the level.
  young.tap('leaguebtn');
  await young.run(0.4);
  expect(young.node('toastItem')?.text).toContain('13级开启');

  const old = await enterCity({ level: 40, chapter: 5, stage: 1 });
  expect([old.node('btnFairyland')?.enabled, old.node('btnNightPeak')?.enabled]).toEqual([true, true]);
  expect(old.node('leaguebtn')?.text).not.toContain('开启');
});

test('the way to the bride tournament tells its phase, and what is left of it', async () => {
  const game = await enterCity({ level: 26 });
  const now = getServerTime();
  // The choice of the bride began 100 seconds ago, so the phase is the first one whose end lies
  // ahead: ipkbegintime, in 3605 seconds.
  const phases = { ibridebegintime: now - 100, ipkbegintime: now + 3605, ipublishtime: now + 9000, istakebegintime: now + 9100 };
  const times = create(TPkTournamentActiveCFSchema, { iid: 7, ...phases, iweddingbegintime: now + 9200 });
  configDb.mPkTournamentActiveCfMap = { 7: times };
  // The times are looked up by the iid in the profile, so it has to match the key 7 of the map
  // above.
  getProfileDb()!.stpktournamentdb = create(TPkTournamentDbSchema, { iid: 7 });
  pulse();
  // 3605 seconds are 01:00:05. The last digit stays open because the clock may move on before the
  // label is written.
  expect(game.node('btn_battlemarry')?.text).toMatch(/01:00:0\d/);
  // With the beginning still ahead no phase is found, and the button is switched off even though
  // all the later times are unchanged.
  times.ibridebegintime = now + 1000;
  pulse();
  expect(game.node('btn_battlemarry')).toBeNull();
});

test.each(['MainScene', 'BagScene'])('after a night in %s, the red packets bear the winner’s name and face', async (place) => {
  // Five days and some hours after a tournament has begun, there is the wedding; a day later there are red packets.
  const game = await enterCity({ level: 26, date: '2026-02-17T12:00:00+08:00' });
  const times = () => Object.values(configDb.mPkTournamentActiveCfMap!)[0];
  await game.go(place);
  // Jumps to one minute after the red packets begin. In the BagScene case this happens outside the
  // city, so the medal has to be right on coming home, not just when a phase changes before the
  // player's eyes.
  game.later(times().iredpagbegintime + 60 - getServerTime());
  await game.run(3);
  if (place !== 'MainScene') await game.go('MainScene');
  await game.run(2);
  const winner = getUserDb('winnerDB')!.stlastwinner!;
  expect(game.node('btn_battlemarry')?.text).toContain(winner.snick);
  // Whoever has won himself finds his own face there: an ordinary one, a beauty’s, or a general’s in any of his forms.
  const own = topmost('playerhead')!.getComponent<playerhead>('playerhead')!;
  const medal = topmost('btn_battlemarry')!;
  const shown = () => medal.getComponentsInChildren(Sprite).map(({ picture }) => picture?.key);
  // The player's own portrait serves as the measure below. If it hung inside the medal, the search
  // there would find the portrait itself and prove nothing.
  expect(medal.contains(own.node)).toBe(false);
  for (const face of [1, 6, FIRST_BEAUTY, 20_003, 200_012, 200_013, 200_042]) {
    // Winner and player get the same face, so both pictures must have the same key. The pulse
    // renews the medal, createMyself the portrait.
    winner.iheadpic = getProfileDb()!.iheadpic = face;
    pulse();
    own.createMyself();
    // The face is part of the compared pair so that a failure tells which one went wrong.
    expect([face, shown().includes(own.icon.picture!.key)]).toEqual([face, true]);
  }
  // Both ends have to lie in the past, the one of the red packets and the one of the whole
  // tournament.
  times().iredpagendtime = times().iendtime = getServerTime() - 1;
  pulse();
  expect(game.node('btn_battlemarry')).toBeNull();
});

test('the bottom bar folds and comes back; meanwhile no tap counts', async () => {
  const game = await enterCity();
  game.tap('rightbtn');
  await game.run(0.1);
  // Only 0.1 of the 0.3 seconds of folding have passed, so ismoving is still set and move returns
  // at once: this tap is dropped, not kept for later.
  game.tap('rightbtn');
  await game.run(1);
  expect(game.node('bagbtn')).toBeNull();
  // The fold has ended by now, isShow is false, and the same button unfolds the bar again.
  game.tap('rightbtn');
  await game.run(1);
  expect(game.node('bagbtn')).not.toBeNull();
});

test('panels of the first log-in come one after the other, and the last one ends the greeting', async () => {
  const game = await enterCity();
  const opened: number[] = [];
  mirror.needToShowPanelArray = true;
  // Each opener merely notes its number, so that the order can be read without real panels, and
  // the closing of panels is reported by hand.
  city().getComponent(greetings)!.autoShowPanelArray = [1, 2, 3].map((number) => () => void opened.push(number));
  const close = (panel: string) => city().onPanelRemoveEvent(panel);
  close('signinpanel');
  close('mailpanel');
  expect(opened).toEqual([1]);
  close('noticepanel');
  close('yesnocommonpanel');
  // The later openers need not run within the call that reports a closing, so the full list is
  // read only after half a second.
  await game.run(0.5);
  expect(opened).toEqual([1, 2, 3]);
  expect(mirror.needToShowPanelArray).toBe(false);
  // Read from the gateway's player and not from the client's own data: the end of the greeting has
  // to have arrived there, too.
  const guides = () => game.gateway.player(1, getUin())!.profile.stsysguiderecorddb!.msysguiderecord;
  expect(guides()[9999]).toBeGreaterThan(0);
});

test('a newcomer hears of his first goal, and of offers only when he has come some way', async () => {
  const greeting = async (settings: Parameters<typeof play>[0]) => {
    const game = await play(settings);
    // As after the first log-in on this device.
    mirror.showDrawhighActive = false;
    // Three players go through this one test, and notes kept on the device by one would change
    // what the next is greeted with.
    services.storage.remove('localuserdata');
    await game.go('MainScene');
    await game.run(3);
    return ['conversation', 'noticecontentdrawhigh'].map((name) => game.node(name) !== null);
  };
  // The pairs stand for the talk and the offer: a new player gets just the talk, level 6 neither
  // of them, level 21 just the offer.
  expect(await greeting({})).toEqual([true, false]);
  expect(await greeting({ level: 6, stage: 6 })).toEqual([false, false]);
  expect(await greeting({ level: 21, chapter: 2 })).toEqual([false, true]);
});

test('whoever follows an offer hears at the next visit that his camp is full', async () => {
  const game = await play({ level: 45, chapter: 8 });
  // Time away from the game is what fills the camp.
  game.later(20 * HOUR);
  services.storage.remove('localuserdata');
  // As after every log-in.
  Object.assign(mirror, { hadOffer: false, autoShowNoticePanel: true, autoShowChapterIdleFullPanel: true });
  await game.go('MainScene');
  await game.run(3);
  // Both the offer and the news of the camp are due on this visit, and the offer goes first; the
  // question must not lie on top of it.
  expect([game.node('noticepanel') !== null, game.node('yesnocommonpanel')]).toEqual([true, null]);
  await game.go('BagScene');
  const asked = async () => {
    await game.go('MainScene');
    await game.run(3);
    return game.node('yesnocommonpanel')?.text ?? '';
  };
  expect(await asked()).toContain('行营');
  // The news is told once: a further visit finds no such panel, and the empty text stands for
  // that.
  expect(await asked()).toBe('');
});

test('one offer is enough between two log-ins, and each time it is another', async () => {
  const game = await play({ level: 45, chapter: 8 });
  onTestFinished(await openStandIn(null, async () => 'done'));
  const panels = ['noticepanel', 'noticecontentdrawhigh', 'noticecontentpet', 'slayergodpanel', 'gradefundpanel'];
  for (const kept of ['localuserdata', `${getZoneID_Uin()}_40gradefund`]) services.storage.remove(kept);
  mirror.showSlayerGodActive = false;
  const seen: string[][] = [];
  for (let logIn = 0; logIn < 12; logIn++) {
    // A changed beginning makes an old message of the board count as new.
    if (logIn === 8 || logIn === 10) Object.values(configDb.mScrollMsgCF!)[0].ibegintime++;
    // As after every log-in.
    Object.assign(mirror, { hadOffer: false, autoShowNoticePanel: true, showPetActive: false, showDrawhighActive: false });
    for (const visit of [1, 2]) {
      await game.go('MainScene');
      await game.run(3);
      const offered = panels.filter((name) => game.node(name));
      // Only the first visit after a log-in may bring an offer, so that one is noted and the
      // second must find nothing.
      if (visit === 1) seen.push(offered);
      else expect(offered).toEqual([]);
      // The first time he leaves one of the board's two tabs unread.
      if (logIn && game.node('btnGameNotice')) await game.tap('btnGameNotice');
      // Closes whatever is open, one panel per round, so that the next visit doesn't count a panel
      // left over from this one.
      while (game.node('btnclose')) await game.tap('btnclose');
    }
  }
  // What he hasn't read comes back out of turn, and so does the board when something new hangs there, as at 8 and 10.
  const [board, draws, ...others] = panels;
  // Counted from 0, log-in 2 brings the board back because one tab was left unread at 0. Log-ins 3
  // to 5 bring the three other offers, and 6 starts over with the board. Each entry is a list of
  // one name, so two offers at once would fail as well.
  expect(seen).toEqual([board, draws, board, ...others, board, draws, board, others[0], board, draws].map((name) => [name]));
});

test('whoever comes back from a lesson is offered nothing before he has fought', async () => {
  const game = await play({ level: 10, chapter: 2, stage: 8 });
  services.storage.remove('localuserdata');
  Object.assign(mirror, { hadOffer: false, showSlayerGodActive: false });
  const visit = async () => {
    await game.go('MainScene');
    await game.run(3);
    return ['newguide', 'slayergodpanel'].find((name) => game.node(name));
  };
  expect(await visit()).toBe('newguide');
  // Following the finger leads into the lesson. The next visit is therefore the way back from it,
  // and neither guide nor offer may come up.
  await game.tap('tochArea');
  await game.run(1);
  expect(await visit()).toBeUndefined();
  // An empty report will do: that there is one counts as having fought, whatever it says.
  setUserDb('pkReport', create(TPKReportSchema));
  expect(await visit()).toBe('slayergodpanel');
});

test.each([
  { level: 21, chapter: 3, won: { chapter: 3, stage: 5 }, opens: 'beautyskinsalepanel' },
  { level: 45, chapter: 6, won: { chapter: 5, stage: 10 }, opens: 'slayergodpanel' },
])('whoever comes home from $won.chapter-$won.stage finds $opens, once', async ({ won, opens, ...player }) => {
  const game = await enterCity(player);
  onTestFinished(await openStandIn(null, async () => 'done'));
  // Recorded after the city has been entered, so that the next visit is the first to see this
  // victory.
  recordPvePass(won.chapter, won.stage);
  const visit = async () => {
    await game.go('MainScene');
    await game.run(3);
    return game.node(opens) !== null;
  };
  // The two visits run one after the other, as the first await ends before the second call is
  // made.
  expect([await visit(), await visit()]).toEqual([true, false]);
});

test('a guide starts unless it has been done, and leads on when its finger is followed', async () => {
  const game = await play({ level: 7, chapter: 2, stage: 1 });
  const visit = async (data = 14) => {
    // The scene record carries the step as its data, and the guide of the city starts it if it is
    // still due.
    showScene('MainScene', { type: GuideSceneType.PveOpenLvGuide, data }, true);
    await game.run(4);
  };
  await visit();
  expect(game.node('newguide')?.text).toContain('官衔');
  game.tap('tochArea');
  await game.run(1);
  expect(game.node('newguide')).toBeNull();
  expect(game.gateway.player(1, getUin())!.profile.stsysguiderecorddb!.msysguiderecord[14]).toBeGreaterThan(0);
  // Starting step 14 has stored the step after it here, and a stored step goes before the one in
  // the scene record. Without the reset this visit might not ask for 14 at all.
  mirror.nextguideid = 0;
  await visit();
  expect(game.node('newguide')).toBeNull();
  // Nor does it stand in the way of another.
  mirror.nextguideid = 14;
  // The stored 14 has been done and is no longer due, so begin clears it and goes on to the 15 of
  // the scene record. Otherwise it would try 14, do nothing and never reach 15.
  await visit(15);
  expect(game.node('newguide')?.text).toContain('商城');
});

test.each([2, 8, 45])(
  'every entrance that a player of level %d sees answers his tap, also that to his daily gift',
  async (level) => {
    const game = await enterCity({ level, chapter: Math.ceil(level / 8) });
    expect(game.node('btn_signin')).not.toBeNull();
    // Names are gathered instead of failing at the first, so that one run tells all entrances
    // without an answer.
    const silent: string[] = [];
    const others = ['playerhead', 'vipicon', 'btnAdd', 'chatsysitem', 'onlinegiftitem'];
    // The list is fixed before the first tap; entrances that appear later on are not tried.
    for (const name of [...Object.keys(entrances), ...others].filter((each) => game.node(each))) {
      game.tap(name);
      await game.run(0.5);
      const cross = ['btnclose', 'closebtn'].find((each) => game.node(each));
      // An answer is another scene, a panel with a cross, a panel over a dark layer, or a toast,
      // looked for in this order. The first three are also undone here, so that the next name is
      // tapped in an open city.
      if (game.scene() !== 'MainScene') await game.go('MainScene');
      else if (cross) game.tap(cross);
      // Without a cross, a tap beside it closes a panel.
      else if (game.node('blacklayer')) game.tap(name);
      else if (!game.node('toastItem')?.text) silent.push(name);
      // Gives the last answer time to go: a toast still on the screen would pass for the answer of
      // the next entrance.
      await game.run(2.5);
    }
    expect(silent).toEqual([]);
  },
);

test('an offer with news comes into sight; all others stay where a finger knows them', async () => {
  // On a stage this small the row can't show all its medals, so their order decides which are in
  // sight.
  stage.resize(844, 390);
  onTestFinished(() => stage.resize(1280, 720));
  const game = await enterCity({ level: 40, chapter: 5 });
  const medals = stage.scene!.find('btn_top')!;
  const order = async () => {
    pulse();
    await game.run(0.3);
    return medals.children.filter(({ active }) => active).map(({ name }) => name);
  };
  // Everything waits but for one in sight.
  const shown = medals.children.filter(({ active }) => active);
  for (const medal of shown) {
    // Dots that are there already are renamed, so that just the ones added below count as news and
    // the second last medal has none.
    for (const point of medal.children.filter(({ name }) => name === 'redpoint')) point.name = 'old';
    if (medal !== shown.at(-2)) medal.addChild(new Node('redpoint'));
  }
  const [first, second] = [await order(), await order()];
  // The medal without news gives up its place to the first of the row, which has news.
  expect(first.at(-2)).toBe(shown[0].name);
  expect(second).toEqual(first);
  // Exactly two places differ, so it was a plain exchange and nobody else moved. The second pulse
  // must not exchange them back.
  expect(first.filter((name, i) => name !== shown[i].name)).toHaveLength(2);
  // Older ones that have been swiped in stay in sight, though another offer ends.
  await game.tap('btnMore');
  const old = medals.children.filter(({ active }) => active)[0];
  const place = old.worldBox().x;
  // One medal less makes the row shorter, which would shift the older ones if the row were aligned
  // anew.
  medals.children.findLast(({ active }) => active)!.active = false;
  await game.run(0.1);
  expect(old.worldBox().x).toBeCloseTo(place);
});

test('when a browser’s bars come, entrances keep a finger’s room, and talk keeps to its board', async () => {
  stage.resize(844, 390);
  onTestFinished(() => stage.resize(1280, 720));
  const game = await enterCity({ level: 40, chapter: 5 });
  // Only the height shrinks, from 390 to 280, while the city is already built: the entrances have
  // to be placed again.
  stage.resize(844, 280);
  await game.run(0.1);
  const medals = stage.scene!.find('topbtns_2')!.children.filter(({ active }) => active);
  expect(medals.length).toBeGreaterThan(2);
  // The index counts from 0 in the shortened list, so medals[i] is the neighbour before the medal
  // at hand, and it stands higher, as y grows upwards. The 0.1 allows for rounding.
  for (const [i, { y }] of medals.slice(1).entries()) expect(medals[i].y - y).toBeGreaterThan(fingerStep() - 0.1);
  const { labels, room } = stage.scene!.getComponentInChildren(sysinfolab)!;
  for (const { node, text } of labels) expect(node.width, text).toBeLessThanOrEqual(room);
});

test.each([0, FIRST_BEAUTY])(
  'whom the player has met on the map needn’t introduce herself in the city again: %i',
  async (met) => {
    const game = await play({ level: 6, stage: 7, items: { [FIRST_BEAUTY]: 1 } });
    // With both values at 0 she counts as not yet befriended, which is what makes the city start
    // with her.
    Object.assign(getBeautyDb(FIRST_BEAUTY)!, { ifavor: 0, shfavorlvl: 0 });
    saveLocalUserData(INTRODUCED, met);
    await game.go('MainScene');
    await game.run(1);
    // Exactly one of the two appears. With 0 noted she is introduced among petals; with her own
    // number noted that is skipped, and the talk of her step follows after a pause of 0.2 seconds.
    expect(['petals', 'conversation'].map((name) => game.node(name) !== null)).toEqual([!met, Boolean(met)]);
  },
);

test('what is far away follows the tilt of the device by less than the houses do', async () => {
  const game = await enterCity();
  const town = stage.scene!.getComponentInChildren(cityview)!.node;
  // A child's place is scaled with the town before the town's own place is added, so the sum tells
  // where it is seen.
  const places = () => ['sky', 'ground'].map((name) => town.x + town.getChild(name)!.x * town.scale);
  const before = places();
  town.setPosition(town.x - 50, town.y);
  await game.run(0.1);
  const [sky, ground] = places().map((x, i) => x - before[i]);
  expect(ground).toBeCloseTo(-50);
  // The ground goes along by the full 50, while the sky has to hold back at least 5 of them.
  expect(sky).toBeGreaterThan(-45);
});

test.each(['android_ok', 'android_nalo'])(
  'on a phone all of a board leads into its house, also where a roof is near: %s',
  async (env) => {
    // Kept under another name, as env is already the edition under test.
    const { env: known } = evnconf;
    evnconf.env = env;
    stage.resize(844, 390);
    onTestFinished(() => {
      evnconf.env = known;
      stage.resize(1280, 720);
    });
    await enterCity({ level: 40, chapter: 5 });
    const houses = stage.scene!.getComponentInChildren(cityview)!.houses.children;
    const entered = houses.map((house) => {
      const { x, y, width } = house.getChild('sign')!.getChild('namebg')!.worldBox();
      // Three units above the lower edge of the board, in the middle: there a neighbour's roof
      // could take the tap before the house does.
      return nodeAt({ x: x + width / 2, y: y + 3 });
    });
    expect(entered.map((node) => node?.name)).toEqual(houses.map(({ name }) => name));
  },
);

test.each(['android_ok', 'android_nalo'])('the upper floors of a tall house lead into it, too: %s', async (env) => {
  const { env: known } = evnconf;
  evnconf.env = env;
  onTestFinished(() => {
    evnconf.env = known;
  });
  await enterCity({ level: 40, chapter: 5 });
  for (const name of ['btnCareer', 'btnDivination', 'beautybtn']) {
    const { x, y, width, height } = topmost(name)!.getChild('painted')!.worldBox();
    // Nine tenths of the way up the painted house, the tap must still find the house itself and
    // nothing that lies behind or beside it.
    expect(nodeAt({ x: x + width / 2, y: y + height * 0.9 })?.name).toBe(name);
  }
});
