/*
 * Plays the bride tournament through the client against a gateway from the same repository, from
 * the gifts to the red packets and into the next tournament. Each game starts on a fixed date, and
 * the tests then move its clock to moments taken from the timetable. Checks compare what the
 * scenes show with the records the client holds. The first two tests ask the timetable functions
 * directly.
 */
import { expect, test } from 'vitest';
import { tournament } from '../../../gateway/conf/tournament';
import { tournamentOf } from '../../../gateway/contests/tournament';
import { PlainServer } from '../../../gateway/doors/plain';
import { Gateway } from '../../../gateway/gateway';
import { play } from '../../../tests/game';
import { getServerTime, getUin, getZoneID } from '../../data/datamanager';
import { MINUTE } from '../../data/times';
import { getUserDb } from '../../data/userdata';
import { type HttpRequest, services } from '../../engine/services';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  copy,
  create,
  ITEMID_SHELL_MONEY,
  ITEMID_TOURNAMENT_HIGH,
  TPkTournamentActiveCFSchema,
} from '../../proto';
import { ownTournament, phaseAt, roundAt, TournamentPhase, turnBegins } from './phases';

/**
 * Noon on a Monday, when the gifts are already being given; the tests of the gifts need no move of
 * the clock.
 */
const MONDAY = '2026-03-02T12:00:00+08:00';
/**
 * The shell money is there for purchases and for the wedding; the gifts default to none, which is
 * how a newcomer begins.
 */
const begin = (gifts = 0, Server = Gateway) =>
  play({ level: 60, chapter: 12, date: MONDAY, items: { [ITEMID_SHELL_MONEY]: 5000, [ITEMID_TOURNAMENT_HIGH]: gifts } }, Server);
type Game = Awaited<ReturnType<typeof play>>;

/**
 * Built by the gateway's own function for the same date, so the moments used here follow any
 * change of the timetable.
 */
const times = create(TPkTournamentActiveCFSchema, tournament(Date.parse(MONDAY) / 1000));
const getOwnScore = () => ownTournament()!.imybridescore;
/**
 * Turns a moment of the timetable into a step from the present server time; within a test the
 * moments therefore come in ascending order.
 */
const until = (game: Game, moment: number) => game.later(moment - getServerTime());

test('phases begin at their very second, and the red packets end a second late', () => {
  const { ahead, gifts, melee, published, knockout, wedding, redPackets, ended, away } = TournamentPhase;
  // phaseAt tests each beginning with "now < end", so the very second belongs to the new phase.
  // The red packets close with "now > iredpagendtime", which leaves that second to them. The end
  // of the tournament is exclusive again, so iendtime itself is already away.
  const cases = [
    [times.ibridebegintime - 1, ahead],
    [times.ibridebegintime, gifts],
    [times.ipkbegintime, melee],
    [times.ipublishtime, published],
    [times.istakebegintime, knockout],
    [times.iweddingbegintime, wedding],
    [times.iredpagbegintime, redPackets],
    [times.iredpagendtime, redPackets],
    [times.iredpagendtime + 1, ended],
    [times.iendtime, away],
  ] as const;
  expect(cases.map(([now]) => phaseAt(times, now))).toEqual(cases.map(([, phase]) => phase));
});

test('a round of the knockout begins when the one before it has been fought', async () => {
  // roundAt reads the pace of the rounds from the configuration and answers 5 when it finds none,
  // so a game has to be started first.
  await begin();
  const { istakebegintime, ibegin32time } = times;
  // The first round spans its time for guesses and its five turns. Those take 600 seconds, or 120
  // a turn, so 599 is still round 1 and 600 is round 2. Turn 6 of round 4 is that round's end and
  // gives 5; the start of a sixth round gives 6, the knockout being over.
  const moments = [istakebegintime, ibegin32time + 599, ibegin32time + 600, turnBegins(times, 4, 6), turnBegins(times, 6, 1)];
  expect(moments.map((now) => roundAt(times, now))).toEqual([1, 1, 2, 5, 6]);
});

test('whoever reads when the knockout is comes for its names, and in time for its first fight', async () => {
  const game = await begin();
  until(game, times.ipkbegintime);
  await game.go('BattleMarryMainScene');
  // The timeline gives 04:00 as the start, while the plate counts to the first fight at
  // ibegin32time, which the panel opened below puts at 20:00.
  expect(game.node('timeline')!.text).toContain('3月6日 04:00开始');
  until(game, times.ibegin32time - 60);
  await game.run(1);
  expect(game.node('doingnode')!.text).toContain('00:01:00后开战');
  await game.open('duelmarry/biggameprocesspanel');
  expect(game.node('biggameprocesspanel')!.text).toMatch(/20:00 .*20:15 .*21:00/);
});

