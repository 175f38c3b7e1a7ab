/*
 * Fights through the battlefield as a client would, from signing up to the end of the season. The
 * helpers make a player's generals overwhelming or helpless, so that the outcome of a fight is
 * certain, and start on a Wednesday noon, from which the waits reach evening, weekend and Monday.
 * Opponents come from a fresh offer each time, since only somebody on the latest list may be
 * attacked.
 */
import { describe, expect, it } from 'vitest';
import {
  CAVE_SPRING_ENEMY_RECORD,
  CAVE_SPRING_NO_SKIP_PK,
  CAVE_SPRING_PK_RECORD,
  CAVE_SPRING_REVENGE_PK,
  ITEMID_CAVE_SPRING_PK,
  ITEMID_SCORE_CAVE_SPRING,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  PK_RET_WIN,
  SCORE_RANK_CAVE_SPRING,
  SCORE_RANK_CAVE_SPRING_LEAGUE,
  SCORE_RANK_CAVE_SPRING_LEAGUE_INNER,
  type TCaveSpringMatchInfo,
} from '../../src/proto';
import { codeOf } from '../commands';
import { play } from '../doors/client';
import { lettersOf } from '../player/letters';
import { DAY, HOUR } from '../store/clock';

type Game = ReturnType<typeof play>;
/**
 * Far beyond or below what any opponent brings, so that fights are decided by these numbers and
 * not by chance.
 */
const GIANT = { ihp: 10_000_000, iattack: 1_000_000 };
const WEAK = { ihp: 1, iattack: 1 };

/** Beats everybody, or nobody. */
const strengthen = ({ player }: Game, strength: typeof GIANT) => {
  for (const general of Object.values(player.login.mallgeneral)) Object.assign(general.stpkattr!, strength);
};
function guard(game: Game): void {
  // One general, the first of the roster, is enough to count as a defending team.
  const [iid] = Object.keys(game.player.login.mallgeneral).map(Number);
  game.do('CMD_LINEUP_GENERAL_TEAM', { itype: LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND, mindexidlist: { 1: iid! }, iauraid: 0 });
}
/** Signed up on a Wednesday noon. */
function prowler(settings: Parameters<typeof play>[0] = {}): Game {
  // The settings come last, so a test can override the level, chapter or date.
  const game = play({ level: 40, chapter: 6, date: '2026-03-04T12:00:00+08:00', ...settings });
  strengthen(game, GIANT);
  // Guards must stand before signing up, which is refused while the defending team is empty.
  guard(game);
  game.do('CMD_CAVE_SPRING_SIGN_UP');
  return game;
}
const read = (game: Game, itype = SCORE_RANK_CAVE_SPRING) =>
  game.do('CMD_GET_SCORE_RANK', { iid: 1, istart: 1, istop: 100, itype });
/**
 * Each call draws a new list and replaces the old one, so an opponent has to be taken from the
 * latest call.
 */
const offers = (game: Game) => game.do('CMD_CAVE_SPRING_REFRESH').stcavespringdb!.vplayer;
const against = ({ izoneid, suin }: TCaveSpringMatchInfo, ipktype = CAVE_SPRING_NO_SKIP_PK) => ({
  ...{ ipktype, ipkzoneid: izoneid, spkuin: suin },
});

