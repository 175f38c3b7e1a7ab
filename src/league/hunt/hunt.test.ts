/*
 * Plays the hunt by tapping nodes and reading their texts, against a gateway the tests can reach
 * into. hunt() brings a fresh player to the hunting scene, and fight() carries a challenge from
 * the chosen count into battle. State exists twice: the client's, reached through killers() and
 * the data getters, and the gateway's, reached through leagueOf() and changed inside ledger.run. A
 * test that changes one side alone makes the two disagree on purpose. Where time matters,
 * game.later moves the clock and game.run lets the scene catch up.
 */
import { expect, it } from 'vitest';
import { PlainServer } from '../../../gateway/doors/plain';
import { Gateway } from '../../../gateway/gateway';
import { leaguesOf } from '../../../gateway/world/leagues';
import { neighbours } from '../../../gateway/world/people';
import { play } from '../../../tests/game';
import { pvelinepanel } from '../../battle/lineup/pvelinepanel';
import { getLeagueSelfDataDB, getOverLordTimesDb, getServerTime, getUin } from '../../data/datamanager';
import { DAY } from '../../data/times';
import { getUserDb } from '../../data/userdata';
import { stage } from '../../engine';
import { copy, create, ITEMID_LEAGUE_SHOP_MONEY, ITEMID_OWN_FATWA, LEAGUE_NORMAL_PLAYER, TFatwaHurnterSchema } from '../../proto';
import { killers, ownKiller } from './prey';

/**
 * The one ITEMID_OWN_FATWA is what btnSummon needs later on. Another server class can be passed to
 * play the same opening against it.
 */
const hunt = async (Server = Gateway) => {
  const game = await play({ level: 40, chapter: 5, league: '慢慢来', items: { [ITEMID_OWN_FATWA]: 1 } }, Server);
  await game.go('LeagueMainScene');
  await game.tap('huntingbtn');
  await game.run(3);
  expect(stage.sceneName).toBe('ChaseKillCommandScene');
  return game;
};
type Game = Awaited<ReturnType<typeof hunt>>;
/**
 * Finds the gateway's own record by the league name that hunt() gives, so both have to use the
 * same name.
 */
const leagueOf = (game: Game) => leaguesOf(game.gateway, 1).find(({ data }) => data.sleaguename === '慢慢来')!;
/** Confirms the count and the line-up, of one who has to be put there the first time. */
async function fight(game: Game, watches = false): Promise<void> {
  // The panel with the count must already be open, and a count other than the preset one chosen,
  // since this tap closes it.
  await game.tap('btnConfirm');
  await game.run(1);
  expect(game.node('foeline/pvelinehead')).not.toBeNull();
  stage.scene!.getComponentInChildren(pvelinepanel)!.newGuideSelectPetOpe(0);
  // Left alone, the toggle takes the player straight to the result; one tap on it leads through
  // the fight scene instead.
  if (watches) await game.tap('toggleSkipFight');
  await game.tap('okbtn');
  await game.run(1);
}

