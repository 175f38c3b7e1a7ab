import {
  COMMCONF_TEMPLE_OPEN_LVL,
  COMMCONF_TEMPLE_PK_CD_TIME,
  COMMCONF_TEMPLE_PK_EVO_OPTION,
  copy,
  create,
  HOT_DATA_DESIGNATION,
  ITEMID_GENERAL_EXP_STUFF,
  ITEMID_MONEY,
  LINEUP_GENERAL_TEAM_PVE,
  LINEUP_GENERAL_TEAM_TEMPLE,
  type MessageInitShape,
  PK_RET_WIN,
  SCORE_RANK_CAVE_SPRING,
  type THotDataInfo,
  type TPKProfileWrapperSchema,
  type TPKReport,
  type TTempleCF,
  type TTemplePkReportInfo,
  TTemplePkReportInfoSchema,
} from '../../src/proto';
import { battle } from '../battle/battle';
import { type Team, teamOfNeighbour } from '../battle/fighter';
import { commands, fail } from '../commands';
import { commonNumber, commonText } from '../conf/common';
import type { Gateway } from '../gateway';
import { Deed, did, hasWon } from '../player/deeds';
import type { Player } from '../player/player';
import { HOUR } from '../store/clock';
import { randomFrom, seedOf } from '../store/random';
import { records } from '../store/records';
import { alarm } from '../store/schedule';
import { list } from '../store/tables';
import { firstTeam, seedFor, teamOfAnybody } from '../world/duels';
import { tellZone } from '../world/news';
import { cardByKey, findNeighbour } from '../world/people';
import { placeIn, standingsIn } from '../world/standings';

/**
 * Six candles with a keeper each, whom everybody with a name in the dark may challenge. Whoever wins keeps the candle and
 * its title; if he had one before, the beaten keeper goes there. Neighbours come and challenge, too.
 */
interface Temple {
  /** The keeper's key. */
  keeper: string;
  /** How often he has awoken: the candle lends him that much more strength. */
  awake: number;
  /** When the keeper was challenged last. */
  fought: number;
}
const temples = records<Temple>('temples');

const TEAMS = [LINEUP_GENERAL_TEAM_TEMPLE, LINEUP_GENERAL_TEAM_PVE];
/** What each awakening adds to a keeper's strength. */
const AWAKENING = 0.06;
/** A victory pays once for each awakening that the challenger has asked for. */
const PRIZE = [
  [ITEMID_MONEY, 4000],
  [ITEMID_GENERAL_EXP_STUFF, 300],
] as const;
/** Somewhere a neighbour knocks every so often. */
const KNOCK = 4 * HOUR;
const HELD_A_CANDLE = 109;

/** The temples of the battlefield to which the zone belongs. */
function settings(gateway: Gateway, zone: number): readonly TTempleCF[] {
  const groups = Object.values(gateway.conf.mcavespringservercf);
  return groups.find(({ vservers }) => vservers.includes(zone))?.vtemplecf ?? [];
}

/** Before the first player came, the neighbours had shared the candles out by their names in the dark. */
function light(gateway: Gateway, zone: number): void {
  const known = standingsIn(gateway, zone, SCORE_RANK_CAVE_SPRING).filter((who) => findNeighbour(gateway, who.zone, who.uin));
  let next = 0;
  for (const [i, { iminrankidx }] of settings(gateway, zone).entries()) {
    const keeper = known[Math.min(next, known.length - 6 + i)];
    temples.put(gateway, i + 1, { keeper: `${keeper.zone}_${keeper.uin}`, awake: 0, fought: gateway.now() });
    next = iminrankidx;
  }
  knock.set(gateway, gateway.now() + KNOCK, zone);
}

function templesOf({ gateway, zone, level }: Player): Temple[] {
  if (level < commonNumber(COMMCONF_TEMPLE_OPEN_LVL)) fail('LEVEL_TOO_LOW');
  if (!temples.get(gateway, 1)) light(gateway, zone);
  return settings(gateway, zone).map((_, i) => temples.get(gateway, i + 1)!);
}

