/*
 * Plays nights of the league war through client commands, moving the clock from sign-up to fight,
 * settlement and the opening of boxes. Players made from the same game share its world, so what
 * one does shows up in what another is told. The order counts: a player needs a league before he
 * can see a war, and a lineup and the right hour before he can attack.
 */
import { describe, expect, it } from 'vitest';
import {
  create,
  ITEMID_LEAGUE_SHOP_MONEY,
  ITEMID_SHELL_MONEY,
  LEAGUE_BATTLE_RUINS_STAR,
  LEAGUE_NORMAL_PLAYER,
  LINEUP_GENERAL_TEAM_LEAGUE_BATTLE,
  LINEUP_GENERAL_TEAM_PVE,
  SCORE_RANK_LEAGUE_BATTLE_RECORD_INNER,
  TLeaguePlayersDbSchema,
} from '../../src/proto';
import { codeOf } from '../commands';
import { FORGOTTEN_BOX, warPackets } from '../conf/leaguewar';
import { type Client, play } from '../doors/client';
import { lettersOf } from '../player/letters';
import { DAY, HOUR } from '../store/clock';
import { leaguesOf } from '../world/leagues';
import { neighbours } from '../world/people';

/** A Monday. */
const at = (hour: string) => `2026-03-02T${hour}`;

/**
 * The war has a lineup of its own, and an attack with no fighters in it is refused, so the
 * everyday team is put there directly.
 */
const lineUp = ({ player }: Client) => {
  const teams = player.login.mtypegeneralteam;
  teams[LINEUP_GENERAL_TEAM_LEAGUE_BATTLE] = teams[LINEUP_GENERAL_TEAM_PVE];
};
const letters = ({ player }: Client, gifts: readonly number[]) =>
  lettersOf(player).filter(({ igiftid }) => gifts.includes(igiftid));
/** Joins the neighbours' league whose door stands open. */
const join = (client: Client, which = 0) => {
  // The list is filtered anew on every call and holds leagues with quick entry switched on, so 1
  // means the second of these.
  const league = leaguesOf(client.gateway, 1).filter(({ data }) => data.stqasetting?.busequickapply)[which];
  client.do('CMD_QUICK_ENTER_LEAGUE', { stleaguedata: { izoneid: 1, ileagueid: league.data.ileagueid } });
};
const war = (client: Client) => {
  const { stleaguebattleinfo: own, stpkleaguebattleinfo: foes } = client.do('CMD_LEAGUE_BATTLE_INFO', {});
  // Empty names become empty lists, which flatMap drops, so unnamed posts do not count as doubles.
  const names = [own!, foes!].flatMap(({ vpositioninfo }) => vpositioninfo.flatMap(({ snick }) => snick || []));
  expect(new Set(names).size).toBe(names.length);
  return { own: own!, foes: foes! };
};