it('a member finds a killer, wears him down at once or blow by blow, and calls the next one', async () => {
  const game = await hunt();
  await game.tap('btnSummon');
  expect(game.toast()).toContain('先搜一搜');
  await game.tap('btnSearchFor');
  expect(game.node('leagueseekawardpanel')).toBeTruthy();
  await game.tap('btnConfirm');
  await game.run(0.5);
  const own = ownKiller()!;
  // His own comes first, and waits where he was found.
  expect([game.node('poster')!.text, game.node('own')!.text]).toEqual([expect.stringContaining('阿试'), '100%']);
  await game.tap('btnChallenge');
  expect(game.node('leaguechallengetimespanel')!.text).toContain('10');
  expect(game.node('lblValue')!.text).toBe('1');
  await game.tap('btnAdd');
  const before = game.item(ITEMID_LEAGUE_SHOP_MONEY);
  await fight(game);
  expect(killers()[`1_${getUin()}`].icurhp).toBeLessThan(own.icurhp);
  // The count went from 1 to 2 with btnAdd, and each fight costs one point: 10 - 2 = 8.
  expect(getLeagueSelfDataDB()!.stfatwamyinfo!.iactpoint).toBe(8);
  expect(game.item(ITEMID_LEAGUE_SHOP_MONEY)).toBeGreaterThan(before);
  await game.run(3);
  expect(game.node('pveresult')).toBeTruthy();
  expect(game.node('fightagainbtn')).toBeNull();
  await game.tap('clickarea');
  expect(game.node('strength')!.text).toBe('8/10');
  // Somebody has struck him and left the league.
  const { uin, nick } = neighbours(1, game.gateway.day)[7];
  // Written into the client's copy only. A loss of 1 puts this hunter below the player, whose name
  // the pattern below therefore expects first.
  killers()[`1_${getUin()}`].mhurnter[uin] = create(TFatwaHurnterSchema, { izoneid: 1, suin: uin, ihurnt: 1 });
  await game.tap('btnExclamationMark');
  await game.run(1);
  expect(game.node('hunters')!.text).toMatch(new RegExp(`阿试.*${nick}`));
  await game.tap('btnclose');
  // His first season is also his best so far.
  await game.tap('btnRankList');
  await game.tap('toggle_RankAward');
  expect(game.node('lblBest')!.text).toBe(game.node('current')!.text);
  await game.tap('btnclose');

  // Somebody has struck the last blow meanwhile.
  const league = leagueOf(game);
  // Only the gateway learns of the death. The client still believes the killer alive and lets the
  // challenge begin, so the refusal has to come from the server's answer.
  game.gateway.ledger.run(() => Object.assign(league.data.stfatwainfo!.mbossinfo[`1_${getUin()}`], { icurhp: 0 }));
  await game.tap('btnChallenge');
  // As often as the last time.
  expect(game.node('lblValue')!.text).toBe('2');
  await fight(game);
  expect(game.toast()).toContain('杀手已经溜了');
  expect(ownKiller()).toBeUndefined();
  await game.run(2);
  await game.tap('btnSummon');
  await game.tap('btnConfirm');
  await game.run(0.5);
  // The new killer has the level the player started with, 40.
  expect([ownKiller()?.ibosslv, game.item(ITEMID_OWN_FATWA)]).toEqual([40, expect.any(Number)]);
  await game.tap('btnSummon');
  expect(game.toast()).toContain('还没打赢');
});

it('a single fight can be watched, and leads back to the roofs', async () => {
  const game = await hunt();
  await game.tap('btnSearchFor');
  await game.tap('btnConfirm');
  await game.run(0.5);
  await game.tap('btnChallenge');
  await fight(game, true);
  await game.run(2);
  expect(stage.sceneName).toMatch(/FightScene/);
  // The length of a battle isn't fixed, so this waits up to 60 rounds and stops as soon as the
  // click area appears.
  for (let i = 0; i < 60 && !game.node('clickarea'); i++) await game.run(1);
  await game.run(5);
  await game.tap('clickarea');
  await game.run(3);
  // The count was left at 1, so one of ten points is gone.
  expect([stage.sceneName, game.node('strength')!.text]).toEqual(['ChaseKillCommandScene', '9/10']);
});

it.each([Gateway, PlainServer])('the chief calls the master of the killers, everybody else waits for it (%o)', async (Server) => {
  const game = await hunt(Server);
  await game.tap('btnOverload');
  // Until the master has been called, the challenge button serves to call him and no strength is
  // shown.
  expect([game.node('btnChallenge')!.text, game.node('strength')]).toEqual(['召唤', null]);
  const me = getUserDb('leagueDataDB')!.vplayers.find(({ suin }) => suin === getUin())!;
  const { itype } = me;
  // Takes the chief's rank from the player in the client's data just long enough to be refused;
  // itype is put back before the real call.
  me.itype = LEAGUE_NORMAL_PLAYER;
  await game.tap('btnChallenge');
  expect(game.toast()).toContain('盟主');
  me.itype = itype;
  await game.run(3);
  // The call that follows needs this value in the gateway's record of the league.
  game.gateway.ledger.run(() => Object.assign(leagueOf(game).data.stoverlordinfo!, { ikillval: 1000 }));
  await game.tap('btnChallenge');
  await game.tap('okbtn');
  await game.run(1);
  expect([game.node('strength')!.text, game.node('poster')!.text]).toEqual(['3/3', expect.stringContaining('断弦楼')]);
  await game.tap('btnChallenge');
  // Takes all three fights at once, so none is left today and the next day has to bring back 3.
  await game.tap('btnMaxmun');
  await fight(game);
  expect(getOverLordTimesDb()).toBe(0);
  game.later(DAY);
  await game.run(3);
  expect(getOverLordTimesDb()).toBe(3);
});

