import {
  create,
  type EyeEventDb,
  EyeEventDbSchema,
  GenDbSchema,
  GenEventDbSchema,
  GenTypeDbSchema,
  type MessageInitShape,
  RED_DOT_NO_LOOK,
  TRAVEL_GRID_BET_YOUR_LIFE,
  TRAVEL_GRID_BOSS,
  TRAVEL_GRID_BOUNTY_HUNTER,
  TRAVEL_GRID_BRAVE,
  TRAVEL_GRID_INPORTANT_GEN,
  TRAVEL_GRID_MYSTERY_BOX,
  TRAVEL_GRID_MYSTERY_BOX_EMPTY,
  TRAVEL_GRID_MYSTERY_BOX_NULL,
  TRAVEL_GRID_MYSTERY_BOX_REFEREE,
  TRAVEL_GRID_NEW_PIERCING_EYE,
  TRAVEL_GRID_NORMAL_GEN,
  type TravelGridEventDb,
  TravelGridEventDbSchema,
} from '../../src/proto';
import { KEEPSAKE } from '../conf/items';
import type { Player } from '../player/player';
import { isBeyond, nextStage } from '../player/progress';
import { powerOf } from '../player/roster';
import { pick, pickWeighted, type Random } from '../store/random';
import { byKey, list, num, pairs, type Row, rows, rowsWith } from '../store/tables';

/** What a player meets on the way. Each event waits in the player's travel record until a rule settles it. */

/** Nobody meets more while so many wait. */
export const MOST_WAITING = 30;

/** The row of t_travel_rand_grid that tells of an event. */
export const eventRow = ({ irandtype, irandidx }: TravelGridEventDb): Row | undefined =>
  rowsWith('t_travel_rand_grid', 'type', irandtype).find((row) => num(row.idx) === irandidx);

/** A box that was started has run out of time. */
export const isLate = ({ irefreshovertime: end }: TravelGridEventDb, now: number): boolean => end > 0 && end < now;

/** Letters come in groups: one of each writer's ordinary letters, the next of his secret ones. */
const isLetter = (kind: number): boolean => kind === TRAVEL_GRID_NORMAL_GEN || kind === TRAVEL_GRID_INPORTANT_GEN;

const hasRead = (player: Player, { type, idx }: Row): boolean =>
  player.profile.stgentypedb?.mgendb[num(type)]?.mgenevent[num(idx)] !== undefined;

function enterLetter(player: Player, { type, idx }: Row): void {
  const letters = (player.profile.stgentypedb ??= create(GenTypeDbSchema));
  const group = (letters.mgendb[num(type)] ??= create(GenDbSchema));
  group.mgenevent[num(idx)] = create(GenEventDbSchema, { istatus: RED_DOT_NO_LOOK });
}

/** The first secret letter is always the same: the book of letters opens on it when it is explained. */
const FIRST_SECRET = 10_034;
const isFirstSecret = (player: Player, kind: number): boolean =>
  kind === TRAVEL_GRID_INPORTANT_GEN && !rowsWith('t_travel_rand_grid', 'actual_type', kind).some((row) => hasRead(player, row));

/** The beauty whom the player chose in the prologue: of all strangers she is met first. */
const promise = (player: Player) => player.notes('promise', { kept: false });
const isAwaited = (player: Player, kind: number): boolean => {
  const { iselectbeautyid: her } = player.profile;
  return kind === TRAVEL_GRID_NEW_PIERCING_EYE && her > 0 && !player.login.mbeauty[her] && !promise(player).kept;
};

/** How strong those are who block the way. */
const strengthOf = ({ monster }: Row): number =>
  list(monster).reduce((sum, id) => sum + num(byKey('t_monster_conf').get(id)?.score), 0);

/**
 * What may come of a kind of event: letters only once, and not before the chapter that they give away, their `part`; a
 * boss only when none is about, and nobody much too strong.
 */
function stories(player: Player, kind: number): readonly Row[] {
  const told = rowsWith('t_travel_rand_grid', 'actual_type', kind);
  if (isLetter(kind)) {
    const { chapter } = nextStage(player);
    const unread = told.filter((row) => num(row.part) <= chapter && !hasRead(player, row));
    return isFirstSecret(player, kind) ? unread.filter(({ type }) => num(type) === FIRST_SECRET).slice(0, 1) : unread;
  }
  if (isAwaited(player, kind)) return told.filter(({ id }) => num(id) === player.profile.iselectbeautyid);
  if (kind === TRAVEL_GRID_BOSS && bossOf(player)) return [];
  if (kind === TRAVEL_GRID_BRAVE) return told.filter((row) => strengthOf(row) <= powerOf(player));
  return told;
}