test('between the last fight and the wedding nothing is going on', async () => {
  const game = await begin();
  // Round 6 is never fought; its beginning marks the end of the last round's time.
  until(game, turnBegins(times, 6, 1) + 1);
  await game.go('BattleMarryMainScene');
  await game.run(2);
  // Joined into one string so that a single check covers both the timeline and the plate.
  expect([game.node('timeline')!.text, game.node('doingnode')!.text].join()).not.toContain('进行中');
  // Rounds begin 15 minutes apart from 20:00, so five of them last until 21:15. From there to a
  // wedding at 04:00 are 6 hours 45 minutes, less the few seconds that have passed.
  expect(game.node('doingnode')!.text).toMatch(/婚礼 06:44:\d\d后开始/);
});

test('a suitor gives, collects what she gives back, and goes straight into the melee once it has begun', async () => {
  const game = await begin(20);
  await game.go('BattleMarryMainScene');
  expect(game.node('timeline')!.text).toContain('进行中');
  // Until the melee, not until the last gift.
  expect(game.node('doingnode')!.text).toContain('2天');
  await game.tap('doingnode');
  await game.run(2);
  expect(game.scene()).toBe('BattleMarryGiftScene');

  // No gift has been chosen yet, so this must be refused with a hint and spend nothing.
  await game.tap('sendonebtn');
  expect(game.toast()).toContain('请先选一份聘礼');
  await game.tap('closebtn');
  // Leaving without having given brings up a question; this button stays with the bride, and the
  // test goes on in the same scene.
  expect(game.node('okbtn')!.text).toBe('让我想想');
  await game.tap('okbtn');
  await game.tap('gift3');
  await game.tap('sendtenbtn');
  await game.run(1);
  // Ten of the twenty gifts are left, and the label agrees with the score in the player's record.
  expect([game.item(ITEMID_TOURNAMENT_HIGH), Number(game.node('scorelab')!.text)]).toEqual([10, getOwnScore()]);
  expect(game.node('talkitem1')!.text).toContain('先睡一觉');
  await game.tap('toggle_award');
  await game.run(1);
  // Reaching the score is not enough: the bonus is still blank here and appears only after the
  // award has been collected.
  expect(game.node('attnode')!.text).toBe('');
  await game.tap('receivebtn');
  await game.run(1);
  expect(game.node('attnode')!.text).toContain('+3%');

  // The melee begins while the player is still with the bride, so closing the gift scene has to
  // lead on to the fight.
  until(game, times.ipkbegintime + 5);
  await game.tap('closebtn');
  await game.run(4);
  // Three opponents in the record show that the server's list for the melee has arrived.
  expect(ownTournament()!.vplayer).toHaveLength(3);
});

test('the button at the foot leads into the melee like the drum', async () => {
  const game = await begin(1);
  // Given by a direct request, without the gift scene, because the way into the melee is open only
  // to those who have given something.
  ask(cmd.CMD_USE_ITEM, { iitemid: ITEMID_TOURNAMENT_HIGH, inums: 1 });
  await game.go('BattleMarryMainScene');
  await game.run(2);
  until(game, times.ipkbegintime + 5);
  await game.run(1);
  await game.tap('fightbtn');
  await game.run(2);
  expect([game.scene(), ownTournament()!.vplayer.length]).toEqual(['BattleMarryScene', 3]);
});

test('a newcomer to the melee is led to the bride first, with a gift in his hand, and back to fight', async () => {
  const game = await begin();
  until(game, times.ipkbegintime + 5);
  await game.go('BattleMarryMainScene');
  expect(game.node('newguide')!.text).toContain('新娘还没醒');
  await game.tap('giftbtn');
  await game.run(3);
  await game.tap('gift1');
  await game.run(1);
  // The player started with none, so this one has come to him through the guide.
  expect(game.node('gift1')!.text).toContain('1');
  // The order matters: give the gift, go back to the square, then enter the melee from the plate.
  for (const way of ['sendonebtn', 'closebtn', 'doingnode']) {
    await game.tap(way);
    await game.run(3);
  }
  expect([game.scene(), ownTournament()!.vplayer.length]).toEqual(['BattleMarryScene', 3]);
});

