import {
  COMMCONF_FAIRYLAND_FRIENDS_HELP_MAX_NUMS,
  create,
  FAIRYLAND_MONSTER_TYPE_BOSS,
  FAIRYLAND_MONSTER_TYPE_MINI_BOSS,
  FAIRYLAND_MONSTER_TYPE_TREASURE_BOX,
  ITEMID_FAIRYLAND_BUILDING_UP,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
  TCommAwardSchema,
  type TFairyLandBossDb,
  TFairyLandBossDbSchema,
  type TFairyLandBossInfo,
  TFairyLandBossInfoSchema,
} from '../../src/proto';
import type { Fighter } from '../battle/fighter';
import { commonNumber } from '../conf/common';
import type { Player } from '../player/player';
import { powerOf } from '../player/roster';
import { HOUR } from '../store/clock';
import { pickWeighted, randomFrom, seedOf } from '../store/random';
import { byKey, num } from '../store/tables';
import { giant } from './bosses';

/** Who comes to a player's isles without being asked: boats with the tide, a great ship twice a day, and chests that have gone adrift. */

const BERTHS = 16;
/** The great ship has its own. */
const FLAGSHIP = 0;
const NOBODY = 0;

interface Kind {
  readonly type: number;
  /** First of its rows among the monsters: one for every fourth level from the twenty-second on. */
  readonly monsters: number;
  /** How many lives it has. */
  readonly lives: number;
  /** Out of a hundred that lie at a berth. */
  readonly often: number;
  /** What it leaves behind, and how much more with each row. */
  readonly awards: readonly (readonly [id: number, count: number, more: number])[];
}
const flagship: Kind = {
  type: FAIRYLAND_MONSTER_TYPE_BOSS,
  monsters: 930_100,
  lives: 40,
  often: 0,
  awards: [
    [ITEMID_FAIRYLAND_BUILDING_UP, 20, 6],
    [ITEMID_SHELL_MONEY, 10, 1],
    [ITEMID_MONEY, 8_000, 3_000],
  ],
};
const kinds: readonly Kind[] = [
  {
    type: FAIRYLAND_MONSTER_TYPE_MINI_BOSS,
    monsters: 930_000,
    lives: 24,
    often: 54,
    awards: [
      [ITEMID_FAIRYLAND_BUILDING_UP, 6, 2],
      [ITEMID_MONEY, 1_500, 750],
    ],
  },
  {
    type: FAIRYLAND_MONSTER_TYPE_TREASURE_BOX,
    monsters: 930_200,
    lives: 1,
    often: 8,
    awards: [
      [ITEMID_FAIRYLAND_BUILDING_UP, 10, 3],
      [ITEMID_SHELL_MONEY, 5, 1],
    ],
  },
  { type: NOBODY, monsters: 0, lives: 0, often: 38, awards: [] },
];

const [FIRST_LEVEL, STEP, ROWS] = [22, 4, 12];
const TEAM = 5;
/** How much stronger than the player's best their captain is. */
const AHEAD = 1.1;

/** In full strength. */
export const intruderOf = ({ ibosstype, ibossid }: Pick<TFairyLandBossInfo, 'ibosstype' | 'ibossid'>): Fighter =>
  giant(ibossid, [flagship, ...kinds].find(({ type }) => type === ibosstype)!.lives);

/** Their captain is a match for the player's best, or one blow after the other would be too much for him. */
function matchFor(player: Player): number {
  const best = (AHEAD * powerOf(player)) / TEAM;
  const stronger = Array.from({ length: ROWS }, (_, i) => num(byKey('t_monster_conf').get(flagship.monsters + 1 + i)?.score));
  const first = stronger.findIndex((score) => score >= best);
  return first < 0 ? ROWS - 1 : first;
}

/** How long each berth keeps its guest; they don't all come and go at once. */
const staysAt = (berth: number): number => (berth === FLAGSHIP ? 12 : 8) * HOUR;
const shiftOf = (berth: number): number => ((berth * 3) % 8) * HOUR + berth * 7 * 60;

function land(player: Player, berth: number): TFairyLandBossInfo {
  const [stay, shift] = [staysAt(berth), shiftOf(berth)];
  const tide = Math.floor((player.now + shift) / stay);
  const random = randomFrom(seedOf('isles', player.key, berth, tide));
  const kind = berth === FLAGSHIP ? flagship : pickWeighted(kinds, ({ often }) => often, random)!;
  const ibosslifetime = (tide + 1) * stay - shift;
  if (kind.type === NOBODY) return create(TFairyLandBossInfoSchema, { ibosstype: NOBODY, ibosslifetime });
  const row = Math.min(ROWS - 1, Math.max(0, Math.floor((player.level - FIRST_LEVEL) / STEP)));
  const ibossid = kind.monsters + 1 + (berth === FLAGSHIP ? matchFor(player) : row);
  const { level: ibosslv, attributes } = giant(ibossid, kind.lives);
  const vkillbossaward = kind.awards.map(([iawardid, count, more]) =>
    create(TCommAwardSchema, { iawardid, iawardnums: count + row * more }),
  );
  const life = { ifullhp: attributes.ihp, icurhp: attributes.ihp };
  return create(TFairyLandBossInfoSchema, { ibosstype: kind.type, ibossid, ibosslv, ibosslifetime, ...life, vkillbossaward });
}

/** Everybody who lies off the player's isles now. Also an empty berth is told: the client draws again only what it hears of. */
export function intrudersOf(player: Player): TFairyLandBossDb {
  const isles = player.touch('stfairylanddb');
  const guests = (isles.stfairylandbossdb ??= create(TFairyLandBossDbSchema, {
    iassistnums: commonNumber(COMMCONF_FAIRYLAND_FRIENDS_HELP_MAX_NUMS),
    ilastwriteassisttime: player.now,
  }));
  for (let berth = 0; berth < BERTHS; berth++) {
    const guest = guests.mbossinfo[berth];
    if (!guest || guest.ibosslifetime <= player.now) guests.mbossinfo[berth] = land(player, berth);
  }
  return guests;
}

/** Nobody lies there until the next tide. */
export function leave(guests: TFairyLandBossDb, berth: number): void {
  const { ibosslifetime } = guests.mbossinfo[berth];
  guests.mbossinfo[berth] = create(TFairyLandBossInfoSchema, { ibosstype: NOBODY, ibosslifetime });
}
