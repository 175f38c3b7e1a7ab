/*
 * Plays the tournament through the game's own scenes against a gateway, from the melee to the
 * knockout and the days after it. Every test starts a game of its own with `begin`, or with
 * `enterMelee` when it needs to stand in the melee, and then moves the clock to moments taken from
 * `times`. Checks read the texts on screen, the client's data and now and then the gateway's
 * state. The steps within a test build on each other, so their order matters.
 */
import { expect, test } from 'vitest';
import { tournament } from '../../../gateway/conf/tournament';
import { tournamentOf } from '../../../gateway/contests/tournament';
import { PlainServer } from '../../../gateway/doors/plain';
import { Gateway } from '../../../gateway/gateway';
import { play } from '../../../tests/game';
import { getServerTime, getUin, getZoneID } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { stage } from '../../engine';
import {
  copy,
  create,
  ITEMID_SHELL_MONEY,
  ITEMID_TOURNAMENT_HIGH,
  PK_RET_WIN,
  TPKReportSchema,
  TPkTournamentActiveCFSchema,
} from '../../proto';
import { battleinfoitem2 } from './battleinfopanel';
import type { battlemarryscene } from './battlemarryscene';
import { fightrecorditem } from './fightrecorditem';
import { ownLantern } from './lanterns';
import { isBehind, matchesOf } from './matches';
import { ownTournament, turnBegins } from './phases';

/**
 * The dates expected below, such as 3月4日 and 3月6日, follow from this day; another one would shift
 * them.
 */
const MONDAY = '2026-03-02T12:00:00+08:00';
/**
 * Built by the gateway's own configuration for the same moment, which takes seconds where
 * `Date.parse` gives milliseconds.
 */
const times = create(TPkTournamentActiveCFSchema, tournament(Date.parse(MONDAY) / 1000));
/**
 * The sums of money checked below are counted from these 5000.
 */
const items = { [ITEMID_SHELL_MONEY]: 5000, [ITEMID_TOURNAMENT_HIGH]: 20 };
type Game = Awaited<ReturnType<typeof play>>;

const begin = (Server = Gateway) => play({ level: 60, chapter: 12, date: MONDAY, items }, Server);
/**
 * Moves the clock on by the distance to `moment`, so a test has to name its moments in rising
 * order.
 */
const until = (game: Game, moment: number) => game.later(moment - getServerTime());
const textOf = (game: Game, name: string) => game.node(name)?.text;

/** Somebody has given the bride something and comes to the melee, where nobody can beat him. */
async function enterMelee(Server?: typeof Gateway): Promise<Game> {
  // The gift comes first, while the melee is still closed; then the clock goes to five seconds
  // after its start, and `autogofight` leads on from the square. The dialog that names the lantern
  // has to be confirmed before anything else can be tapped.
  const game = await begin(Server);
  await game.go('BattleMarryGiftScene');
  await game.tap('gift3');
  await game.tap('sendtenbtn');
  until(game, times.ipkbegintime + 5);
  await game.go('BattleMarryMainScene', { data: { autogofight: true } });
  await game.run(8);
  expect([game.scene(), textOf(game, 'yesnocommonpanel')]).toEqual(['BattleMarryScene', expect.stringContaining('你抽到了')]);
  await game.tap('okbtn');
  game.gateway.ledger.run(() => {
    // The gateway knows a player by zone and id, joined with an underscore.
    const { login } = game.gateway.playerByKey(`${getZoneID()}_${getUin()}`)!;
    const strength = { ihp: 50_000_000, iattack: 5_000_000, idefence: 5_000_000, imdefence: 5_000_000 };
    // Changes the gateway's record, not the client's copy. Each general needs his `stpkattr`
    // already, as `Object.assign` throws on an undefined target.
    for (const { stpkattr } of Object.values(login.mallgeneral)) Object.assign(stpkattr!, strength);
  });
  return game;
}

/** Lets the battle on the screen end at once. */
async function leaveBattle(game: Game): Promise<void> {
  expect(game.scene()).toBe('FightScene');
  // The skip button needn't be there at once, so it is looked for in each pass. After 60 passes of
  // 0.5 the loop gives up without failing; the caller's check of the scene catches a battle that
  // never ended.
  for (let wait = 0; wait < 60 && game.scene() === 'FightScene'; wait++) {
    if (game.node('skipbtn')) game.tap('skipbtn');
    await game.run(0.5);
  }
  await game.run(0.5);
}