/** A keeper's card shows the title of his candle, whatever else he wears. */
function cardOfKeeper(gateway: Gateway, { keeper }: Temple, { iawardid }: TTempleCF): THotDataInfo | undefined {
  const card = cardByKey(gateway, keeper);
  if (card) card.mhotdata[HOT_DATA_DESIGNATION] = String(iawardid);
  return card;
}

// Fighting

function awoken(team: Team, times: number): Team {
  const more = 1 + AWAKENING * times;
  const fighters = team.fighters.map((fighter) => {
    const { ihp, iattack, idefence, imdefence } = fighter.attributes;
    const [hp, attack, defence, mdefence] = [ihp, iattack, idefence, imdefence].map((value) => Math.round(value * more));
    const attributes = copy(fighter.attributes, { ihp: hp, iattack: attack, idefence: defence, imdefence: mdefence });
    return { ...fighter, attributes };
  });
  return { ...team, fighters };
}

const shown = ({ fighters }: Team): MessageInitShape<typeof TPKProfileWrapperSchema>[] =>
  fighters.map(({ general, level, quality, score }) => ({
    stgeneraldb: { iid: general, shlvl: level, shqualitylvl: quality, iscore: score },
  }));

/** Fights that are remembered, each with its report: by temple and number. */
const fights = records<TTemplePkReportInfo>('temple-fights');
const REMEMBERED = 8;

function remember(gateway: Gateway, temple: number, who: string, team: Team, ieovnums: number, stpkreport: TPKReport): void {
  const id = String(gateway.nextNumber('temple-fight')).padStart(9, '0');
  const sthotdata = cardByKey(gateway, who);
  const fight = { ipktime: gateway.now(), ieovnums, sthotdata, stpkreport, vpkprofilewrapper: shown(team) };
  fights.put(gateway, `${temple}/${id}`, create(TTemplePkReportInfoSchema, fight));
  const known = fights.all(gateway, `${temple}/`);
  for (const [old] of known.slice(0, Math.max(0, known.length - REMEMBERED))) fights.remove(gateway, old);
}

/** Somebody challenges a keeper who awakes so many times more for it; whoever wins goes on with the candle. */
function challenge(gateway: Gateway, at: number, zone: number, who: string, team: Team, more: number, seed: number): TPKReport {
  const confs = settings(gateway, zone);
  const temple = temples.get(gateway, at)!;
  const { keeper } = temple;
  const [home, uin = ''] = keeper.split('_');
  const times = temple.awake + more;
  const guards = teamOfAnybody(gateway, Number(home), uin, TEAMS);
  const report = battle(team, awoken(guards ?? { fighters: [] }, times), seed);
  remember(gateway, at, who, team, times, report);
  temple.fought = gateway.now();
  if (report.shpkret !== PK_RET_WIN) {
    const player = gateway.playerByKey(keeper);
    if (player) tellZone(player, HELD_A_CANDLE, {});
    return report;
  }
  const before = confs.findIndex((_, i) => temples.get(gateway, i + 1)!.keeper === who);
  if (before >= 0) Object.assign(temples.get(gateway, before + 1)!, { keeper, awake: 0 });
  Object.assign(temple, { keeper: who, awake: more });
  const [old, title] = [confs[before]?.iawardid ?? 0, confs[at - 1].iawardid];
  // Some candles share a title: whoever moves between them goes on wearing it.
  if (old === title) return report;
  const [winner, loser] = [who, keeper].map((key) => gateway.playerByKey(key));
  winner?.loseTitle(old);
  loser?.loseTitle(title);
  winner?.award(title);
  if (old) loser?.award(old);
  return report;
}

