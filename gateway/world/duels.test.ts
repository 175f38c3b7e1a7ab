/*
 * Checks whom the game offers a player as opponents: somebody slightly weaker at several
 * strengths, and new faces when he looks again. Both tests are tables of client commands, each
 * reduced to the strengths or the keys of those offered.
 */
import { expect, it } from 'vitest';
import { HOT_DATA_FIGHT_SCORE, LINEUP_GENERAL_TEAM_PVE } from '../../src/proto';
import { type Client, play } from '../doors/client';
import { powerOf } from '../player/roster';
import { HOUR } from '../store/clock';
import { keyOf } from './people';

type Card = { readonly mhotdata: Readonly<Record<number, string>> } | undefined;
/**
 * Hot data are texts. A missing card gives NaN, which fails both comparisons below and so never
 * counts as a match.
 */
const told = (card: Card): number => Number(card?.mhotdata[HOT_DATA_FIGHT_SCORE]);

/** What the game says of the strength of those whom somebody may challenge. */
const contests: Readonly<Record<string, (game: Client) => number[]>> = {
  'on the road': (game) =>
    Object.values(game.do('CMD_PVE_RAND_PLAYER').stpveranddb!.mpverandplayer).map((rival) => told(rival.sthotdatainfo)),
  'at the championships': (game) => game.do('CMD_CHAMPIONSHIPS_REFRESH').vstmatchinfo.map((one) => told(one.stpashotdatainfo)),
  'on the ladder': (game) => game.do('CMD_CROSS_LADDER_INFO').vstmatchinfo.map(told),
};

it.each(Object.entries(contests))('whoever looks for a match %s finds somebody a little weaker', (_, offers) => {
  const game = play({ level: 45, chapter: 8, stage: 5, date: '2026-03-04T12:00:00+08:00' });
  // The first command of a day reckons everybody's strength anew.
  game.do('CMD_CAVE_SPRING_REFRESH');
  const { mallgeneral, mtypegeneralteam } = game.player.login;
  const team = Object.values(mtypegeneralteam[LINEUP_GENERAL_TEAM_PVE].mgeneralteam);
  for (const power of [180_000, 220_000, 270_000]) {
    // The power is spread over a team of five: 180,000 makes 36,000 each, and powerOf has to add
    // up to the same sum.
    for (const { iid } of team) mallgeneral[iid].iscore = power / 5;
    expect(powerOf(game.player)).toBe(power);
    const parts = offers(game).map((strength) => strength / power);
    // One suitable rival is enough. At 180,000 he must lie between 126,000 and 174,600.
    expect(
      parts.filter((part) => 0.7 < part && part < 0.97),
      `of ${power}: ${parts}`,
    ).not.toEqual([]);
    // The rounds fall at 12:00, 17:00 and 22:00 of one day, so no new reckoning replaces the
    // scores set above.
    game.wait(5 * HOUR);
  }
});

it.each<[string, (game: Client) => string[]]>([
  [
    'at the championships',
    (game) => game.do('CMD_CHAMPIONSHIPS_REFRESH').vstmatchinfo.map((one) => keyOf(one.stpashotdatainfo!)),
  ],
  ['in the dark', (game) => game.do('CMD_CAVE_SPRING_REFRESH').stcavespringdb!.vplayer.map(keyOf)],
])('whoever looks again %s meets others, on his first day, too', (_, offers) => {
  const game = play({ level: 38, chapter: 6, date: '2026-03-04T12:00:00+08:00' });
  const seen = [offers(game), offers(game)];
  // Anybody who appears twice, within one look or across both, makes the set smaller than two full
  // offers.
  expect(new Set(seen.flat()).size).toBe(2 * seen[0]!.length);
});