// Skipping fights is left as it stands, so the result arrives without a battle scene.
test('a victory in the melee counts at once, beats a suitor for good and opens an award', async () => {
  const game = await enterMelee();
  expect([textOf(game, 'competitionlistitem'), game.node('redpoint')]).toEqual([expect.stringContaining('未入榜'), null]);
  await game.tap('btnchallenge');
  await game.run(1);
  expect([getUserDb('pkReport')!.shpkret, game.toast()]).toEqual([PK_RET_WIN, '积分+10']);
  await game.run(1);
  await game.tap('clickarea');
  await game.run(1);
  // One challenge is used up, and the button of the beaten suitor stays visible but can't be
  // pressed.
  expect([textOf(game, 'challengeleftlab'), game.node('btnchallenge')!.enabled]).toEqual(['剩余挑战：9', false]);
  // Ten points reach the first award, which is what lights the red point.
  expect([textOf(game, 'competitionlistitem'), game.node('redpoint')]).toEqual([
    expect.stringContaining('积分:10'),
    expect.anything(),
  ]);

  await game.tap('awardbtn');
  await game.run(1);
  expect(textOf(game, 'battlescorerewardpanel')).toContain('进度:10/10');
  // Of all the buttons, the first one alone can be pressed.
  stage.scene!.find('receivebtn')!.name = 'collect';
  await game.tap('collect');
  await game.run(1);
  // The awards are keyed by the score they ask for; once this one is taken, nothing waits and the
  // red point goes out.
  expect([ownTournament()!.mscoreaward[10].igettimes, game.node('redpoint')]).toEqual([1, null]);
  await game.tap('btnclose');
  await game.tap('rankbtn');
  await game.run(1);
  expect(textOf(game, 'competitionlistpanel')).toContain('阿试');
  // A list that gets lost leaves nobody under another lantern, and its tab can be tapped again.
  const [own, other] = [ownLantern(), (ownLantern() % 4) + 1].map((lantern) => `competitionlistpanel/toggle${lantern}`);
  const rows = () => game.node('competitionlistpanel/list')!.text;
  // The reply is lost here, but the old rows have been cleared on the change of tab already.
  await game.offline(() => game.tap(other));
  expect(rows()).toBe('');
  await game.offline(() => game.tap(own));
  // The tab is the current one by now. The panel asks again all the same, and this time the list
  // arrives.
  await game.tap(own);
  expect(rows()).toContain('阿试');
});

test('under a lantern nobody stands, and one’s own place isn’t told, until its list has come', async () => {
  const game = await enterMelee();
  // The other lantern is the next of four, going round at the end: 2 gives 3, and 4 gives 1.
  const [own, other] = [ownLantern(), (ownLantern() % 4) + 1].map((lantern) => `toggle${lantern}`);
  const rows = () => [textOf(game, 'board/listview'), game.node('board/competitionlistitem/namelab') !== null];
  // Runs the check after the tap while the reply is still held back; once `slowly` is done, the
  // reply has come.
  const slowly = (name: string, then: () => void) => game.slow(() => game.tap(name).then(then));
  // The own lantern is on show at first, so the other one goes first to make both taps a real
  // change.
  for (const lantern of [other, own]) {
    await slowly(lantern, () => expect(rows()).toEqual(['', false]));
    // Nobody has scored yet, so the list gives its note, and the player's own row appears under
    // his own lantern alone.
    expect(rows()).toEqual(['还没有人上榜', lantern === own]);
  }
  const mine = () => ['ranklab', 'scorelab'].map((name) => textOf(game, `competitionlistpanel/${name}`));
  // Blank labels mean that the place isn't known yet, which differs from being unranked with 0
  // points.
  await slowly('rankbtn', () => expect(mine()).toEqual(['', '']));
  expect(mine()).toEqual(['未入榜', '0']);
});

test('a fight that is watched leads back to the same suitors, and from there to the bride', async () => {
  const game = await enterMelee();
  // Turns skipping off, so the challenge opens the battle scene.
  await game.tap('toggleSkipFight');
  await game.tap('btnchallenge');
  await game.run(3);
  await leaveBattle(game);
  // The way back from a battle tells the melee not to look for new suitors: no search runs, and
  // the one just beaten still can't be challenged.
  expect([game.toast(), game.node('search'), game.node('btnchallenge')!.enabled]).toEqual(['积分+10', null, false]);
  await game.tap('closebtn');
  await game.run(3);
  // Closing leads to the square and not back into the battle that was left last.
  expect(game.scene()).toBe('BattleMarryMainScene');
});