describe('the dark-night battlefield', () => {
  it('moves points from whoever loses to whoever wins, hides three awards after each fight and gives one of them', () => {
    const game = prowler({ items: { [ITEMID_CAVE_SPRING_PK]: 1 } });
    const before = read(game);
    // He has no points yet, and his present place is also his best so far, so `sval` and `imyrank`
    // agree.
    expect([before.vplayers.length, before.imyscore, Number(before.sval)]).toEqual([100, 0, before.imyrank]);
    const [foe] = offers(game);
    const { stpkinfo, stcavespringdb } = game.do('CMD_CAVE_SPRING_PK', against(foe!));
    // He began with 0 points, so his new score equals what this fight brought.
    expect(stpkinfo).toMatchObject({ shpkret: PK_RET_WIN, iinicurscore: stpkinfo!.iiniscore });
    // `ipasscore` is the change in the opponent's points, so adding it to the offered score gives
    // the new one.
    expect(stpkinfo!.ipascurscore).toBe(foe!.iscore + stpkinfo!.ipasscore);
    // One of five free fights is used up, and three cards lie ready.
    expect([stcavespringdb!.ifreepknums, stcavespringdb!.vrandawardlist.length]).toEqual([4, 3]);
    // The tallies are the first of the listed spoils.
    expect(game.player.count(ITEMID_SCORE_CAVE_SPRING)).toBe(stpkinfo!.vawardlist[0].iawardnums);
    expect(read(game).imyrank).toBeLessThan(before.imyrank);

    const { vawardlist } = game.do('CMD_CAVE_SPRING_PK_RAND_AWARD_SELECT', { iidx: 2 });
    // Cards are counted from 0 here: `iidx` 2 is the third one.
    expect(vawardlist).toEqual([expect.objectContaining({ iawardid: stcavespringdb!.vrandawardlist[2].iawardid })]);
    // The first choice clears all three cards, so another index is refused as well.
    expect(game.send('CMD_CAVE_SPRING_PK_RAND_AWARD_SELECT', { iidx: 1 }).code).toBe(codeOf('ALREADY_TAKEN'));

    // After the free fights each one costs a ticket.
    for (let i = 0; i < 5; i++) game.do('CMD_CAVE_SPRING_PK', against(offers(game)[0]));
    // Four free fights were left, and the fifth took the only ticket.
    expect(game.player.count(ITEMID_CAVE_SPRING_PK)).toBe(0);
    expect(game.send('CMD_CAVE_SPRING_PK', against(offers(game)[0])).code).toBe(codeOf('RET_NOTENOUGHITEM'));
  });

  it('refuses whoever is too young, has no guards, was not offered, or comes while there is light', () => {
    const young = play({ level: 19, date: '2026-03-04T12:00:00+08:00' });
    expect(young.send('CMD_CAVE_SPRING_REFRESH', {}).code).toBe(codeOf('RET_CAVE_SPRING_NO_LV_OPEN'));
    const unarmed = play({ level: 40, date: '2026-03-04T12:00:00+08:00' });
    expect(unarmed.send('CMD_CAVE_SPRING_SIGN_UP', {}).code).toBe(codeOf('RET_INIPKTEAMEMPTY'));
    const game = prowler();
    // Revenge needs an entry among the recorded enemies, and this one has never attacked the
    // player.
    const stranger = { ipktype: CAVE_SPRING_REVENGE_PK, ipkzoneid: 1, spkuin: '900001' };
    expect(game.send('CMD_CAVE_SPRING_PK', stranger).code).toBe(codeOf('RET_INVALIDPARAM'));
    // From Wednesday noon this leads to Monday at 03:00. The opponent is freshly offered, so only
    // the hour can be the reason for refusing.
    game.wait(4 * DAY + 15 * HOUR);
    expect(game.send('CMD_CAVE_SPRING_PK', against(offers(game)[0])).code).toBe(codeOf('NOT_NOW'));
  });

  it('goes on while nobody looks: neighbours pass each other and attack players, who pay them back', () => {
    const game = prowler();
    const names = (rows: { snick: string }[]) => rows.map(({ snick }) => snick);
    const before = names(read(game).vplayers);
    // A win gives him points that others can take from him while he is weak.
    game.do('CMD_CAVE_SPRING_PK', against(offers(game)[0]));
    strengthen(game, WEAK);
    game.wait(3 * DAY);
    expect(names(read(game).vplayers)).not.toEqual(before);
    const foes = game.do('CMD_CAVE_SPRING_INFO', { igettype: CAVE_SPRING_ENEMY_RECORD }).vinfolist;
    expect(foes.length).toBeGreaterThan(0);
    // The report is told from the attacker's side: a win here is the player's defeat.
    expect(foes[0]).toMatchObject({ itype: CAVE_SPRING_ENEMY_RECORD, stpkreport: { shpkret: PK_RET_WIN } });
    expect(foes[0].itime).toBeLessThanOrEqual(game.player.now);

    // An enemy is struck off only after a successful revenge, so the player has to be strong
    // again.
    strengthen(game, GIANT);
    const { izoneid, suin } = foes[0];
    game.do('CMD_CAVE_SPRING_PK', { ipktype: CAVE_SPRING_REVENGE_PK, ipkzoneid: izoneid, spkuin: suin });
    const left = game.do('CMD_CAVE_SPRING_INFO', { igettype: CAVE_SPRING_ENEMY_RECORD }).vinfolist;
    expect(left.some((foe) => foe.suin === suin && foe.izoneid === izoneid)).toBe(false);
    // The newest fight comes first, ahead of the one he won at the beginning.
    const [paid] = game.do('CMD_CAVE_SPRING_INFO', { igettype: CAVE_SPRING_PK_RECORD }).vinfolist;
    expect(paid).toMatchObject({ suin, itype: CAVE_SPRING_PK_RECORD });
  });

  it('lets players meet each other: who was beaten reads of it and has fewer points', () => {
    const game = prowler();
    game.do('CMD_CAVE_SPRING_PK', against(offers(game)[0]));
    const friend = game.another('阿月');
    // Set directly, to pass the level check without having to play up to it.
    friend.player.profile.shlvl = 40;
    strengthen(friend, GIANT);
    strengthen(game, WEAK);
    // Taken before the friend attacks, as the loss is measured against it.
    const { imyscore } = read(game);
    // With the same score, the friend finds the player among his opponents.
    friend.player.profile.stcavespringdb!.imyscore = imyscore;
    const offer = offers(friend).find(({ suin }) => suin === game.uin);
    friend.do('CMD_CAVE_SPRING_PK', against(offer!));
    const [foe] = game.do('CMD_CAVE_SPRING_INFO', { igettype: CAVE_SPRING_ENEMY_RECORD }).vinfolist;
    // An enemy record carries the signed change of the player's own points, so new score minus old
    // must give the same negative number.
    expect(foe).toMatchObject({ snick: '阿月', iscore: read(game).imyscore - imyscore });
    expect(foe!.iscore).toBeLessThan(0);
  });

  it('pays each evening and at the end of the season, also who is away, and members of a league that did well', () => {
    const game = prowler({ league: '慢慢来' });
    for (let i = 0; i < 5; i++) game.do('CMD_CAVE_SPRING_PK', against(offers(game)[0]));
    const league = read(game, SCORE_RANK_CAVE_SPRING_LEAGUE);
    // He is the only member who fights, so the league's points are exactly his.
    expect(league).toMatchObject({ sval: '慢慢来', imyscore: read(game).imyscore });
    expect(league.vplayers[league.imyrank - 1]).toMatchObject({ sleaguename: '慢慢来', iscore: league.imyscore });
    expect(read(game, SCORE_RANK_CAVE_SPRING_LEAGUE_INNER).vplayers.map(({ suid }) => suid)).toEqual([game.uin]);

    const letters = (template: number) =>
      lettersOf(game.player).filter(({ stmsgtitle }) => stmsgtitle?.ntemplateid === template).length;
    // It is now 22:00 on Wednesday: the evening's letter has come, the season's has not.
    game.wait(10 * HOUR);
    expect([letters(3), letters(4)]).toEqual([1, 0]);
    // While the points are counted nobody fights, and then everybody keeps a quarter.
    game.wait(4 * DAY + 5 * HOUR);
    const { imyscore } = read(game);
    // Letter 22 is due only to leagues among the first ten; the comparison becomes 1 or 0 to match
    // the number of letters.
    expect([letters(4), letters(22)]).toEqual([1, Number(read(game, SCORE_RANK_CAVE_SPRING_LEAGUE).imyrank <= 10)]);
    game.wait(2 * HOUR);
    // Rounded down: 103 points would leave 25.
    expect(read(game).imyscore).toBe(Math.floor(imyscore / 4));
  });
});
