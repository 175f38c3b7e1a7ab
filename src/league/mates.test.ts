/*
 * Puts two players into one league, the chief at the screen and a deputy acting directly on the
 * gateway, so that the chief's view is out of date when he taps. The first case lets the deputy be
 * quicker at admitting, dismissing and building; the others send the chief away and follow how he
 * learns of it. Each expects both a message and a view that has caught up.
 */
import { expect, it } from 'vitest';
import { Client } from '../../gateway/doors/client';
import { appoint, bring, type League, leaguesOf, memberOf } from '../../gateway/world/leagues';
import { enterCity } from '../../tests/city';
import { isInLeague } from '../data/datamanager';
import { getUserDb } from '../data/userdata';
import { LEAGUE_KING_PLAYER, LEAGUE_KINGASSIST_PLAYER, LEAGUE_MAINCITY_BUILDING, LEAGUE_NORMAL_PLAYER } from '../proto';

/** The chief of a league in the city, and his deputy, who plays elsewhere at the same time. */
async function enterTogether() {
  const game = await enterCity({ league: '慢慢来', level: 40, chapter: 5, date: '2026-03-02T14:00:00+08:00' });
  // Whoever is new belongs to it, too.
  const mate = new Client(game.gateway).another('阿月');
  // Must come after the mate is made: he belongs to the league through this setting, while the
  // guest of a later case has to apply.
  Object.assign(game.gateway.settings, { league: '' });
  const change = (what: (league: League) => void) => {
    // Looked up on every call, so a change works on the league as it stands at that moment.
    const league = leaguesOf(game.gateway, 1).find(({ data }) => data.sleaguename === '慢慢来')!;
    game.gateway.ledger.run(() => what(league));
  };
  const promote = (post: number) => change((league) => appoint(league, memberOf(league, mate.player.key)!, post));
  promote(LEAGUE_KINGASSIST_PLAYER);
  /** The chief has lost his office, and then his place. */
  const expel = () => {
    // The mate has to hold the chief's office first, as he could not dismiss the chief from below.
    promote(LEAGUE_KING_PLAYER);
    // The player at the screen entered first and so heads the list.
    const [chief] = game.gateway.everyone(1);
    mate.do('CMD_KICKPLAYER_LEAGUE', { ikickzoneid: 1, skickuin: chief!.uin });
  };
  return { ...game, mate, change, expel };
}

it('whoever is slower than his deputy hears what has happened, and sees it', async () => {
  const game = await enterTogether();
  const { mate } = game;
  await game.go('LeagueMainScene');
  await game.tap('affairsbtn');

  // Somebody has knocked since the hall was entered.
  const guest = new Client(game.gateway).another('阿远');
  const { izoneid = 0, ileagueid = 0 } = mate.player.profile.stleagueselfdatadb!.stleaguedata!;
  // Clears other applicants, so that the guest's is the one application to be approved.
  game.change(({ data }) => void (data.vapplyplayers = []));
  guest.do('CMD_APPLY_LEAGUE', { stleaguedata: { izoneid, ileagueid }, bapplyin: true });
  await game.tap('applylistbtn');
  expect(game.node('leagueapplylistpanel')!.text).toContain('阿远');
  // The deputy admits the guest while the chief's list still shows him; the chief's tap then comes
  // too late and must clear the entry.
  mate.do('CMD_ADDPLAYER_LEAGUE', { iapplyzoneid: 1, sapplyuin: guest.uin, bagree: true });
  await game.tap('approvebtn');
  expect(game.node('leagueapplylistpanel')!.text).not.toContain('阿远');
  await game.tap('btnclose');
  // Admitted once, by the deputy, the guest now stands among the members.
  expect(game.node('leagueaffairspanel')!.text).toContain('阿远');

  // While he is still asked whether he means it, everybody without an office goes.
  await game.tap('kickbtn');
  // Runs over the client's list, which still names everybody, while the dismissals happen on the
  // server.
  for (const { itype, izoneid: ikickzoneid, suin: skickuin } of getUserDb('leagueDataDB')!.vplayers)
    if (itype === LEAGUE_NORMAL_PLAYER) mate.do('CMD_KICKPLAYER_LEAGUE', { ikickzoneid, skickuin });
  await game.tap('okbtn');
  // The chief and his deputy are left.
  expect([game.toast(), getUserDb('leagueDataDB')!.vplayers.length]).toEqual([expect.stringContaining('离开联盟'), 2]);
  expect(game.node('leagueaffairspanel')!.text).not.toContain('阿远');

  // Gives the league the means for the upgrade, which the deputy then starts before the chief
  // taps.
  game.change((league) => bring(league, mate.player.key, 10_000));
  await game.tap('upbtn');
  await game.run(0.5);
  mate.do('CMD_BUILDING_UP_LEAGUE', { ibuildingtype: LEAGUE_MAINCITY_BUILDING });
  await game.tap('levelupbtn');
  // The refused tap also repaints the panel, so the button is locked by the deputy's upgrade.
  expect([game.toast(), game.node('levelupbtn')!.enabled]).toEqual([expect.stringContaining('工匠'), false]);
});

it.each([
  ['in the hall', 'LeagueMainScene', 'signinbtn'],
  ['on the roofs', 'ChaseKillCommandScene', 'btnSearchFor'],
])('whoever has been sent away hears it at his next tap %s, and is let out', async (_where, scene, button) => {
  const game = await enterTogether();
  await game.go('LeagueMainScene');
  // The second scene is entered by way of the league's own.
  if (scene !== 'LeagueMainScene') await game.go(scene);
  await game.run(1);
  game.expel();
  await game.tap(button);
  // The client knows that it is out before the dialog is confirmed; the confirmation is what leads
  // back to the city.
  expect([game.node('okbtn') !== null, isInLeague()]).toEqual([true, false]);
  await game.tap('okbtn');
  await game.run(2);
  expect(game.scene()).toBe('MainScene');
});

it('whoever has been sent away while he was in the city is told so where he chooses a new league', async () => {
  const game = await enterTogether();
  // Nothing in the city has told him yet, so opening the league is his first contact with the
  // change.
  game.expel();
  await game.tap('leaguebtn');
  expect([game.toast(), game.node('leaguelistpanel') !== null]).toEqual([expect.stringContaining('不在这个联盟'), true]);
});
