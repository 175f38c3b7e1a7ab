import {
  COMMCONF_SECT_OPEN_LV,
  COMMCONF_SECT_RANK_AWARD_INTERVAL,
  clone,
  create,
  HOT_DATA_NICK,
  LINEUP_GENERAL_TEAM_PVE,
  LINEUP_GENERAL_TEAM_SECT,
  MSG_SECT,
  MSG_STATE_UNREAD,
  TLineUpTeamGeneralDbSchema,
  type TRankPkDb,
  type TTitleRecordDb,
  TTitleRecordDbSchema,
} from '../../src/proto';
import { commonNumber } from '../conf/common';
import type { Gateway } from '../gateway';
import { send, shelves } from '../player/letters';
import type { Player } from '../player/player';
import { DAY, dayOf, HOUR } from '../store/clock';
import { records } from '../store/records';
import { everyDay } from '../store/schedule';
import { num, type Row, rows, rowsWith } from '../store/tables';
import { cardByKey } from '../world/people';
import { type Climbers, live, orderBefore, type Rungs } from './rungs';

/**
 * The platform where the schools debate: disciples of all zones have one place each, and whoever wins takes the place of
 * whom he has challenged. Each night the places are written down, and pay on the day after.
 */
const debates = records<Rungs>('debate');
const ONLY = 1;

/** Who speaks for somebody while he is away. */
export const SPEAKERS = [LINEUP_GENERAL_TEAM_SECT, LINEUP_GENERAL_TEAM_PVE];

// What players remember

/** Records by the numbers of their texts. */
export const Tale = { kept: 51, pushedDown: 52, climbed: 53, lost: 54, won: 55 } as const;

interface Memory {
  /** Number of the last record. */
  last: number;
  /** The latest first. */
  fights: TTitleRecordDb[];
}
const memories = records<Memory>('debate-fights');
const REMEMBERED = 20;

const memoryOf = (gateway: Gateway, key: string): Memory =>
  memories.get(gateway, key) ?? memories.put(gateway, key, { last: 0, fights: [] });
shelves.set(MSG_SECT, ({ gateway, key }) => memoryOf(gateway, key).fights);

/** Notes for somebody whom he has met, and how many places it moved him. */
export function remember(gateway: Gateway, key: string, tale: number, other: string, places = 0, time = gateway.now()): void {
  const memory = memoryOf(gateway, key);
  const mparam = { player_nick: cardByKey(gateway, other)?.mhotdata[HOT_DATA_NICK] ?? '', rank_chg: String(places) };
  const stmsgtitle = { ntemplateid: tale, mparam };
  const fight = create(TTitleRecordDbSchema, {
    ...{ ititleid: ++memory.last, stmsgtitle, itimestamp: time, nstate: MSG_STATE_UNREAD },
  });
  memory.fights = [fight, ...memory.fights].slice(0, REMEMBERED);
}

// Places

const climbers: Climbers = {
  name: 'debate',
  level: () => commonNumber(COMMCONF_SECT_OPEN_LV),
  pace: 240,
  reach: 0.12,
  guards: SPEAKERS,
  onVisit: (gateway, { who, whom, won, rungs, time }) =>
    remember(gateway, whom, won ? Tale.pushedDown : Tale.kept, who, rungs, time),
};

function begin(gateway: Gateway): Rungs {
  const order = orderBefore(gateway, climbers, 'first');
  return debates.put(gateway, ONLY, { order, lived: gateway.now(), day: gateway.day });
}
/** Everybody's place as they remember it: nobody moves while a player makes up his mind. */
export const placesOf = (gateway: Gateway): string[] => (debates.get(gateway, ONLY) ?? begin(gateway)).order;

/** Lets the neighbours argue up to now. */
export function argue(gateway: Gateway): string[] {
  placesOf(gateway);
  const debate = debates.get(gateway, ONLY)!;
  live(gateway, debate, climbers, debate.lived, gateway.now());
  return debate.order;
}

/** Who has chosen nobody to speak for him is spoken for by his generals of the campaign. */
function chooseSpeakers(player: Player): void {
  const teams = player.login.mtypegeneralteam;
  const [own, usual] = SPEAKERS.map((lineUp) => teams[lineUp]);
  if (usual && !Object.keys(own?.mgeneralteam ?? {}).length)
    player.touch('mtypegeneralteam', LINEUP_GENERAL_TEAM_SECT).mgeneralteam = clone(
      TLineUpTeamGeneralDbSchema,
      usual,
    ).mgeneralteam;
}

/** A newcomer sits down at the very end; his first hour there is paid at once. */
export function sitDown(player: Player): TRankPkDb {
  const { gateway, key, now, profile } = player;
  const order = placesOf(gateway);
  if (order.includes(key) && profile.strankpkdb) return profile.strankpkdb;
  if (!order.includes(key)) order.push(key);
  chooseSpeakers(player);
  const rank = order.indexOf(key) + 1;
  const ilastgetcdawardtime = now - commonNumber(COMMCONF_SECT_RANK_AWARD_INTERVAL);
  return Object.assign(player.touch('strankpkdb'), { iinitrank: rank, ihistorymaxrank: rank, ilastgetcdawardtime });
}

// Days

/** The row of a table of awards that covers a place. */
export const rowFor = (table: string, rank: number): Row | undefined =>
  rows(table).find((row) => num(row.min_rank) <= rank && rank <= num(row.max_rank));

function* players(gateway: Gateway): Iterable<readonly [player: Player, rank: number]> {
  for (const [i, key] of placesOf(gateway).entries()) {
    const player = gateway.playerByKey(key);
    if (player?.profile.strankpkdb) yield [player, i + 1];
  }
}

/** When the game day turns, whoever was there that day and has left his award lying gets it by letter. */
everyDay('04:00', 'debate/day', (gateway, moment) => {
  argue(gateway);
  for (const [player, rank] of players(gateway)) {
    const role = player.touch('strankpkdb');
    const [before, yesterday] = [role.ilastdayrank, moment - DAY];
    const packet = num(rowFor('t_sectrank_day_award', before)?.pkt_id);
    if (packet && role.ilastgetdayawardtime < yesterday && player.profile.ilastcheckzerotime >= yesterday) {
      const awards = rowsWith('t_item_packet', 'packet_id', packet).map((row) => [num(row.item_id), num(row.item_num)] as const);
      send(player, packet, { rank: String(before) }, awards);
    }
    role.ilastdayrank = rank;
    // What was taken since midnight was yesterday's, or calendars would hold back today's until the next one.
    role.ilastgetdayawardtime = Math.min(role.ilastgetdayawardtime, moment - 4 * HOUR - 1);
  }
});

/** Calendars turn earlier than the game day: until then nobody is offered twice what he has had. Later the new day has its own. */
everyDay('00:00', 'debate/midnight', (gateway, moment) => {
  if (dayOf(gateway.schedule.present) !== dayOf(moment)) return;
  for (const [player] of players(gateway)) {
    if (player.profile.strankpkdb!.ilastgetdayawardtime >= moment - 20 * HOUR) player.touch('strankpkdb').ilastdayrank = 0;
  }
});