test('who comes back from elsewhere has drawn his lantern already', async () => {
  const game = await enterMelee();
  // On the way back `isbackscene` is set, and `loadInfo` then ignores `hasDrawn`. Otherwise the
  // dialog about the lantern would come up a second time.
  await game.go('BagScene');
  await game.tap('closebtn');
  await game.run(3);
  expect([game.scene(), game.node('yesnocommonpanel')]).toEqual(['BattleMarryScene', null]);
});

// Runs against both servers, as each has to handle the purchase.
test.each([Gateway, PlainServer])('who has no refreshes left may buy some, and as many as he can pay (%o)', async (Server) => {
  const game = await enterMelee(Server);
  // The count is read once at the start, so the loop taps exactly as often as there were
  // refreshes.
  for (let left = ownTournament()!.irefreshtimes; left > 0; left--) await game.tap('refreshbtn');
  // Nobody can be challenged while others are looked for.
  expect(game.node('btnchallenge')).toBeNull();
  // With none left, the same button offers to buy instead of refreshing.
  await game.tap('refreshbtn');
  await game.run(1);
  await game.tap('button_Confirm');
  await game.run(1);
  // One refresh costs 10 at first: 5000 - 10 = 4990.
  expect([textOf(game, 'refreshleftlab'), game.item(ITEMID_SHELL_MONEY)]).toEqual(['剩余刷新：1', 4990]);
  await game.tap('addrefreshbtn');
  await game.run(1);
  for (const name of ['button_Max', 'button_Confirm']) await game.tap(name);
  // The remaining 4990 buy 101 more, and 1 + 101 = 102. The price must rise on the way, since at
  // 10 each they would buy 499.
  expect([textOf(game, 'refreshleftlab'), game.item(ITEMID_SHELL_MONEY)]).toEqual(['剩余刷新：102', 0]);
});

test('the town guesses who comes through the knockout, and watches each turn again', async () => {
  const game = await begin();
  // Opens the list of guesses, reads it and closes it again, so that the next step finds the scene
  // uncovered.
  const guesses = async () => {
    await game.tap('guessresultbtn');
    await game.run(1);
    const text = textOf(game, 'biggameandquizresultpanel');
    await game.tap('btnclose');
    return text;
  };
  // The fighters are published, but round 1 isn't open for guesses yet, so the panel names its
  // opening.
  until(game, times.ipublishtime + 5);
  await game.go('BattleMarryScene', { type: 1 });
  expect(await guesses()).toContain('3月6日10:00开始竞猜');
  until(game, times.istakebegintime + 5);
  // Now the round is open, and the text names its first turn as the end.
  expect(await guesses()).toContain('3月6日20:00前都能猜');
  await game.go('BattleMarryMainScene');
  await game.tap('doingnode');
  await game.run(1);
  await game.tap('current');
  await game.run(4);
  expect([game.scene(), textOf(game, 'records')]).toEqual(['BattleMarryScene', expect.stringContaining('第5局')]);
  await game.tap('linebtn');
  // Somebody who hasn't qualified has no team to set up and gets a toast instead of the panel.
  expect(game.toast()).toBe('入围以后才能布阵');

  await game.tap('guessbtn');
  await game.run(1);
  // A choice on one side takes back the one on the other.
  for (const name of ['leftcheckbtn1', 'rightcheckbtn2', 'leftsupportbtn']) await game.tap(name);
  // The tap on the left finds nothing chosen there, because the choice on the right came later.
  expect(game.toast()).toBe('请任选一份');
  await game.tap('rightsupportbtn');
  await game.run(1);
  // The stake took 5000 - 4970 = 30, and after it this match can't be supported again.
  expect([game.item(ITEMID_SHELL_MONEY), game.node('leftsupportbtn')]).toEqual([4970, null]);
  expect(textOf(game, 'myquizpanel')).toContain('还可竞猜4次');
  await game.tap('btnclose');
  await game.run(1);
  // Another match is open for guesses, even before the server has told anything new.
  await game.tap('fightunititem', 2);
  await game.offline(() => game.tap('guessbtn'));
  expect(game.node('leftsupportbtn')).toEqual(expect.anything());
  await game.tap('btnclose');
  await game.run(1);

  // Each button at the foot, with a text that its panel has to show; 3~4 is a range of places that
  // share an award.
  const behind = { guessresultbtn: '待揭晓', matchbtn: '决赛', rankbtn: '人气', awardbtn: '3~4' };
  for (const [name, text] of Object.entries(behind)) {
    await game.tap(name);
    await game.run(1);
    // The light below a button burns as long as its panel is open; `onPanelRemoveEvent` puts it
    // out, which is checked after closing.
    expect([game.node('light'), textOf(game, 'Canvas')]).toEqual([expect.anything(), expect.stringContaining(text)]);
    await game.tap('btnclose');
    await game.run(1);
    expect(game.node('light')).toBeNull();
  }

  // All five turns of round 1 are fought and round 2 isn't drawn yet, so there is nothing to
  // guess.
  until(game, turnBegins(times, 1, 5) + 5);
  await game.go('BattleMarryScene', { type: 1 });
  await game.run(1);
  expect(game.node('guessbtn')).toBeNull();
  await game.tap('btnbattleinfo');
  await game.run(1);
  await game.tap('toggle_16');
  // The next round's tab can't be opened yet and says when it can.
  expect(game.toast()).toContain('后开启');
  await game.tap('playrecord');
  await game.tap('fightrecorditem');
  await game.run(3);
  await leaveBattle(game);
  await game.run(1);
  // Leaving the replay rebuilds the scene, and its `onLoad` opens the bracket again, so the viewer
  // is back where he was.
  expect([game.scene(), game.node('battleinfopanel')]).toEqual(['BattleMarryScene', expect.anything()]);
});

