import {
  COMMCONF_PK_TOURNAMENT_STAKE_USE_ITEM,
  create,
  type MessageInitShape,
  PK_RET_FAIL,
  PK_RET_WIN,
  SCORE_RANK_PK_RANK_PRICE,
  type TAllPkTournamentWinnerDbSchema,
  type TPKReport,
  TPKReportSchema,
  type TPkTournamentDb,
  type TPkTournamentPlayerDbSchema,
  TStakeRecordInfoSchema,
} from '../../src/proto';
import { battle } from '../battle/battle';
import type { Team } from '../battle/fighter';
import { commands, fail } from '../commands';
import { commonText } from '../conf/common';
import { knockoutLetter, knockoutPace, OTHER_LETTERS, type Timetable, tournament } from '../conf/tournament';
import {
  bestOfGroup,
  joinedTournament,
  LANTERNS,
  ownTournament,
  portraitOf,
  suitorsOf,
  TEAMS,
  teamOfSuitor,
} from '../contests/suitors';
import { atMoment, type Match, type Tournament, tournamentOf } from '../contests/tournament';
import type { Gateway } from '../gateway';
import { send } from '../player/letters';
import { randomFrom, seedOf } from '../store/random';
import { records } from '../store/records';
import { pairs } from '../store/tables';
import { tellZone } from '../world/news';
import { cardByKey } from '../world/people';
import { ordered } from '../world/standings';

/** The knockout: thirty-two in five rounds, each match in five turns, and everybody else may guess who wins. */

const ROUNDS = 5;
const TURNS = 5;
/** The best of each lantern who go on. */
const BEST = 8;
/** So that the strongest meet late: places of one lantern in the order of the bracket, against the mirrored ones of another. */
const BRACKET = [1, 8, 4, 5, 2, 7, 3, 6];
/** Guesses in each round. */
const GUESSES = [5, 4, 3, 2, 1];
const LOSERS = ['三十二强', '十六强', '八强', '四强', '亚军'];
const ROUND_NAMES = ['32进16', '16进8', '8进4', '半决赛', '决赛'];

// When

const turnAt = ({ ibegin32time }: Timetable, round: number, turn: number): number => {
  const [ofRounds, ofTurns] = knockoutPace();
  return ibegin32time + (round - 1) * ofRounds + (turn - 1) * ofTurns;
};
/** Guessing on a round begins when the one before it is over, and ends with its first turn. */
const opensAt = (times: Timetable, round: number): number =>
  round === 1 ? times.istakebegintime : turnAt(times, round - 1, TURNS + 1);
const openRound = (times: Timetable, now: number): number | undefined =>
  Array.from({ length: ROUNDS }, (_, i) => i + 1).find((round) => opensAt(times, round) <= now && now < turnAt(times, round, 1));

/**
 * The whole week went by while the server was off, and is being made up for. Nobody guesses or watches any more: odds and
 * reports take longer than the fights.
 */
const isMissed = (gateway: Gateway): boolean => tournament(gateway.now()).iendtime < gateway.schedule.present;

// Who against whom

/** The town keeps a little of what is staked. */
const SHARE = 0.92;
/** Whoever is right has his stake back, but wins nothing where nobody could be wrong. */
const [LEAST, MOST] = [1, 6];
/** How often the town plays through each turn in its mind before it names the odds. */
const REHEARSALS = 10;

/** How likely the first of two teams wins most of the turns. */
function chanceOf(ours: Team | undefined, theirs: Team | undefined, seed: number): number {
  const random = randomFrom(seed);
  // `chances[n]`: how likely the first team has won n turns so far.
  let chances = [1];
  for (let turn = 1; turn <= TURNS; turn++) {
    const sides = [champion(ours, turn), champion(theirs, turn)] as const;
    const won = Array.from({ length: REHEARSALS }, () => battle(...sides, random)).filter(
      ({ shpkret }) => shpkret === PK_RET_WIN,
    );
    // Half a win more, so that no chance is exactly 0 or 1.
    const chance = (won.length + 0.5) / (REHEARSALS + 1);
    chances = [...chances, 0].map((same, wins) => same * (1 - chance) + (chances[wins - 1] ?? 0) * chance);
  }
  return chances.filter((_, wins) => 2 * wins > TURNS).reduce((sum, chance) => sum + chance);
}