it('the arrows lead past the living, and to the own one who has fallen; who has got away while the player was gone has left', async () => {
  const game = await hunt();
  await game.tap('btnSearchFor');
  await game.tap('btnConfirm');
  const own = ownKiller()!;
  const key = `1_${getUin()}`;
  // Each neighbour is a copy of the player's own killer under a key of his own, differing only in
  // the given change, so the original stays as it is.
  const other = (suin: string, change: object) => (killers()[`1_${suin}`] = Object.assign(copy(own), { suin }, change));
  other('a', { icurhp: 0 });
  // Gone an hour before the others. When the clock later stands 60 seconds before the end of the
  // own killer's time, this one has been over for 3540 seconds.
  other('b', { ibosslifetime: own.ibosslifetime - 3600 });
  other('c', {});
  // The server still knows him, though his time is over.
  other('d', { ibosslifetime: 1 });
  killers()[key].icurhp = 0;
  await game.tap('btnOverload');
  await game.tap('btnClose');
  // Three living ones, b, c and d, come first; a has fallen and isn't the player's, so he is
  // passed over. The third tap reaches the player's own, who is last and has no arrow to the
  // right.
  for (const _ of [0, 1, 2]) {
    expect(game.node('fallen')).toBeNull();
    await game.tap('rightArrow');
  }
  expect([game.node('fallen'), game.node('rightArrow')]).toEqual([expect.anything(), null]);
  await game.tap('btnChallenge');
  expect([game.toast(), game.node('leaguechallengetimespanel')]).toEqual([expect.stringContaining('倒下'), null]);
  // Leaves c exactly one minute, which the label shows as 00:01:00 two steps to the left. He is
  // now the first, because b has run out of time.
  game.later(own.ibosslifetime - 60 - getServerTime());
  await game.run(2);
  await game.tap('leftArrow');
  expect([game.node('poster') !== null, game.node('lblLife')]).toEqual([true, null]);
  await game.tap('leftArrow');
  expect([game.node('leftArrow'), game.node('lblLife')!.text]).toEqual([null, '00:01:00']);
  game.later(3600);
  await game.run(2);
  expect([Object.keys(killers()), game.node('rightArrow')]).toEqual([['1_d'], null]);
});

it('whoever gets away while the team is chosen isn’t taken for the next one', async () => {
  const game = await hunt();
  await game.tap('btnSearchFor');
  await game.tap('btnConfirm');
  const own = ownKiller()!;
  // Lives a day longer than the own killer, so he is the one left standing when the other's time
  // ends.
  const other = copy(own, { suin: 'a', ibosslifetime: own.ibosslifetime + DAY });
  killers()['1_a'] = other;
  // The gateway gets a separate copy, so a fight sent to the wrong killer would find somebody to
  // strike.
  game.gateway.ledger.run(() => (leagueOf(game).data.stfatwainfo!.mbossinfo['1_a'] = copy(other)));
  await game.tap('btnChallenge');
  await game.tap('btnConfirm');
  await game.run(1);
  // Time runs out between confirming the count and confirming the team, which is why fight() can't
  // be used here.
  game.later(own.ibosslifetime + 60 - getServerTime());
  await game.run(2);
  stage.scene!.getComponentInChildren(pvelinepanel)!.newGuideSelectPetOpe(0);
  await game.tap('okbtn');
  await game.run(1);
  // The player is told that his target has gone, and the remaining killer has lost no life.
  expect([game.toast(), killers()['1_a'].icurhp]).toEqual([expect.stringContaining('杀手已经溜了'), other.icurhp]);
});

it('whoever has spent all his strength sees when it comes back, and then has it', async () => {
  const game = await hunt();
  // Both sides are set to the same empty state, as the label is read from the client's data while
  // the gateway keeps its own.
  game.gateway.ledger.run(() =>
    Object.assign(game.gateway.everyone(1)[0].profile.stleagueselfdatadb!.stfatwamyinfo!, {
      iactpoint: 0,
      ilastwriteactpointtime: game.gateway.now(),
    }),
  );
  Object.assign(getLeagueSelfDataDB()!.stfatwamyinfo!, { iactpoint: 0, ilastwriteactpointtime: getServerTime() });
  game.later(60);
  await game.run(1);
  // A point takes 1800 seconds to return: after 60 of them 1740 remain, which is 29 minutes.
  expect(game.node('strength')!.text).toBe('00:29:00');
  // The first step completes the 1800 seconds, and the second goes one past them, so the point has
  // surely returned when the label is read.
  for (const seconds of [1740, 1]) {
    game.later(seconds);
    await game.run(1);
  }
  expect(game.node('strength')!.text).toBe('1/10');
});