test('whoever waits before the board sees each turn as it is fought, and the next round when it is drawn', async () => {
  const game = await begin();
  // Five seconds early, so the first turn falls due while the scene is open.
  until(game, turnBegins(times, 1, 1) - 5);
  await game.go('BattleMarryScene', { type: 1 });
  await game.run(2);
  const records = () => textOf(game, 'records')!;
  // Five turns, two minutes apart: 20:00, 20:02 and so on to 20:08.
  expect(records()).toMatch(/20:00开战.*20:08开战/);
  // The bracket that lies over it goes on, too.
  await game.tap('btnbattleinfo');
  await game.run(1);
  await game.tap('playrecord');
  // Each moment comes with the start of the next turn still to be fought: 20:02 after the first,
  // none after the fifth.
  for (const [moment, hour] of [
    [turnBegins(times, 1, 1), '20:02开战'],
    [turnBegins(times, 1, 5), undefined],
  ] as const) {
    until(game, moment + 2);
    // Longer than the three seconds of `ASK_AGAIN`, so the scene can ask a second time if the
    // first reply came too early.
    await game.run(5);
    // Takes the first start still announced in the board and in the bracket; both have to agree.
    const next = [records(), textOf(game, 'playrecordlayout')!].map((text) => /20:\d\d开战/.exec(text)?.[0]);
    expect(next).toEqual([hour, hour]);
    // Who has won has his mark, and the last of the five leads nowhere.
    const turns = stage.scene!.getComponentsInChildren(fightrecorditem).slice(0, 5);
    // While a next turn is announced, the first alone has a winner; with none left, all five do.
    expect(turns.map(({ winmark }) => winmark.active)).toEqual(turns.map((_, i) => !hour || i === 0));
    expect(turns.map(({ line }) => line.active)).toEqual([true, true, true, true, false]);
  }
  // Turn 6 isn't fought: its moment lies past the fifth turn, when the next round is drawn and
  // opens for guesses.
  until(game, turnBegins(times, 1, 6) + 2);
  await game.run(5);
  expect([records(), game.node('guessbtn')]).toEqual([expect.stringContaining('20:15开战'), expect.anything()]);
  expect(['turntitle', 'titlelab'].map((name) => textOf(game, name))).toEqual(['16进8', '16进8']);
});

test('nobody waits for the fights of a suitor without an opponent, or guesses how they end', async () => {
  const game = await begin();
  until(game, turnBegins(times, 1, 1) - 60);
  await game.go('BattleMarryScene', { type: 1 });
  const [bye, match] = matchesOf(1);
  // An empty id turns this side into nobody and leaves the first match without an opponent. The
  // change touches the client's data alone.
  bye.stpasplayer!.stplayer!.suid = '';
  await game.tap('fightunititem', 2);
  const { units } = stage.scene!.getComponent<battlemarryscene>('battlemarryscene')!.knockout;
  const fighters = () => units.filter(({ node }) => node.active).length;
  // Another match with both fighters shows what the first one has to differ from: two units and a
  // button for guesses.
  expect([fighters(), game.node('guessbtn')]).toEqual([2, expect.anything()]);
  await game.tap('fightunititem', 0);
  expect([fighters(), game.node('guessbtn')]).toEqual([1, null]);
  const first = turnBegins(times, 1, 1);
  // At the first turn no match has a report yet, so the client counts as behind.
  expect(isBehind(first)).toBe(true);
  match.vstpkinfo = [create(TPKReportSchema)];
  // One report on the second match ends the waiting, although the bye has none and won't get any.
  expect(isBehind(first)).toBe(false);
});

