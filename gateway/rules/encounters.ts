import * as proto from '../../src/proto';
import { battle } from '../battle/battle';
import { monsters, teamOf } from '../battle/fighter';
import { commands, fail } from '../commands';
import { commonFields, commonNumber } from '../conf/common';
import { KEEPSAKE } from '../conf/items';
import { grown } from '../player/camp';
import { Deed, did, hasWon } from '../player/deeds';
import { unpack } from '../player/packets';
import type { Player } from '../player/player';
import { fields, num, type Row, rowsWith } from '../store/tables';
import { chests, eventRow, isLate } from '../world/travel';
import { please } from './beauties';
import { hunt } from './bountyhunter';

/** What comes of the events that a player has met: what each answer costs and gives, and whether the event is over then. */

/** An event that is being settled. */
interface Meeting {
  readonly player: Player;
  readonly event: proto.TravelGridEventDb;
  readonly row: Row;
  /** What the reply tells besides awards. */
  readonly reply: { stpkreport?: proto.TPKReport; stbeautyfavor?: ReturnType<typeof please> };
  /** Set when the event isn't over yet. */
  waits: boolean;
}
/** One answer. `choice` counts from 0 where an event offers several of a kind. */
type Way = (meeting: Meeting, choice: number) => void;
type Ways = Readonly<Record<number, Way>>;

/** Answers that follow one another. */
const choices = (first: number, count: number, way: Way): Ways =>
  Object.fromEntries(Array.from({ length: count }, (_, i) => [first + i, (meeting: Meeting) => way(meeting, i)]));

/** What the tables promise for an event. */
const gift: Way = ({ player, row }) => player.award(num(row.award_id), grown(player, num(row.award_id), num(row.award_num)));
const nothing: Way = () => {};

// Fights, and beauties on the road

/** A fight on the road. After a defeat the event stays, and can be fought again. */
const fight: Way = (meeting) => {
  const { player, row, reply } = meeting;
  const team = teamOf(player, proto.LINEUP_GENERAL_TEAM_PVE);
  if (!team.fighters.length) fail('RET_INIPKTEAMEMPTY');
  reply.stpkreport = battle(team, monsters(row.monster), Math.floor(player.random() * 2 ** 31));
  meeting.waits = !hasWon(player, reply.stpkreport);
  if (!meeting.waits) gift(meeting, 0);
};

/** Favour for each answer that she liked. */
const LIKED = 10;
/** A talk earns the gifts up to the last that was reached; a beauty who has joined the player grows fonder of him, too. */
const talk: Way = ({ player, row, reply }, choice) => {
  const gifts = fields(row.strategy_award).slice(0, choice + 1);
  if (gifts.length <= choice) fail('RET_INVALIDPARAM');
  for (const [, id, count] of gifts) player.award(num(id), num(count));
  reply.stbeautyfavor = please(player, num(row.id), LIKED * gifts.length);
};
/** A word in passing: she remembers, or leaves her first gift. */
const greet: Way = (meeting) => {
  const { player, row, reply } = meeting;
  reply.stbeautyfavor = please(player, num(row.id), LIKED);
  if (!reply.stbeautyfavor) talk(meeting, 0);
};

// Boxes

const startBox: Way = (meeting) => {
  const { player, event } = meeting;
  if (event.irefreshovertime) fail('RET_INVALIDPARAM');
  event.irefreshovertime = player.now + commonNumber(proto.COMMCONF_TRAVEL_GRID_RAND_BOX_TIME);
  meeting.waits = true;
};

/** What somebody pays for a chest with nothing in it. */
const EMPTY_CHEST = 2000;
const sell: Way = ({ player }) => player.award(proto.ITEMID_MONEY, grown(player, proto.ITEMID_MONEY, EMPTY_CHEST));
const refill: Way = (meeting) => {
  const { player, event } = meeting;
  event.vmysterybox = chests(player.random);
  meeting.waits = true;
};
/** Prices of the two who know their trade, and what the third pays for the damage. */
const appraisers = (): number[] =>
  commonFields(proto.COMMCONF_TRAVEL_GRID_MYSTERY_BOX_EQUIP_REFEREE).map(([price]) => num(price));
/** The best appraiser sees a chest of the next class in it. */
const expert: Way = ({ player, row }) => {
  player.charge(proto.ITEMID_SHELL_MONEY, appraisers()[0]);
  player.award(num(row.award_id) + 1, num(row.award_num));
};
const gemmer: Way = (meeting) => {
  meeting.player.charge(proto.ITEMID_MONEY, appraisers()[1]);
  gift(meeting, 0);
};
const tyro: Way = ({ player }) => player.award(proto.ITEMID_MONEY, appraisers()[2]);