const winnerOf = ({ sides, turns }: Match): number | undefined =>
  turns.length < TURNS ? undefined : sides[2 * turns.filter((side) => side === 1).length > TURNS ? 1 : 0];

atMoment(
  ({ ipublishtime }) => ipublishtime,
  (gateway, contest) => {
    const groups = LANTERNS.map((_, i) => bestOfGroup(gateway, i + 1).slice(0, BEST));
    const inPairs = [groups.slice(0, 2), groups.slice(2)].flatMap(([ours = [], theirs = []]) =>
      BRACKET.flatMap((place) => [ours[place - 1], theirs[BEST - place]]),
    );
    contest.shortlist = inPairs.flatMap((suitor) => (suitor ? { key: suitor.key, portrait: portraitOf(gateway, suitor) } : []));
    contest.rounds = [drawn(gateway, contest, [...contest.shortlist.keys()])];
  },
);

/** The next round: neighbours in the bracket meet. */
function drawn(gateway: Gateway, contest: Tournament, places: readonly number[]): Match[] {
  contest.teams = {};
  const teams = teamsOf(gateway, contest);
  for (const place of places) {
    const team = gateway.playerByKey(contest.shortlist[place].key) && teams(place);
    if (team) contest.teams[place] = team;
  }
  const oddsOf = (chance: number) => Math.round(10_000 * Math.min(MOST, Math.max(LEAST, SHARE / chance)));
  return Array.from({ length: Math.floor(places.length / 2) }, (_, i) => {
    const sides = [places[2 * i], places[2 * i + 1]] as const;
    const [ours, theirs] = sides.map(teams);
    const chance = isMissed(gateway) ? 0.5 : chanceOf(ours, theirs, seedOf('odds', gateway.now(), ...sides));
    return { sides, odds: [oddsOf(chance), oddsOf(1 - chance)], stakes: [0, 0], turns: [] };
  });
}

// Fights

const reports = records<{ reports: TPKReport[] }>('tournament/reports');
/** What has been read once is kept; a report doesn't change. */
const read = new WeakMap<Gateway, Map<string, readonly TPKReport[]>>();

function reportsOf(gateway: Gateway, id: string, turns: number): readonly TPKReport[] {
  const known = read.get(gateway) ?? new Map<string, readonly TPKReport[]>();
  read.set(gateway, known);
  if (known.get(id)?.length !== turns) known.set(id, [...(reports.get(gateway, id)?.reports ?? [])]);
  return known.get(id)!;
}

/** With whom everybody on the shortlist comes, by his place. */
function teamsOf(gateway: Gateway, { shortlist, teams = {} }: Tournament): (place: number) => Team | undefined {
  const suitors = new Map(suitorsOf(gateway).map((suitor) => [suitor.key, suitor]));
  return (place) => {
    if (teams[place]) return teams[place];
    const suitor = suitors.get(shortlist[place].key);
    return suitor && teamOfSuitor(gateway, suitor, TEAMS.knockout);
  };
}

/** In each turn one general of either side steps forward; who has fewer sends them again. */
const champion = (team: Team | undefined, turn: number): Team => ({
  ...team,
  fighters: team?.fighters.length ? [team.fighters[(turn - 1) % team.fighters.length]] : [],
});

function fight(gateway: Gateway, contest: Tournament, { iid }: Timetable, round: number, turn: number): void {
  const teams = teamsOf(gateway, contest);
  for (const [i, { sides, turns }] of (contest.rounds[round - 1] ?? []).entries()) {
    const [ours, theirs] = sides.map((place) => champion(teams(place), turn));
    const report = battle(ours, theirs, seedOf('knockout', iid, round, i, turn));
    turns.push(report.shpkret === PK_RET_WIN ? 0 : 1);
    if (isMissed(gateway)) continue;
    const id = `${iid}/${round}/${i}`;
    (reports.get(gateway, id) ?? reports.put(gateway, id, { reports: [] })).reports.push(report);
  }
}