describe('the league war', () => {
  it('is fought, settled and paid within a night', () => {
    const game = play({ level: 60, date: at('10:00') });
    join(game);
    lineUp(game);
    const { own, foes } = war(game);
    expect(own).toMatchObject({ bcancel: false, igroupnums: 6, stpkleaguenick: expect.stringMatching(/./) });
    expect([own.vpositioninfo.length, foes.vpositioninfo.length]).toEqual([6, 6]);
    expect(own.sjoininfo).toContain(game.player.key);
    const attack = (ipositionidx: number, ipkstar: number) => game.send('CMD_LEAGUE_BATTLE_PK', { ipositionidx, ipkstar });
    // At 10:00 both camps already stand but the fight has not begun; two hours later it has.
    expect(attack(5, 1).code).not.toBe(0);
    game.wait(2 * HOUR);
    // None of these may cost an attack: the ruins star on an untouched post, a fourth star, and
    // post 6 where the indexes end at 5.
    expect([attack(5, LEAGUE_BATTLE_RUINS_STAR), attack(5, 4), attack(6, 1)].every(({ code }) => code !== 0)).toBe(true);
    const late = attack(5, LEAGUE_BATTLE_RUINS_STAR);
    expect([late.code, late.reply.stpkleaguebattleinfo!.vpositioninfo.length]).toEqual([codeOf('LANTERN_TAKEN'), 6]);
    const before = game.player.count(ITEMID_LEAGUE_SHOP_MONEY);
    const first = attack(5, 1).reply;
    const target = first.stpkleaguebattleinfo!.vpositioninfo[5];
    const mine = first.stleaguebattleinfo!.vpositioninfo.find(({ suin }) => suin === game.player.uin)!;
    // The outcome is left open. A win makes the expected numbers 1, 1, 1 and a loss 0, 0, 1,
    // because the defence is counted either way.
    const won = first.stpkreport!.shpkret === 1;
    expect([target.istarnum, mine.igetstarnum, target.idefenseallnums]).toEqual([Number(won), Number(won), 1]);
    expect(game.player.count(ITEMID_LEAGUE_SHOP_MONEY) > before).toBe(won);
    expect(mine.vattackinfo[0].stpkreport).toEqual(first.stpkreport);
    // Two attacks a night.
    expect(attack(4, 1).code).toBe(0);
    // The limit is checked before the aim, so this third try fails whatever is left at post 4.
    expect(attack(4, 1).code).not.toBe(0);
    const { igetstarnum } = war(game).own.vpositioninfo.find(({ suin }) => suin === game.player.uin)!;
    const rank = game.do('CMD_GET_SCORE_RANK', { istart: 1, istop: 100, itype: SCORE_RANK_LEAGUE_BATTLE_RECORD_INNER });
    expect(rank.vplayers[rank.imyrank - 1]).toMatchObject({ suid: game.player.uin, igradelvl: igetstarnum });
    game.wait(10 * HOUR);
    const after = war(game);
    // By 22:00 both camps have settled: six posts with two attacks make 12, the player's own two
    // among them.
    expect(after.own.vpositioninfo.reduce((sum, { vattackinfo }) => sum + vattackinfo.length, 0)).toBe(12);
    expect(letters(game, warPackets)).toHaveLength(1);
    // Somebody who looks at another war of the night changes nothing in this one.
    const guest = game.another('阿月');
    join(guest, 1);
    expect(war(guest).own.vvictorybox.length).toBeGreaterThan(5);
    expect(letters(game, warPackets)).toHaveLength(1);
    const closed = after.own.vvictorybox.findIndex(({ suin }) => !suin);
    const open = () => game.send('CMD_LEAGUE_BATTLE_VICTORY_BOX', { iboxidx: closed });
    const { vawardlist, stleaguebattleinfo } = open().reply;
    expect(vawardlist).toHaveLength(1);
    expect(stleaguebattleinfo!.vvictorybox[closed]).toMatchObject({ suin: game.player.uin, snick: '阿试' });
    const again = open();
    expect([again.code, again.reply.stleaguebattleinfo!.vvictorybox[closed].snick]).toEqual([codeOf('BOX_OPENED'), '阿试']);
    // The boxes stay until the next opponents are drawn; the war itself begins anew.
    game.wait(8 * HOUR);
    // It is 06:00 of the next day: the posts are gone while the six boxes remain.
    const next = war(game).own;
    expect([next.vvictorybox.length, next.vpositioninfo.length, next.bcancel]).toEqual([6, 0, false]);
    game.wait(8 * HOUR);
    // At 14:00 the old boxes are gone too, and no letter comes since the player has opened one.
    // Reading the war also starts his count for the new one at 0.
    expect([war(game).own.vvictorybox, letters(game, [FORGOTTEN_BOX])]).toEqual([[], []]);
    expect(game.player.profile.stleaguebattleselfdb!.ialreadypktime).toBe(0);
  });

  it('leaves a league out in turn when their number is odd, and gives it boxes all the same', () => {
    const game = play({ level: 60, date: at('10:00') });
    join(game);
    const friend = game.another('阿月');
    join(friend);
    // With somebody of their own everywhere, no league steps back for another.
    for (const { data } of leaguesOf(game.gateway, 1))
      data.vplayers.push(create(TLeaguePlayersDbSchema, { izoneid: 1, suin: String(data.ileagueid), itype: 0 }));
    let days = 0;
    // Days go up only while there is an opponent. Left out after three waits, the loop ends with
    // days at 3; never left out, it ends at 9 and fails the next check.
    while (war(game).own.stpkleaguedata!.ileagueid && days++ < 8) game.wait(DAY);
    expect(days).toBeLessThan(7);
    const { vvictorybox, sserverjoininfo } = war(game).own;
    expect([vvictorybox.length, sserverjoininfo.includes(game.player.key)]).toEqual([6, true]);
    expect(game.do('CMD_LEAGUE_BATTLE_VICTORY_BOX', { iboxidx: 5 }).vawardlist).toHaveLength(1);
    game.wait(DAY);
    war(game);
    // Whoever has left his box closed gets one by letter.
    expect([game, friend].map((client) => letters(client, [FORGOTTEN_BOX]).length)).toEqual([0, 1]);
  });

  it('is there for a chief who comes only in the evening, when he has neighbours in his league', () => {
    const game = play({ level: 60, date: at('08:00'), items: { [ITEMID_SHELL_MONEY]: 10_000 } });
    game.do('CMD_CREATE_LEAGUE', { sleaguename: '慢慢来' });
    const { data } = leaguesOf(game.gateway, 1).find((league) => league.data.sleaguename === '慢慢来')!;
    const [{ uin }] = neighbours(1, 0).slice(-1);
    data.vplayers.push(create(TLeaguePlayersDbSchema, { izoneid: 1, suin: uin, itype: LEAGUE_NORMAL_PLAYER }));
    expect(war(game).own.bcancel).toBe(true);
    // Nobody has signed up by command; at 20:00 the league stands in the war all the same, with
    // its chief among those who joined.
    game.wait(12 * HOUR);
    const { own } = war(game);
    expect([own.bcancel, own.sjoininfo.includes(game.player.key)]).toEqual([false, true]);
  });

  it('lets officers sign a group up, and players of two leagues meet', () => {
    const game = play({ level: 60, date: at('08:00'), items: { [ITEMID_SHELL_MONEY]: 10_000 } });
    const rival = game.another('阿月');
    game.do('CMD_CREATE_LEAGUE', { sleaguename: '慢慢来' });
    join(rival);
    const { data } = leaguesOf(game.gateway, 1).find((league) => league.data.sleaguename === '慢慢来')!;
    expect(war(game).own.bcancel).toBe(true);
    // Those who have no league yet come along.
    const people = neighbours(1, 0).slice(-6);
    for (const { uin } of people) data.vplayers.push(create(TLeaguePlayersDbSchema, { izoneid: 1, suin: uin, itype: 0 }));
    const keys = game.do('CMD_LEAGUE_BATTLE_REGISTER_INFO', {}).stregisterinfo.map(({ izoneid, suin }) => `${izoneid}_${suin}`);
    expect([keys.length, keys[0]]).toEqual([7, game.player.key]);
    const signUp = (client: Client, sjoininfo: string[], igroupnums = 6) =>
      client.send('CMD_LEAGUE_BATTLE_REGISTER', { igroupnums, sjoininfo }).code;
    // Refused in turn: five keys for a group of six, a group size of seven, a stranger among six,
    // and an empty list from the rival.
    expect([
      signUp(game, keys.slice(0, 5)),
      signUp(game, keys, 7),
      signUp(game, [...keys.slice(0, 5), '1_1']),
      signUp(rival, []),
    ]).not.toContain(0);
    // The array is filled from left to right, so the second sign-up has replaced the first by the
    // time the war is read.
    expect([signUp(game, keys.slice(1)), signUp(game, keys.slice(0, 6)), war(game).own.sjoininfo]).toEqual([
      0,
      0,
      keys.slice(0, 6),
    ]);
    game.wait(2 * HOUR);
    expect(signUp(game, keys.slice(1))).not.toBe(0);

    // Leagues meet in turns, so after some days this rival is due.
    const isThere = ({ suin }: { suin: string }) => suin === rival.player.uin;
    // A round waits 22 and 2 hours, a whole day, so the war is looked at around 10:00 every time.
    // A sign-up holds for one night and is repeated at 08:00.
    for (let days = 0; days < 8 && !war(game).foes.vpositioninfo.some(isThere); days++) {
      game.wait(22 * HOUR);
      signUp(game, keys.slice(0, 6));
      game.wait(2 * HOUR);
    }
    game.wait(2 * HOUR);
    lineUp(game);
    const ipositionidx = war(game).foes.vpositioninfo.findIndex(isThere);
    const { stpkreport } = game.do('CMD_LEAGUE_BATTLE_PK', { ipositionidx, ipkstar: 1 });
    // The index found among the foes also fits the rival's own view, since both players look at
    // the same camp.
    expect(war(rival).own.vpositioninfo[ipositionidx]).toMatchObject({
      idefenseallnums: 1,
      stbestattack: { sattacknick: '阿试', stpkreport },
    });
  });
});