test('the finger points at the giving once the gift has arrived, however late', async () => {
  const game = await begin();
  until(game, times.ipkbegintime + 5);
  await game.go('BattleMarryMainScene');
  const { http } = services;
  const held: HttpRequest[] = [];
  // Requests are collected and left unanswered, which holds the gift back for as long as the test
  // likes.
  services.http = (request) => {
    held.push(request);
    return { abort() {} };
  };
  await game.tap('giftbtn');
  await game.run(3);
  await game.tap('gift1');
  await game.run(1);
  // While the answer is outstanding the finger must not point at a gift that is not there yet.
  expect([game.scene(), game.node('newguide')]).toEqual(['BattleMarryGiftScene', null]);
  // The real transport has to be back before the held requests are sent, or they would only be
  // collected again.
  services.http = http;
  for (const request of held) http!(request);
  await game.run(2);
  expect([game.node('newguide')?.text, game.node('gift1')!.text]).toEqual([
    expect.stringContaining('送一份'),
    expect.stringContaining('1'),
  ]);
});

test('who has none of a gift buys it, and may fight once he has given it', async () => {
  const game = await begin();
  until(game, times.ipkbegintime + 5);
  await game.go('BattleMarryGiftScene');
  await game.run(1);
  await game.tap('gift3');
  await game.tap('sendonebtn');
  await game.run(1);
  await game.tap('button_Buy');
  await game.run(1);
  await game.tap('buybtn');
  await game.run(1);
  // One has been bought and none given so far; the gift scene must show the same count once the
  // shop is closed.
  expect(game.item(ITEMID_TOURNAMENT_HIGH)).toBe(1);
  await game.tap('btnclose');
  await game.run(1);
  expect(game.node('gift3')!.text).toContain('1');
  await game.tap('sendonebtn');
  await game.run(2);
  await game.tap('closebtn');
  await game.run(3);
  expect(ownTournament()!.vplayer).toHaveLength(3);
});

test('who comes with empty hands again is asked for a gift', async () => {
  const game = await begin();
  until(game, times.ipkbegintime + 5);
  await game.go('BattleMarryMainScene', { data: { indeguideid: 52, indeguidestep: 5 } });
  await game.tap('doingnode');
  await game.run(1);
  // The button offers to go to the bride at once, and taking it opens the gift scene instead of
  // the melee.
  expect(game.node('okbtn')!.text).toBe('立即前往');
  await game.tap('okbtn');
  await game.run(2);
  expect(game.scene()).toBe('BattleMarryGiftScene');
});

/** Lets the player be who has won the final. */
function crown({ gateway }: Game): void {
  // Needs a clock past the final, since the champion's place in the shortlist is read from it.
  // That entry is given the player's zone and uin, the two values by which isMe knows him, and the
  // rest of the portrait is kept. Wedding and declaration are cleared so that both are still his
  // to choose.
  gateway.ledger.run(() => {
    const contest = tournamentOf(gateway);
    const place = contest.final!.champion;
    const { portrait } = contest.shortlist[place];
    const [izoneid, suid] = [getZoneID(), getUin()];
    contest.shortlist[place] = { key: `${izoneid}_${suid}`, portrait: copy(portrait, { izoneid, suid, snick: '阿试' }) };
    Object.assign(contest, { wedding: 0, declaration: '' });
  });
}

test('the champion chooses his wedding and speaks; then everybody takes red packets', async () => {
  const game = await begin();
  until(game, times.iweddingbegintime + 5);
  // Done before the square is entered, so that the results fetched there already name the player.
  crown(game);
  await game.go('BattleMarryMainScene');
  await game.run(2);
  expect(game.node('battlemarryselectpanel')!.text).toContain('满城花灯');
  // Read before the choice and the declaration; the check below covers what both have cost
  // together.
  const money = game.item(ITEMID_SHELL_MONEY);
  await game.tap('selectbtn');
  await game.run(2);
  expect([getUserDb('winnerDB')!.iweddinglevel, game.node('battlemarryselectpanel')]).toEqual([expect.any(Number), null]);
  expect(getUserDb('winnerDB')!.iweddinglevel).toBeGreaterThan(0);

  await game.tap('announcebtn');
  // Blanks alone are no declaration: a hint appears, and the question for confirmation does not.
  game.type('Announcementedit', '   ');
  await game.tap('okbtn');
  expect([game.toast(), game.node('yesnocommonpanel')]).toEqual([expect.stringContaining('白纸'), null]);
  game.type('Announcementedit', '小声点，她睡了。');
  await game.tap('okbtn');
  // The first tap asks for confirmation, the second one gives it.
  await game.tap('okbtn');
  await game.run(1);
  expect(game.node('talkitem1')!.text).toBe('小声点，她睡了。');
  expect(game.item(ITEMID_SHELL_MONEY)).toBeLessThan(money);

  until(game, times.iredpagbegintime + 5);
  await game.run(3);
  await game.tap('doingnode');
  await game.run(1);
  await game.tap('button_Receive');
  // After a packet has been taken a countdown runs to the next one, so the tap that follows must
  // not open another.
  expect(game.node('getredpackettimelab')!.text).toMatch(/^00:0/);
  await game.run(1);
  await game.tap('doingnode');
  expect(game.node('redpacket')).toBeNull();
});

