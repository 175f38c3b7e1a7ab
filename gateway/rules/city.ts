/*
 * Answers the commands by which a player looks after himself: his name and pictures, purchases of
 * energy and other supplies, gift codes, the heartbeat and the cards shown of players. The
 * handlers are registered when the module is loaded. They check a request before they change
 * anything, and a call to fail ends the command, so the lines after a check can rely on it. Names
 * go through one shared check and pictures through a table by type.
 */
import {
  BUY_ENERGY,
  BUY_MAGIC_HERB,
  BUY_SECRET_TALLY,
  BUY_VIT,
  COMMCONF_CHG_NAME_MONEY,
  COMMCONF_ENERGY_BUY_MAX,
  COMMCONF_ENERGY_PRICE,
  COMMCONF_SECRET_TALLY_PRICE,
  COMMCONF_SECRET_TALLY_UP_LIMIT,
  COMMCONF_VIT_PRICE,
  create,
  HOT_DATA_FIGHT_RANK_LIKE,
  HOT_DATA_VIP_SHOW,
  ITEMID_SHELL_MONEY,
  ITEMTYPE_DESIGNATION,
  ITEMTYPE_HEADFRAME,
  PIC_TYPE_BEAUTY,
  PIC_TYPE_DESIGNATION,
  PIC_TYPE_FRAME,
  PIC_TYPE_GENERAL,
  PIC_TYPE_HEAD,
  TActiveBatchDbSchema,
  VIP_SHOW_NO,
  VIP_SHOW_YES,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { common, commonNumber } from '../conf/common';
import { FIRST_FACE } from '../doors/newcomer';
import { everyMorning, refresh } from '../player/daily';
import { buyHerbs } from '../player/isles';
import { send } from '../player/letters';
import type { Player } from '../player/player';
import { byKey, fields, num, pairs } from '../store/tables';
import { likesOf, sumOf } from '../world/applause';
import { withLeague } from '../world/leagues';
import { hearNews } from '../world/news';
import { cardByKey, randomNames } from '../world/people';
import { cleanWords, isOfficial } from '../world/words';

const NAMES = 10;
/**
 * Faces 1 to 6 are open to everyone; others have to be met or owned.
 */
const FACES = 6;

/** Up to twelve letters that can't be taken for markup or a list. */
const nameRule = /^[\p{L}\p{N}·_]{1,12}$/u;

/**
 * A name that cleaning would alter is refused rather than quietly changed. Being taken is judged
 * within the player's own zone, so the same name may exist in another.
 */
function checkName(player: Player, name: string): void {
  if (!nameRule.test(name) || cleanWords(name) !== name) fail('NAME_INVALID');
  if (isOfficial(name)) fail('NAME_RESERVED');
  if (player.gateway.isTaken(player.zone, name)) fail('NAME_TAKEN');
}

/**
 * Having the item isn't enough: its type in the table must match too, or a thing of another kind
 * could be worn as a frame or a designation.
 */
const owns = (player: Player, type: number, id: number): boolean =>
  num(byKey('t_item').get(id)?.shitemtype) === type && player.count(id) > 0;

/** Faces of everyone, of generals met and of beauties owned; the last digit of a general's face is his form. */
const ownsFace = (player: Player, id: number): boolean =>
  (id >= 1 && id <= FACES) || player.login.mcollectgeneral[id] !== undefined || player.login.mbeauty[id] !== undefined;

/**
 * `wear` checks nothing itself, so `owns` has to be asked first.
 */
interface Picture {
  owns(player: Player, id: number): boolean;
  wear(player: Player, id: number): void;
}

/**
 * The key is the itype of the request; a type without an entry gives undefined, which the handler
 * takes for a refusal.
 */
const pictures: Readonly<Record<number, Picture>> = {
  [PIC_TYPE_HEAD]: { owns: ownsFace, wear: ({ profile }, id) => void (profile.iheadpic = id) },
  [PIC_TYPE_GENERAL]: {
    owns: ({ login }, id) => login.mcollectgeneral[id] !== undefined,
    wear: ({ profile }, id) => void (profile.igeneralpic = id),
  },
  [PIC_TYPE_BEAUTY]: {
    owns: ({ login }, id) => login.mbeauty[id] !== undefined,
    wear: ({ profile }, id) => void (profile.ibeautypic = id),
  },
  [PIC_TYPE_FRAME]: {
    owns: (player, id) => owns(player, ITEMTYPE_HEADFRAME, id),
    wear: (player, id) => player.set('iheadframe', id),
  },
  [PIC_TYPE_DESIGNATION]: {
    // Id 0 needs no item, so a player can go without a designation.
    owns: (player, id) => id === 0 || owns(player, ITEMTYPE_DESIGNATION, id),
    wear: (player, id) => player.set('idesignationid', id),
  },
};

/** Codes that street sellers hand out, and what they are good for. */
const giftCodes: Readonly<Record<string, string>> = { DIANDENG: '1001:1', LAIZUOZUO: '1013:1|9:50', BUYONGHAN: '1101:1' };

/**
 * Units in one purchase. The configured price is for a single unit, so three purchases bring 60
 * and cost 60 times that price.
 */
const VIT_PACK = 20;
const ENERGY_PACK = 5;

// The daily limit on buying energy is measured against this counter, so it has to start from zero
// each day.
everyMorning((player) => player.set('idayenergynums', 0));

commands({
  /** Once a minute; brings whatever has changed without a request, and how long the player has been here today. */
  CMD_HEARTBEAT(player) {
    hearNews(player);
    player.touch('stonlinedb');
    return { iversion: player.gateway.configuration.version };
  },

  CMD_CREATE_ROLE(player, { snickname, iselectbeautyid }) {
    const { profile } = player;
    if (profile.iguideid > 0) fail('RET_INVALIDPARAM');
    // A player whose first answer got lost sends his name again: it isn't taken, it is his own.
    const isFirst = profile.iheadpic <= 0;
    // Only the player's own name, sent again, skips the check; a different one is checked even on
    // a repeated request.
    if (isFirst || snickname !== profile.snick) checkName(player, snickname);
    const offered = fields(common.beauty_three_select_one).map(([id]) => num(id));
    player.gateway.rename(player, snickname);
    // `isFirst` has to be read before this, since the face set here is what marks a role as made.
    // A choice that isn't on offer falls back to the first one that is.
    Object.assign(profile, {
      iheadpic: FIRST_FACE,
      iselectbeautyid: offered.includes(iselectbeautyid) ? iselectbeautyid : offered[0],
      icreateroletime: player.now,
    });
    // Bound to the first time, so that a repeated request doesn't bring the letter twice.
    if (isFirst) send(player, 1);
    return {};
  },

  CMD_GET_RAND_NAME_LIST(player) {
    const seed = Math.floor(player.random() * 2 ** 31);
    return { vrandomnamelist: randomNames(NAMES, seed, (name) => player.gateway.isTaken(player.zone, name)) };
  },

  CMD_CHANGE_ROLE_NAME(player, { schgname }) {
    const { profile } = player;
    // Whoever asks twice has missed the first answer.
    if (profile.ichgrolenamenums && schgname === profile.snick) return {};
    // Comes before the charge, so a refused name costs nothing.
    checkName(player, schgname);
    // The first change is free: the counter is still 0 then and goes up only afterwards.
    if (profile.ichgrolenamenums) player.charge(ITEMID_SHELL_MONEY, commonNumber(COMMCONF_CHG_NAME_MONEY));
    profile.ichgrolenamenums++;
    player.gateway.rename(player, schgname);
    return {};
  },

  CMD_CHANGE_HEAD_PIC(player, { iheadpic, itype }) {
    const picture = pictures[itype];
    // Refuses an unknown type and a picture that isn't the player's in one go.
    if (!picture?.owns(player, iheadpic)) fail('RET_INVALIDPARAM');
    picture.wear(player, iheadpic);
    return {};
  },

  CMD_BUY_PROFILE_INFO(player, { ibuytype, ibuynums }) {
    // With a count below one, the prices below would come to nothing or less.
    if (ibuynums < 1) fail('RET_INVALIDPARAM');
    const { profile } = player;
    if (ibuytype === BUY_VIT) {
      player.charge(ITEMID_SHELL_MONEY, VIT_PACK * ibuynums * commonNumber(COMMCONF_VIT_PRICE));
      refresh(player, 'ivit', VIT_PACK * ibuynums);
    } else if (ibuytype === BUY_ENERGY) {
      // Counts purchases, not units of energy, and includes this one: with 3 made and a limit of
      // 5, two more pass and three fail.
      if (profile.idayenergynums + ibuynums > commonNumber(COMMCONF_ENERGY_BUY_MAX)) fail('LIMIT_REACHED');
      player.charge(ITEMID_SHELL_MONEY, ENERGY_PACK * ibuynums * commonNumber(COMMCONF_ENERGY_PRICE));
      refresh(player, 'ienergy', ENERGY_PACK * ibuynums);
      player.set('idayenergynums', profile.idayenergynums + ibuynums);
      player.set('ilastbuyenergytime', player.now);
    } else if (ibuytype === BUY_SECRET_TALLY) {
      // This limit is on the stock held, not on what is bought in a day.
      if (profile.isecrettally + ibuynums > commonNumber(COMMCONF_SECRET_TALLY_UP_LIMIT)) fail('FULL');
      player.charge(ITEMID_SHELL_MONEY, ibuynums * commonNumber(COMMCONF_SECRET_TALLY_PRICE));
      refresh(player, 'isecrettally', ibuynums);
    } else if (ibuytype === BUY_MAGIC_HERB) buyHerbs(player, ibuynums);
    else fail('RET_INVALIDPARAM');
    return { ibuytype, isucnums: ibuynums };
  },

  CMD_USE_ACTIVE_CODE(player, { sactivecode }) {
    const code = sactivecode.trim().toUpperCase();
    // Only the table's own keys count as codes, not what every object inherits.
    const awards = Object.hasOwn(giftCodes, code) ? giftCodes[code] : undefined;
    if (!awards) fail('UNKNOWN_CODE');
    const used = player.profile.vactivebatchdb;
    // Each code works once per player; the comparison holds because codes are stored in the same
    // trimmed upper-case form.
    if (used.some((batch) => batch.sactivecode === code)) fail('ALREADY_TAKEN');
    used.push(create(TActiveBatchDbSchema, { sbatch: code, sactivecode: code, iusetime: player.now }));
    player.profile.ilastuseactivecodetime = player.now;
    player.awardAll(pairs(awards));
    return {};
  },

  CMD_GET_HOT_DATA(player, { vrealuin }) {
    // Answers at most the first hundred keys. A key without a card is dropped, so the reply can be
    // shorter than the request.
    const cards = vrealuin.slice(0, 100).flatMap((key) => {
      const card = cardByKey(player.gateway, key);
      if (card) card.mhotdata[HOT_DATA_FIGHT_RANK_LIKE] = String(sumOf(likesOf(player.gateway, key)));
      return card ?? [];
    });
    return { vhotdata: cards.map((card) => withLeague(player, card)) };
  },

  CMD_UPDATE_HOT_DATA(player, { sthotdata }) {
    const shown = sthotdata?.mhotdata[HOT_DATA_VIP_SHOW];
    // A request that doesn't mention the setting leaves it alone. Until a player chooses, it
    // counts as shown; "0" hides it.
    if (shown !== undefined) player.notes('card', { vipShown: VIP_SHOW_YES }).vipShown = num(shown) ? VIP_SHOW_YES : VIP_SHOW_NO;
    return {};
  },
});