/** The first box is free. She stays until the player takes his leave. */
const openEyeBox: Way = (meeting, choice) => {
  const { player, event } = meeting;
  const eyes = event.steyedb;
  const box = eyes?.vboxlist[choice];
  if (!eyes || !box || box.bopen) fail('RET_INVALIDPARAM');
  if (eyes.iopennums > 0)
    player.charge(proto.ITEMID_SHELL_MONEY, commonNumber(proto.COMMCONF_TRAVEL_GRID_PIERCING_EYE_BOX_MONEY));
  eyes.iopennums++;
  box.bopen = true;
  for (const { iawardid, iawardnums } of box.vawardlist) player.award(iawardid, iawardnums);
  meeting.waits = true;
};
/** The free box is opened even if the player leaves without choosing one. */
const freeEyeBox: Way = (meeting) => {
  if (!meeting.event.steyedb?.iopennums) openEyeBox(meeting, 0);
  meeting.waits = false;
};

// Games

/** Who hits with his first knife gets so many times the award. */
const MASTERLY = 2;
const masterHit: Way = ({ player, row }) => player.award(num(row.award_id), MASTERLY * num(row.award_num));

const cure: Way = ({ player, row }) => unpack(player, num(row.right_award_id));
const buyCure: Way = (meeting) => {
  const { player, row } = meeting;
  player.charge(num(row.del_award_id), num(row.del_award_num));
  cure(meeting, 0);
};
/** A wrong answer: the player gets a little of the award all the same. */
const hearsay: Way = ({ player, row }) => {
  const [first] = rowsWith('t_item_packet', 'packet_id', num(row.right_award_id));
  player.award(num(first?.item_id), Math.ceil(num(first?.item_num) / 2));
};

const EVEN = 0.5;
/** Jade in the stake for which a winner gets one keepsake. */
const STAKE = 5;
const CONSOLATION = 50;
/** Big or small: half of the bets are won, and bring keepsakes of the one who was staked. */
const bet: Way = ({ player, event, row }, choice) => {
  const staked = event.vbetpos[choice] ?? fail('RET_INVALIDPARAM');
  const price = num(commonFields(proto.COMMCONF_TRAVEL_GRID_BET_POS_MONEY)[choice]?.[0]);
  player.charge(num(row.del_award_id), price);
  if (player.random() >= EVEN) return player.award(proto.ITEMID_GENERAL_EXP_STUFF, CONSOLATION);
  player.award(staked + KEEPSAKE, Math.max(1, Math.floor(price / STAKE)));
};

const bounty: Way = ({ player, event, row }, extra) => hunt(player, event, row, extra);

// All of them