test.each([Gateway, PlainServer])('on the wedding day only the champion has the word, all may look (%o)', async (Server) => {
  const game = await begin(0, Server);
  until(game, times.iweddingbegintime + 5);
  await game.go('BattleMarryMainScene');
  await game.run(2);
  // For anybody else the choice does not open by itself, and the button for the declaration is
  // disabled.
  expect([game.node('announcebtn')!.enabled, game.node('battlemarryselectpanel')]).toEqual([false, null]);
  await game.tap('selectWeddingbtn');
  await game.run(1);
  expect(game.node('battlemarryselectpanel')!.text).toContain('满城花灯');
  // The weddings can be read, but not chosen.
  expect(game.node('selectbtn')!.enabled).toBe(false);
});

test('after the last red packet nothing of the wedding is left for the next tournament', async () => {
  const game = await begin();
  until(game, times.iredpagendtime - 60);
  await game.go('BattleMarryMainScene');
  await game.run(1);
  // Makes sure that the speech is there first; otherwise finding none at the end would prove
  // nothing.
  expect(game.node('talkitem1')).toEqual(expect.anything());
  // The scene stays open from the red packets' end into the next tournament, with one more second
  // after the change for it to settle.
  for (const moment of [times.iredpagendtime + 5, times.iendtime + 60, times.iendtime + 61]) {
    until(game, moment);
    await game.run(2);
  }
  // What is in progress now is the new tournament, without the old speech.
  expect([game.node('talkitem1'), game.node('doingnode')!.text]).toEqual([null, expect.stringContaining('进行中')]);
});

test('the square knows the hour when the news of the wedding gets lost', async () => {
  const game = await begin();
  until(game, times.iweddingbegintime + 5);
  await game.offline(async () => {
    await game.go('BattleMarryMainScene');
    await game.run(30);
  });
  // The hour follows from the timetable and the clock, so the wedding is announced even without
  // the results.
  expect(game.node('timeline')!.text).toMatch(/婚礼 进行中/);
});

/** On a Monday, some minutes before a tournament begins. */
async function waitForMonday(button: string) {
  const date = '2026-03-09T03:50:00+08:00';
  const game = await play({ level: 60, chapter: 12, date, items: { [ITEMID_TOURNAMENT_HIGH]: 1 } });
  await game.go('BattleMarryMainScene');
  await game.tap(button);
  await game.run(2);
  // Noted before the clock moves, to tell where the tap led while no tournament was on.
  const scene = game.scene();
  // From 03:50 the first step leads to 04:10, past the beginning; the second adds one more second
  // in the new tournament.
  for (const seconds of [20 * MINUTE, 1]) {
    game.later(seconds);
    await game.run(3);
  }
  return { game, scene };
}

test('whoever waits on the square until Monday morning can go to the gifts', async () => {
  const { game, scene } = await waitForMonday('doingnode');
  await game.tap('doingnode');
  await game.run(1);
  // Before the beginning the plate leaves the player on the square; afterwards the same tap takes
  // him to the gifts, without entering the square anew.
  expect([scene, game.scene()]).toEqual(['BattleMarryMainScene', 'BattleMarryGiftScene']);
});

test('whoever waits before the bride until Monday morning can give at once', async () => {
  const { game } = await waitForMonday('giftbtn');
  await game.tap('gift3');
  await game.tap('sendonebtn');
  await game.run(1);
  // The only gift has been spent, and the score shown is that of the new record.
  expect([game.item(ITEMID_TOURNAMENT_HIGH), Number(game.node('scorelab')!.text)]).toEqual([0, getOwnScore()]);
});
