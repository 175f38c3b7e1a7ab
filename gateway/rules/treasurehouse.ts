import {
  COMMCONF_TREASURE_CLICK_GIRD_DEL,
  create,
  ITEMID_TREASURE_MAP,
  type TCommAward,
  TCommAwardSchema,
  TREASURE_STATUS_CLOSE,
  TREASURE_STATUS_FIND,
  TREASURE_STATUS_OPEN,
  type TreasureDb,
  TreasureDbSchema,
  type TreasureGridDb,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { singleChargeId } from '../conf/charges';
import { commonNumber } from '../conf/common';
import { asTimePasses } from '../player/daily';
import type { Player } from '../player/player';
import { DAY } from '../store/clock';
import type { Random } from '../store/random';

/**
 * The treasure house: on each layer lie as many boxes, with things out of the house's store, and in one of them what the
 * player has wished for. The store is all that there is: what has been found is no longer in it.
 */

const BOXES = 24;

/** Things, how many of each lie together, and how often. */
const store = [
  [1, 20_000, 40],
  [16, 500, 40],
  [27, 300, 40],
  [17, 8, 24],
  [35, 2, 20],
  [4, 2, 18],
  [5, 2, 16],
  [13, 30, 16],
  [9, 10, 14],
  [39, 1, 12],
  [ITEMID_TREASURE_MAP, 2, 8],
  [1005, 1, 6],
] as const;

/** Great treasures, and from which layer on they can be wished for. None of them is in the store, too: the client knows them by their ids. */
const wishes = [
  [36, 2, 99, 1],
  [1006, 1, 10, 1],
  [1102, 1, 5, 2],
  [1018, 1, 3, 3],
  [20_035, 1, 2, 5],
  [20_002, 1, 1, 9],
] as const;

/** Where everything lies while the boxes are closed: places in the store, `WISH` for the player's own. The client doesn't know. */
interface Hidden {
  boxes: number[];
}
const WISH = -1;
const hiddenOf = (player: Player): Hidden => player.notes('treasurehouse', { boxes: [] });

function shuffle<T>(things: T[], random: Random): T[] {
  for (let i = things.length - 1; i > 0; i--) {
    const j = Math.floor(random() * (i + 1));
    [things[i], things[j]] = [things[j]!, things[i]!];
  }
  return things;
}

/** The box as one sees it when it is open. */
function open({ vleftaward, icurawardid, icurawardnums }: TreasureDb, box: TreasureGridDb, thing: number): void {
  const { iawardid, iawardnum } = vleftaward[thing] ?? { iawardid: icurawardid, iawardnum: icurawardnums };
  Object.assign(box, { iidx: thing + 1, iawardid, iawardnum });
}

/** Lays out a layer for the player to look at. */
function layOut(player: Player, house: TreasureDb, layer: number): void {
  const left = house.vleftaward.reduce((sum, { ileftgetnum }) => sum + ileftgetnum, 0);
  if (left < BOXES - 1) for (const things of house.vleftaward) things.ileftgetnum = things.imaxnum;
  const { random } = player;
  const things = house.vleftaward.flatMap(({ ileftgetnum }, i) => Array<number>(ileftgetnum).fill(i));
  const boxes = shuffle([...shuffle(things, random).slice(0, BOXES - 1), WISH], random);
  Object.assign(house, { icurstatus: TREASURE_STATUS_CLOSE, icurlayer: layer });
  Object.assign(house, { icurawardid: 0, icurawardnums: 0, icurfinalidx: 0 });
  house.vgridinfo = create(TreasureDbSchema, { vgridinfo: boxes.map((_, i) => ({ igrididx: i + 1 })) }).vgridinfo;
  hiddenOf(player).boxes = boxes;
  for (const [i, thing] of boxes.entries()) open(house, house.vgridinfo[i], thing);
}

function houseOf(player: Player): TreasureDb {
  const { profile, now } = player;
  const [iid, next] = [now, now + DAY].map((time) => singleChargeId('treasure', time));
  // Tomorrow's counts, too: then the clock was set back.
  if (profile.sttreasuredb && [iid, next].includes(profile.sttreasuredb.iid)) return profile.sttreasuredb;
  const house = create(TreasureDbSchema, {
    iid,
    vleftaward: store.map(([iawardid, iawardnum, imaxnum]) => ({ iawardid, iawardnum, imaxnum, ileftgetnum: imaxnum })),
    vfinalaward: wishes.map(([iawardid, iawardnum, imaxnum, iminlayer], i) => ({
      ...{ ifinalidx: i + 1, iawardid, iawardnum, imaxnum, ileftgetnum: imaxnum, iminlayer },
    })),
  });
  profile.sttreasuredb = house;
  layOut(player, house, 1);
  return house;
}

asTimePasses(houseOf);

/** Opens a box for good, and tells what was in it. */
function take(player: Player, house: TreasureDb, box: TreasureGridDb): TCommAward {
  const thing = hiddenOf(player).boxes[box.igrididx - 1];
  open(house, box, thing);
  box.bopen = true;
  if (thing === WISH) {
    house.icurstatus = TREASURE_STATUS_FIND;
    house.vfinalaward[house.icurfinalidx - 1].ileftgetnum--;
  } else house.vleftaward[thing].ileftgetnum--;
  player.award(box.iawardid, box.iawardnum);
  return awardOf(box);
}
const awardOf = ({ iawardid, iawardnum }: TreasureGridDb): TCommAward =>
  create(TCommAwardSchema, { iawardid, iawardnums: iawardnum, itargetid: iawardid });

/**
 * A client that missed a reply, or in whose hands the house was laid out anew, asks for things that don't fit. Nothing is
 * done then, and it hears how the house stands.
 */
commands({
  CMD_TREASURE_SELECT_FINAL(player, { ifinalidx }) {
    const house = houseOf(player);
    if (house.icurstatus === TREASURE_STATUS_FIND) return { sttreasuredb: house };
    const wish = house.vfinalaward[ifinalidx - 1] ?? fail('RET_INVALIDPARAM');
    if (wish.ileftgetnum < 1) fail('LIMIT_REACHED');
    if (house.icurlayer < wish.iminlayer) fail('TERMS_UNMET');
    Object.assign(house, { icurawardid: wish.iawardid, icurawardnums: wish.iawardnum, icurfinalidx: ifinalidx });
    const place = hiddenOf(player).boxes.indexOf(WISH);
    if (house.icurstatus === TREASURE_STATUS_CLOSE) open(house, house.vgridinfo[place], WISH);
    return { sttreasuredb: house };
  },

  CMD_TREASURE_OPEN(player) {
    const house = houseOf(player);
    if (house.icurstatus !== TREASURE_STATUS_CLOSE || !house.icurfinalidx) return { sttreasuredb: house };
    house.icurstatus = TREASURE_STATUS_OPEN;
    shuffle(hiddenOf(player).boxes, player.random);
    for (const box of house.vgridinfo) Object.assign(box, { iidx: 0, iawardid: 0, iawardnum: 0 });
    return { sttreasuredb: house };
  },

  CMD_TREASURE_CLICK_GRID(player, { igrididx }) {
    const house = houseOf(player);
    if (house.icurstatus === TREASURE_STATUS_CLOSE) return { sttreasuredb: house };
    const price = commonNumber(COMMCONF_TREASURE_CLICK_GIRD_DEL);
    if (igrididx) {
      const box = house.vgridinfo[igrididx - 1] ?? fail('RET_INVALIDPARAM');
      // The reply that opened it may have got lost: an open box tells once more what was in it.
      if (box.bopen) return { sttreasuredb: house, vgridinfo: [box], vawardlist: [awardOf(box)] };
      player.charge(ITEMID_TREASURE_MAP, price);
      return { vawardlist: [take(player, house, box)], vgridinfo: [box], sttreasuredb: house };
    }
    if (house.icurstatus === TREASURE_STATUS_FIND) return { sttreasuredb: house };
    const closed = house.vgridinfo.filter(({ bopen }) => !bopen);
    player.charge(ITEMID_TREASURE_MAP, price * closed.length);
    // The box with the wished prize is opened last.
    const { boxes } = hiddenOf(player);
    closed.sort((a, b) => Number(boxes[a.igrididx - 1] === WISH) - Number(boxes[b.igrididx - 1] === WISH));
    return { vawardlist: closed.map((box) => take(player, house, box)), vgridinfo: closed, sttreasuredb: house };
  },

  CMD_TREASURE_NEXT_LAYER(player) {
    const house = houseOf(player);
    if (house.icurstatus === TREASURE_STATUS_FIND) layOut(player, house, house.icurlayer + 1);
    return { sttreasuredb: house };
  },
});