const knock = alarm('temples/knock', (gateway, zone: number) => {
  const now = gateway.now();
  const random = randomFrom(seedOf('temples', now));
  const confs = settings(gateway, zone);
  const at = 1 + Math.floor(random() * confs.length);
  const keepers = confs.map((_, i) => temples.get(gateway, i + 1)!.keeper);
  const able = standingsIn(gateway, zone, SCORE_RANK_CAVE_SPRING)
    .slice(0, confs[at - 1].iminrankidx)
    .flatMap((entry) => findNeighbour(gateway, entry.zone, entry.uin) ?? [])
    .filter((person) => !keepers.includes(`${person.zone}_${person.uin}`));
  const person = able[Math.floor(random() * able.length)];
  const key = person && `${person.zone}_${person.uin}`;
  if (key) challenge(gateway, at, zone, key, teamOfNeighbour(person), 1 + Math.floor(2 * random()), seedOf('candle', now));
  knock.set(gateway, now + KNOCK, zone);
});

const myPlace = ({ gateway, zone, uin }: Player): number => placeIn(gateway, zone, SCORE_RANK_CAVE_SPRING, uin);

function stateOf(player: Player, at: number) {
  const { gateway, zone } = player;
  const temple = templesOf(player)[at - 1] ?? fail('RET_INVALIDPARAM');
  const { awake, fought } = temple;
  const sthotdata = cardOfKeeper(gateway, temple, settings(gateway, zone)[at - 1]);
  return { imyrankidx: myPlace(player), sttempledb: { ialreadyeovnum: awake, ilastpktime: fought, sthotdata } };
}

commands({
  CMD_GET_TEMPLE_LIST(player) {
    const confs = settings(player.gateway, player.zone);
    return { vhotdata: templesOf(player).flatMap((temple, i) => cardOfKeeper(player.gateway, temple, confs[i]) ?? []) };
  },

  CMD_GET_TEMPLE_INFO: (player, { iidx }) => stateOf(player, iidx),

  CMD_TEMPLE_PK(player, { iidx, ieovnums, ipkzoneid, spkuin }) {
    const { gateway, zone, key, now } = player;
    const temple = templesOf(player)[iidx - 1] ?? fail('RET_INVALIDPARAM');
    const more = list(commonText(COMMCONF_TEMPLE_PK_EVO_OPTION))[ieovnums - 1] ?? fail('RET_INVALIDPARAM');
    // Somebody else has won the candle since the player looked.
    if (temple.keeper !== `${ipkzoneid}_${spkuin}`) fail('RET_CAV_RANK_IDX');
    if (temple.keeper === key) fail('OWN_CANDLE');
    const place = myPlace(player);
    if (!place || place > settings(gateway, zone)[iidx - 1].iminrankidx) fail('RET_TEMPLE_CONDITION');
    if (player.profile.ilasttemplepktime > now) fail('TOO_OFTEN');

    const stinihotdatainfo = cardByKey(gateway, key);
    const stpashotdatainfo = cardByKey(gateway, temple.keeper);
    const team = firstTeam(player, TEAMS) ?? fail('RET_INIPKTEAMEMPTY');
    const stpkreport = challenge(gateway, iidx, zone, key, team, more, seedFor(player));
    // From then on the player may come again.
    player.set('ilasttemplepktime', now + commonNumber(COMMCONF_TEMPLE_PK_CD_TIME));
    if (hasWon(player, stpkreport)) {
      did(player, Deed.candle);
      player.awardAll(PRIZE.map(([id, count]) => [id, more * count]));
    }
    return { ...stateOf(player, iidx), stpkinfo: { stpkreport, stinihotdatainfo, stpashotdatainfo } };
  },

  CMD_TEMPLE_RECORD(player, { iidx }) {
    if (!templesOf(player)[iidx - 1]) fail('RET_INVALIDPARAM');
    return { sttemplepkreportdb: { vpkreport: fights.all(player.gateway, `${iidx}/`).map(([, fight]) => fight) } };
  },
});