/** The boss who is about: neither beaten nor gone. */
export function bossOf(player: Player) {
  const boss = player.profile.sttravelbossdb?.stbossinfo;
  return boss?.ibossid && boss.icurhp > 0 && boss.ibosslifetime > player.now ? boss : undefined;
}

/** A kind of event that may happen here, each as often as the tables say. */
function chance(player: Player): number {
  const stage = nextStage(player);
  const open = rows('t_travel_grid').filter((row) => {
    const [[chapter, level] = [0, 0]] = pairs(row.open_map);
    return isBeyond(stage, { chapter, level }) && stories(player, num(row.event_type)).length;
  });
  // These two kinds come before all others, as soon as one is open.
  if (open.some(({ event_type }) => isFirstSecret(player, num(event_type)))) return TRAVEL_GRID_INPORTANT_GEN;
  if (open.some(({ event_type }) => isAwaited(player, num(event_type)))) return TRAVEL_GRID_NEW_PIERCING_EYE;
  return num(pickWeighted(open, (row) => num(row.rate), player.random)?.event_type);
}

/** Somebody or something that waits on the next step of the way; undefined when there is nothing. */
export function meet(player: Player, step: number): TravelGridEventDb | undefined {
  const { events } = player.gateway.settings;
  const told = stories(player, events.length ? events[step % events.length] : chance(player));
  if (!told.length) return undefined;
  const row = pick(told, player.random);
  const kind = num(row.actual_type);
  if (isLetter(kind)) enterLetter(player, row);
  const event = create(TravelGridEventDbSchema, {
    irandtype: num(row.type),
    irandidx: num(row.idx),
    iactualtype: kind,
    irefreshovertime: 0,
    ...ownThings[kind]?.(row, player.random),
  });
  if (isAwaited(player, kind)) {
    promise(player).kept = true;
    event.steyedb!.ilikerate = 1;
  }
  return event;
}

/** A new stretch of the campaign is open, and with it a step of the journey. */
export const goOn = (player: Player): void => void player.touch('sttravelgriddb').istilltravelnums++;

/** What an event brings along besides its row. */
const ownThings: Readonly<Record<number, (row: Row, random: Random) => MessageInitShape<typeof TravelGridEventDbSchema>>> = {
  [TRAVEL_GRID_MYSTERY_BOX]: (_row, random) => ({ vmysterybox: chests(random) }),
  [TRAVEL_GRID_BET_YOUR_LIFE]: (_row, random) => ({ vbetpos: stakes(random) }),
  [TRAVEL_GRID_NEW_PIERCING_EYE]: (row, random) => ({ steyedb: eyeBoxes(num(row.id), random) }),
  [TRAVEL_GRID_BOUNTY_HUNTER]: (row, random) => ({
    ihunterrandgrade: 1 + Math.floor(random() * pairs(row.bounty_hunter_extra).length),
  }),
};

function shuffle<T>(things: readonly T[], random: Random): T[] {
  const left = [...things];
  return things.map(() => left.splice(Math.floor(random() * left.length), 1)[0]!);
}

/** The four chests behind a puzzle: two hold something. */
export const chests = (random: Random): number[] =>
  shuffle(
    [
      TRAVEL_GRID_MYSTERY_BOX_REFEREE,
      TRAVEL_GRID_MYSTERY_BOX_REFEREE,
      TRAVEL_GRID_MYSTERY_BOX_EMPTY,
      TRAVEL_GRID_MYSTERY_BOX_NULL,
    ],
    random,
  );

/** Qualities of the generals whose keepsakes are staked; the prices of the places rise with them. */
const STAKES = [1, 2, 3, 3, 4, 4];

function stakes(random: Random): number[] {
  const chosen = new Set<number>();
  for (const quality of STAKES) {
    const able = rowsWith('t_general_base', 'quality', quality).map((row) => num(row.general_id));
    chosen.add(
      pick(
        able.filter((id) => !chosen.has(id) && byKey('t_item').has(id + KEEPSAKE)),
        random,
      ),
    );
  }
  return [...chosen];
}

/** Things in the six boxes that somebody has put up. */
const IN_BOXES = [
  [1, 6000],
  [16, 200],
  [27, 150],
  [4, 3],
  [9, 15],
  [1004, 1],
] as const;
/** Whether she would come along, for a price. */
const FOND = 0.5;

const eyeBoxes = (ibeautyid: number, random: Random): EyeEventDb =>
  create(EyeEventDbSchema, {
    ibeautyid,
    iopennums: 0,
    ilikerate: random() < FOND ? 1 : 0,
    vboxlist: shuffle(IN_BOXES, random).map(([iawardid, iawardnums]) => ({
      bopen: false,
      vawardlist: [{ iawardid, iawardnums }],
    })),
  });