/** Answers by the kind of event. The plain one also settles an event that is left to others. */
const ways: Readonly<Record<number, Ways>> = {
  [proto.TRAVEL_GRID_RAND_AWARD]: { [proto.TRAVEL_GRID_EVENT_DISPOSE]: gift },
  [proto.TRAVEL_GRID_BRAVE]: { [proto.TRAVEL_GRID_EVENT_DISPOSE]: fight },
  [proto.TRAVEL_GRID_ACROSS_BEAUTY]: {
    [proto.TRAVEL_GRID_EVENT_DISPOSE]: greet,
    ...choices(proto.TRAVEL_GRID_EVENT_ACROSS_BEAUTY_FRIST_DISPOSE, 6, talk),
  },
  [proto.TRAVEL_GRID_RAND_BOX]: {
    [proto.TRAVEL_GRID_EVENT_DISPOSE]: gift,
    [proto.TRAVEL_GRID_EVENT_ACTIVE_RAND_BOX]: startBox,
  },
  [proto.TRAVEL_GRID_MYSTERY_BOX]: {
    [proto.TRAVEL_GRID_EVENT_DISPOSE]: sell,
    [proto.TRAVEL_GRID_EVENT_MYSTERY_BOX_NULL_SALE_DISPOSE]: sell,
    [proto.TRAVEL_GRID_EVENT_MYSTERY_BOX_RAND_AGAIN_DISPOSE]: refill,
    [proto.TRAVEL_GRID_EVENT_MYSTERY_BOX_EXPERT_DISPOSE]: expert,
    [proto.TRAVEL_GRID_EVENT_MYSTERY_BOX_GEM_DISPOSE]: gemmer,
    [proto.TRAVEL_GRID_EVENT_MYSTERY_BOX_TYRO_DISPOSE]: tyro,
  },
  // A letter is the player's from the moment it is found; what lies in it comes when it is taken up.
  [proto.TRAVEL_GRID_NORMAL_GEN]: { [proto.TRAVEL_GRID_EVENT_DISPOSE]: gift, [proto.TRAVEL_GRID_NORMAL_GEN]: gift },
  [proto.TRAVEL_GRID_INPORTANT_GEN]: { [proto.TRAVEL_GRID_EVENT_DISPOSE]: gift, [proto.TRAVEL_GRID_INPORTANT_GEN]: gift },
  // Whoever guesses knows by himself whether he was right; what lies there is his either way.
  [proto.TRAVEL_GRID_PIERCING_EYE]: { [proto.TRAVEL_GRID_EVENT_DISPOSE]: gift },
  [proto.TRAVEL_GRID_NEW_PIERCING_EYE]: {
    [proto.TRAVEL_GRID_EVENT_DISPOSE]: freeEyeBox,
    ...choices(proto.TRAVEL_GRID_EVENT_EYE_FRIST_DISPOSE, 6, openEyeBox),
  },
  [proto.TRAVEL_GRID_KNIFE_LIGHT]: {
    [proto.TRAVEL_GRID_EVENT_DISPOSE]: gift,
    [proto.TRAVEL_GRID_EVENT_KNIFE_LIGHT_DISPOSE]: masterHit,
  },
  [proto.TRAVEL_GRID_POISON]: {
    [proto.TRAVEL_GRID_EVENT_DISPOSE]: hearsay,
    [proto.TRAVEL_GRID_EVENT_POISON_SUC_DISPOSE]: cure,
    [proto.TRAVEL_GRID_EVENT_POISON_FAIL_DISPOSE]: nothing,
    [proto.TRAVEL_GRID_EVENT_POISON_ONE_KEY_DISPOSE]: buyCure,
  },
  [proto.TRAVEL_GRID_BET_YOUR_LIFE]: {
    [proto.TRAVEL_GRID_EVENT_DISPOSE]: nothing,
    ...choices(proto.TRAVEL_GRID_EVENT_BET_FRIST_DISPOSE, 6, bet),
  },
  [proto.TRAVEL_GRID_BOUNTY_HUNTER]: {
    [proto.TRAVEL_GRID_EVENT_DISPOSE]: bounty,
    ...choices(proto.TRAVEL_GRID_EVENT_BOUNTY_HUNTER_BASE_DISPOSE, 4, bounty),
  },
};

/** A refusal that tells how the events stand, for a client that has lost count. */
function refuse(player: Player, reason: Parameters<typeof fail>[0]): never {
  player.touch('sttravelgriddb');
  fail(reason, { stdatanotify: player.changes.tell() });
}

function wayOf(player: Player, event: proto.TravelGridEventDb, answer: number): Way {
  if (answer === proto.TRAVEL_GRID_EVENT_NO_DISPOSE) return nothing;
  if (isLate(event, player.now)) refuse(player, 'RET_TRAVEL_GRID_BOX_OVER_TIME');
  return ways[event.iactualtype]?.[answer] ?? fail('RET_INVALIDPARAM');
}

commands({
  CMD_TRAVEL_GRID_EVENT(player, { idisposeidx, idisposetype }) {
    const travel = player.touch('sttravelgriddb');
    const { vevent } = travel;
    const all = idisposetype === proto.TRAVEL_GRID_EVENT_ONE_KEY_DISPOSE;
    // A boss wants no answer: he has a record of his own.
    const isOpen = (event: proto.TravelGridEventDb) => event.iactualtype !== proto.TRAVEL_GRID_BOSS && !isLate(event, player.now);
    const chosen = all ? vevent.filter(isOpen) : vevent.slice(idisposeidx, idisposeidx + 1);
    if (!vevent.length) refuse(player, 'RET_TRAVEL_GRID_NO_EVENT');
    if (idisposeidx < 0 || (!chosen.length && !all)) refuse(player, 'RET_TRAVEL_GRID_NO_THIS_EVENT');
    const reply: Meeting['reply'] = {};
    if (all) travel.vevent = [];
    for (const event of chosen) {
      const row = eventRow(event) ?? refuse(player, 'RET_TRAVEL_GRID_NO_CF');
      const meeting: Meeting = { player, event, row, reply, waits: false };
      wayOf(player, event, all ? proto.TRAVEL_GRID_EVENT_DISPOSE : idisposetype)(meeting, 0);
      // An event that still waits for an answer stays, unless all are settled at once.
      if (meeting.waits && !all) continue;
      travel.vevent = travel.vevent.filter((other) => other !== event);
      if (idisposetype !== proto.TRAVEL_GRID_EVENT_NO_DISPOSE || event.steyedb?.iopennums) did(player, Deed.travelEvent);
    }
    return { ...(all ? {} : reply), stgentypedb: player.profile.stgentypedb };
  },
});