function decide(gateway: Gateway, contest: Tournament, times: Timetable, round: number): void {
  const matches = contest.rounds[round - 1] ?? [];
  const winners = matches.map((match) => winnerOf(match)!);
  for (const [i, { sides }] of matches.entries()) reward(gateway, contest, sides.find((place) => place !== winners[i])!, round);
  payGuesses(gateway, contest, times, round);
  if (round < ROUNDS) {
    contest.rounds.push(drawn(gateway, contest, winners));
    return;
  }
  const [champion] = winners;
  if (champion === undefined) return;
  contest.final = { champion, second: matches[0].sides.find((place) => place !== champion)! };
  reward(gateway, contest, champion, ROUNDS + 1);
  const player = gateway.playerByKey(contest.shortlist[champion].key);
  if (player) tellZone(player, 112, {});
}

/** What somebody gets who has come as far as a round. */
function reward(gateway: Gateway, { shortlist }: Tournament, place: number, round: number): void {
  const player = gateway.playerByKey(shortlist[place].key);
  const letter = knockoutLetter(2 ** (ROUNDS + 1 - round));
  if (player && letter) send(player, letter, { place: LOSERS[round - 1] ?? '魁首' });
}

for (let round = 1; round <= ROUNDS; round++) {
  for (let turn = 1; turn <= TURNS; turn++) {
    atMoment(
      (times) => turnAt(times, round, turn),
      (gateway, contest, times) => fight(gateway, contest, times, round, turn),
    );
  }
  atMoment(
    (times) => turnAt(times, round, TURNS + 1),
    (gateway, contest, times) => decide(gateway, contest, times, round),
  );
}

/** Nobody looks at the fights any more once the wedding begins. */
atMoment(
  ({ iweddingbegintime }) => iweddingbegintime,
  (gateway) => {
    for (const [id] of reports.all(gateway)) reports.remove(gateway, id);
    read.delete(gateway);
  },
);

// Guesses

/** By round, match and player. */
const guesses = records<{ side: number; option: number }>('tournament/guesses');
const options = () => pairs(commonText(COMMCONF_PK_TOURNAMENT_STAKE_USE_ITEM));

/** How many guesses the player has left in the round that is open. */
function renewGuesses(mine: TPkTournamentDb, times: Timetable, now: number): void {
  const round = openRound(times, now);
  if (!round || mine.istakerefreshtime === opensAt(times, round)) return;
  mine.istakerefreshtime = opensAt(times, round);
  mine.istakenums = GUESSES[round - 1];
}

function payGuesses(gateway: Gateway, { shortlist, rounds }: Tournament, { iid }: Timetable, round: number): void {
  for (const [i, match] of rounds[round - 1].entries()) {
    const winner = match.sides.indexOf(winnerOf(match)!);
    const { snick } = shortlist[match.sides[winner]].portrait;
    const prefix = `${iid}/${round}/${i}/`;
    for (const [id, { side, option }] of guesses.all(gateway, prefix)) {
      guesses.remove(gateway, id);
      const player = gateway.playerByKey(id.slice(prefix.length));
      if (!player) continue;
      const staked = shortlist[match.sides[side]].portrait;
      const note = ownTournament(player).vstake.find(
        ({ intop, izoneid, suin }) => intop === round && izoneid === staked.izoneid && suin === staked.suid,
      );
      const [item, count] = options()[option - 1];
      const won = side === winner ? Math.ceil((count * match.odds[side]) / 10_000) : 0;
      if (note) Object.assign(note, { istakeret: won ? 1 : 2, iwinnums: won });
      if (won) send(player, OTHER_LETTERS.guess, { round: ROUND_NAMES[round - 1], name: snick }, [[item, won]]);
    }
  }
}

// What everybody sees

/** Neighbours guess, too: a side is the more popular the stronger it is, and the crowd grows until the first turn. */
function supportOf(times: Timetable, round: number, match: Match, i: number, side: number, now: number): number {
  const [from, to] = [opensAt(times, round), turnAt(times, round, 1)];
  const passed = Math.min(1, Math.max(0, (now - from) / (to - from)));
  const crowd = (3000 + 9000 * randomFrom(seedOf('crowd', times.iid, round, i))()) * round;
  const share = match.odds[1 - side] / (match.odds[0] + match.odds[1]);
  return Math.round(crowd * share * passed ** 0.7) + match.stakes[side];
}

type Side = MessageInitShape<typeof TPkTournamentPlayerDbSchema>;