test('out of its hours the melee offers nothing but lists and awards, and nobody is asked for a gift', async () => {
  const game = await begin();
  // Type 0 asks for the melee, any other type for the knockout.
  await game.go('BattleMarryScene', { type: 0 });
  await game.run(4);
  expect(textOf(game, 'closednote')).toBe('混战3月4日 04:00开战');
  until(game, times.ipkendtime - 1);
  // Starts a second before the end and runs well past it, so the melee closes while its scene is
  // open.
  await game.run(120);
  until(game, times.ipkendtime + 5);
  await game.go('BattleMarryScene', { type: 0 });
  await game.run(4);
  expect(textOf(game, 'closednote')).toContain('散场');
  // The buttons are still on the board but disabled; the list collects the names of those that
  // would be enabled.
  expect(['refreshbtn', 'addrefreshbtn', 'addchallengebtn'].filter((name) => game.node(name)!.enabled)).toEqual([]);
  await game.go('BattleMarryGiftScene');
  await game.tap('closebtn');
  await game.run(1);
  // During the tournament's gift time leaving may be questioned; after the melee it goes through
  // without a dialog.
  expect(game.node('yesnocommonpanel')).toBeNull();
});

test('the rounds of a knockout that is over can be looked at', async () => {
  const game = await begin();
  until(game, times.iweddingbegintime + 5);
  await game.go('BattleMarryMainScene');
  await game.run(1);
  await game.tap('crossfightbtn');
  await game.tap('round5');
  await game.run(2);
  // Every turn has been fought, so no record announces a start any more.
  expect([game.scene(), textOf(game, 'records')]).toEqual(['BattleMarryScene', expect.not.stringContaining('开战')]);
  // The list names the round on show, the plate the one that came last.
  await game.go('BattleMarryScene', { type: 1, result: 2 });
  expect(['turntitle', 'titlelab'].map((name) => textOf(game, name))).toEqual(['16进8', '决赛']);
});

test('who has come through to the knockout finds himself in the bracket, and is led to his team once', async () => {
  const game = await begin();
  until(game, times.istakebegintime + 5);
  await game.go('BattleMarryScene', { type: 1 });
  // He isn't among the qualified yet, so the knockout needs no team of him and no lesson begins.
  expect(game.node('newguide')).toBeNull();
  const [izoneid, suid] = [getZoneID(), getUin()];
  game.gateway.ledger.run(() => {
    const { shortlist } = tournamentOf(game.gateway);
    // Takes the fourth place on the gateway's shortlist. The key and the portrait have to name the
    // same zone and id, by which he is recognised.
    shortlist[3] = { key: `${izoneid}_${suid}`, portrait: copy(shortlist[3].portrait, { izoneid, suid, snick: '阿试' }) };
  });
  // Collects the entries of the bracket whose frame glows, which marks the player himself.
  const lit = () =>
    stage.scene!.getComponentsInChildren(battleinfoitem2).filter(({ node }) => node.find('itemframeffect')?.active);
  await game.go('BattleMarryScene', { type: 1 });
  await game.run(1);
  expect(game.node('newguide')!.text).toContain('入围');
  // The tap on the lesson opens the line-up panel, as the last step of the scene's guide says; it
  // is closed before the bracket is opened.
  await game.tap('tochArea');
  await game.run(1);
  await game.tap('pvelinepanel/btnclose');
  await game.tap('btnbattleinfo');
  await game.run(1);
  expect(lit().map(({ namelab }) => namelab.text)).toEqual([expect.stringContaining('阿试')]);
  await game.go('BattleMarryScene', { type: 1 });
  await game.run(1);
  // The lesson counts as learned now, so a second visit doesn't begin it.
  expect(game.node('newguide')).toBeNull();
});

test('nobody is told of a lantern that has no name', async () => {
  const game = await begin();
  until(game, times.ipkbegintime + 5);
  // The client is given a group beyond the four lanterns.
  ownTournament()!.igroupid = 7;
  await game.go('BattleMarryScene', { type: 0, data: { hasDrawn: true } });
  await game.run(1);
  // `hasDrawn` would normally bring up the dialog, but without a name neither it nor the label has
  // anything to say.
  expect([game.node('yesnocommonpanel'), textOf(game, 'mygrouplab') ?? '']).toEqual([null, '']);
});