/** The fights themselves are told as long as they can be watched; afterwards, who won them. */
function tell(gateway: Gateway, { shortlist, rounds }: Tournament, times: Timetable, round: number) {
  const now = gateway.now();
  const isOver = now >= turnAt(times, ROUNDS + 1, 1);
  const vntopmatchplayer = rounds[round - 1].map((match, i) => {
    const sides = match.sides.map((place, side): Side => {
      const isupportyb = supportOf(times, round, match, i, side, now);
      return { stplayer: shortlist[place].portrait, isupportyb, ioverride: match.odds[side] };
    });
    const vstpkinfo = isOver
      ? match.turns.map((side) => create(TPKReportSchema, { shpkret: side ? PK_RET_FAIL : PK_RET_WIN }))
      : [...reportsOf(gateway, `${times.iid}/${round}/${i}`, match.turns.length)];
    const stfinalwiner = sides[match.sides.indexOf(winnerOf(match) ?? -1)] ?? { stplayer: {} };
    return { stiniplayer: sides[0], stpasplayer: sides[1], stfinalwiner, vstpkinfo };
  });
  return { vntopmatchplayer };
}

function results(gateway: Gateway): MessageInitShape<typeof TAllPkTournamentWinnerDbSchema> {
  const contest = tournamentOf(gateway);
  const times = tournament(gateway.now());
  const { shortlist, rounds, final, wedding, declaration } = contest;
  return {
    iid: times.iid,
    vplayershortlist: shortlist.flatMap(({ key }) => cardByKey(gateway, key) ?? []),
    mmatchplayer: Object.fromEntries(rounds.map((_, i) => [i + 1, tell(gateway, contest, times, i + 1)])),
    stlastwinner: final && shortlist[final.champion].portrait,
    stsecondwinner: final && shortlist[final.second].portrait,
    iweddinglevel: wedding,
    sdeclaration: declaration,
  };
}

/** What the town thinks of the thirty-two: all that has been staked on them. */
ordered(SCORE_RANK_PK_RANK_PRICE, (gateway) => {
  const { shortlist, rounds } = tournamentOf(gateway);
  const [now, times] = [gateway.now(), tournament(gateway.now())];
  const sums = shortlist.map(() => 0);
  for (const [r, matches] of rounds.entries()) {
    for (const [i, match] of matches.entries())
      for (const [side, place] of match.sides.entries()) sums[place] += supportOf(times, r + 1, match, i, side, now);
  }
  return shortlist
    .map(({ key, portrait }, place) => ({ who: key, score: sums[place], vattr: portrait.vattr }))
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score);
});

commands({
  CMD_PK_TOURNAMENT_STAKE_INFO(player) {
    renewGuesses(ownTournament(player), tournament(player.now), player.now);
    return { stwinnerdb: results(player.gateway) };
  },

  CMD_PK_TOURNAMENT_STAKE(player, { sstakerealuin, istakenums: option }) {
    const mine = joinedTournament(player);
    const { gateway, key, now } = player;
    const times = tournament(now);
    const { shortlist, rounds } = tournamentOf(gateway);
    const round = openRound(times, now) ?? fail('NOT_NOW');
    const matches = rounds[round - 1] ?? fail('NOT_NOW');
    const place = shortlist.findIndex((suitor) => suitor.key === sstakerealuin);
    const i = matches.findIndex(({ sides }) => sides.includes(place));
    const match = matches[i] ?? fail('RET_INVALIDPARAM');
    // Who fights himself could lose on purpose.
    if (match.sides.some((side) => shortlist[side].key === key)) fail('OWN_MATCH');
    const [item, count] = options()[option - 1] ?? fail('RET_INVALIDPARAM');
    const id = `${times.iid}/${round}/${i}/${key}`;
    if (guesses.get(gateway, id)) fail('ALREADY_TAKEN');
    renewGuesses(mine, times, now);
    if (mine.istakenums < 1) fail('LIMIT_REACHED');

    player.charge(item, count);
    mine.istakenums--;
    const side = match.sides.indexOf(place);
    match.stakes[side] += count;
    guesses.put(gateway, id, { side, option });
    const { izoneid, suid, snick } = shortlist[place].portrait;
    const guess = { izoneid, suin: suid, snick, istakenums: option, intop: round, istakeret: 0, iwinnums: 0 };
    mine.vstake.push(create(TStakeRecordInfoSchema, guess));
    return {};
  },

  CMD_PK_TOURNAMENT_MY_STAKE(player) {
    tournamentOf(player.gateway);
    return { vstake: ownTournament(player).vstake };
  },
});
