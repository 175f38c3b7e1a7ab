import {
  COMMCONF_SECT_QUIT_GENERAL_COST,
  COMMCONF_SECT_QUIT_GENERAL_RETURN_RATE,
  COMMCONF_SEND_GENERAL_ACCERLATE_COST,
  COMMCONF_SEND_GENERAL_SP,
  COMMCONF_SEND_GENERAL_TIME,
  create,
  GENERAL_LOCK_SEND_SECT,
  ITEMID_PRESTIGE,
  ITEMID_PRESTIGE_VALUE,
  ITEMID_SHELL_MONEY,
  ITEMID_WENMO_VALUE,
  TCommAwardSchema,
  type TGeneralDb,
  type TSectDb,
  type TSectStudyDb,
  TSectStudyDbSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import { everyMorning } from '../player/daily';
import { Deed, did } from '../player/deeds';
import type { Player } from '../player/player';
import { grow, strengthen } from '../player/roster';
import { MINUTE } from '../store/clock';
import { byKey, num, rows } from '../store/tables';
import { booksFor, credit, happen, isOfSchools, openSchools, standingIn } from '../world/schools';

/** Schools in which one general can be known. */
const MOST_SCHOOLS = 3;
/** With this standing the schools are more generous. */
const FULL_STANDING = 4;
/** Clocks differ: whoever asks a moment early is not made to pay. */
const EARLY = 2;

/** How likely something happens after a gift and after a lesson. A first gift never goes unnoticed. */
const CHANCE = { gift: 0.25, lesson: 0.35 };

/** Each school has a page for everybody, empty as it may be. */
everyMorning((player) => {
  for (const { sect_id } of rows('t_sect')) if (!player.login.msectdb[num(sect_id)]) player.touch('msectdb', num(sect_id));
});

/** The player's standing with an open school. */
function enter(player: Player, school: number): TSectDb {
  if (!byKey('t_sect').has(school)) fail('RET_INVALIDPARAM');
  if (school > openSchools(player)) fail('LEVEL_TOO_LOW');
  return player.touch('msectdb', school);
}

const studyOf = (general: TGeneralDb): TSectStudyDb => (general.stsectstudydb ??= create(TSectStudyDbSchema));

/** The general who sits over his books there now. */
function student(player: Player, standing: TSectDb, number: number): TGeneralDb {
  if (!number || standing.icurgeneral !== number) fail('RET_INVALIDPARAM');
  return player.general(number);
}

function comeHome(player: Player, standing: TSectDb, general: TGeneralDb): void {
  standing.icurgeneral = 0;
  Object.assign(studyOf(general), { icursect: 0, iaddsp: 0, icompletetime: 0 });
  general.ilockflag &= ~GENERAL_LOCK_SEND_SECT;
  player.touch('mallgeneral', general.igeneralinsid);
}

const giftOf = ({ iid }: TGeneralDb): number => num(byKey('t_general_base').get(iid)?.max_sp);
/** What he hasn't learnt anywhere yet. */
const unused = (general: TGeneralDb, { msectsp }: TSectStudyDb): number =>
  giftOf(general) - Object.values(msectsp).reduce((sum, points) => sum + points, 0);
/** Points that he can still gain in the school: half of his gift at most, and no more than all of it everywhere. */
const roomFor = (general: TGeneralDb, study: TSectStudyDb, school: number): number =>
  Math.min(Math.floor(giftOf(general) / 2) - (study.msectsp[school] ?? 0), unused(general, study));

/** What a school keeps for the player is told like any other award. */
function hand(player: Player, item: number, count: number, school: number): void {
  credit(player, item, count, school);
  if (count) player.awards.push(create(TCommAwardSchema, { iawardid: item, iawardnums: count, itargetid: item }));
}

/** What it costs to have him back at once. */
function priceOf(seconds: number): number {
  if (seconds <= 0) return 0;
  const price = (Math.ceil(seconds / MINUTE) * commonNumber(COMMCONF_SEND_GENERAL_ACCERLATE_COST)) / 10_000;
  return Math.max(1, Math.floor(price));
}

commands({
  CMD_UPGRADE_SECT_PRESTIGE(player, { isect, iitemnum }) {
    const standing = enter(player, isect);
    if (iitemnum < 1) fail('RET_INVALIDPARAM');
    const isFirst = !standing.iprestige;
    player.charge(ITEMID_PRESTIGE, iitemnum);
    const worth = iitemnum * num(byKey('t_item').get(ITEMID_PRESTIGE)?.iaddvalue);
    credit(player, ITEMID_PRESTIGE_VALUE, worth, isect);
    credit(player, ITEMID_WENMO_VALUE, worth, isect);
    return { vtrigsectevent: happen(player, isect, isFirst ? 1 : CHANCE.gift) };
  },

  CMD_STUDY_ESOTERICA(player, { isect, iesotericaid }) {
    enter(player, isect);
    if (player.login.mesotericadb[iesotericaid]) fail('ALREADY_TAKEN');
    if (!iesotericaid || !booksFor(player, isect).includes(iesotericaid)) fail('RET_INVALIDPARAM');
    Object.assign(player.touch('mesotericadb', iesotericaid), { iesotericaid, shlvl: 1 });
    return {};
  },

  CMD_SEND_GENERAL_SECT(player, { isect, igeneralinsid, iaddsp }) {
    const standing = enter(player, isect);
    const general = player.general(igeneralinsid);
    const study = studyOf(general);
    if (standing.icurgeneral || study.icursect) fail('GENERAL_BUSY');
    if (iaddsp < 1) fail('RET_INVALIDPARAM');
    const isStranger = !study.msectsp[isect];
    if (isStranger && Object.keys(study.msectsp).length >= MOST_SCHOOLS) fail('SCHOOLS_FULL');
    if (!unused(general, study)) fail('LEARNT_ALL');
    if (iaddsp > roomFor(general, study, isect)) fail('HIGHEST');
    const cost = iaddsp * commonNumber(COMMCONF_SEND_GENERAL_SP);
    if (cost > standing.isp) fail('RET_NOTENOUGHITEM');
    standing.isp -= cost;
    standing.icurgeneral = igeneralinsid;
    if (!standing.vgeneral.includes(igeneralinsid)) standing.vgeneral.push(igeneralinsid);
    const icompletetime = player.now + iaddsp * commonNumber(COMMCONF_SEND_GENERAL_TIME);
    Object.assign(study, { icursect: isect, iaddsp, icompletetime });
    general.ilockflag |= GENERAL_LOCK_SEND_SECT;
    player.touch('mallgeneral', igeneralinsid);
    return { igeneralinsid, stsectstudydb: study };
  },

  CMD_COMPLETE_GENERAL_SECT(player, { isect, igeneralinsid, icost }) {
    const standing = enter(player, isect);
    const general = student(player, standing, igeneralinsid);
    const study = studyOf(general);
    const price = priceOf(study.icompletetime - EARLY - player.now);
    // Nobody pays more than they have agreed to.
    if (price > icost) fail('RET_INVALIDPARAM');
    player.charge(ITEMID_SHELL_MONEY, price);
    study.msectsp[isect] = (study.msectsp[isect] ?? 0) + study.iaddsp;
    comeHome(player, standing, general);
    strengthen(player, general);
    did(player, Deed.study);
    return { stgeneraldb: general, vtrigsectevent: happen(player, isect, CHANCE.lesson) };
  },

  /** What he hasn't learned isn't paid for. */
  CMD_CANCEL_GENERAL_SECT(player, { isect, igeneralinsid }) {
    const standing = enter(player, isect);
    const general = student(player, standing, igeneralinsid);
    const study = studyOf(general);
    hand(player, ITEMID_WENMO_VALUE, study.iaddsp * commonNumber(COMMCONF_SEND_GENERAL_SP), isect);
    comeHome(player, standing, general);
    if (!study.msectsp[isect]) standing.vgeneral = standing.vgeneral.filter((number) => number !== igeneralinsid);
    return { igeneralinsid, stsectstudydb: study };
  },

  /** He forgets what he has learned there, and the school gives back a part of what it took. */
  CMD_QUIT_GENERAL_SECT(player, { isect, igeneralinsid }) {
    const standing = enter(player, isect);
    const general = player.general(igeneralinsid);
    const study = studyOf(general);
    if (!standing.vgeneral.includes(igeneralinsid)) fail('RET_INVALIDPARAM');
    if (study.icursect) fail('GENERAL_BUSY');
    const points = study.msectsp[isect] ?? 0;
    player.charge(ITEMID_SHELL_MONEY, points * commonNumber(COMMCONF_SECT_QUIT_GENERAL_COST));
    const paid = points * commonNumber(COMMCONF_SEND_GENERAL_SP);
    const returned = Math.floor((paid * commonNumber(COMMCONF_SECT_QUIT_GENERAL_RETURN_RATE)) / 100);
    hand(player, ITEMID_WENMO_VALUE, returned, isect);
    standing.vgeneral = standing.vgeneral.filter((number) => number !== igeneralinsid);
    delete study.msectsp[isect];
    grow(player, general);
    return { igeneralinsid, stsectstudydb: study };
  },

  /** The oldest story comes first, whichever school the player stands in. */
  CMD_DEAL_SECT_EVENT(player, { ieventid, ieventtype, isectid }) {
    enter(player, isectid);
    const { vsectevent } = player.profile;
    if (!ieventid || vsectevent[0] !== ieventid || ![0, 1].includes(ieventtype)) fail('RET_INVALIDPARAM');
    const story = byKey('t_sect_event', 'event_id').get(ieventid);
    const answer = byKey('t_sect_event_item').get(num(ieventtype ? story?.answer_b : story?.answer_a));
    if (!answer) fail('RET_INVALIDPARAM');
    player.charge(ITEMID_SHELL_MONEY, num(answer.item_value));
    const kind = standingIn(player, isectid) >= FULL_STANDING ? 'full' : 'normal';
    const [item, count] = [num(answer[`${kind}_award_id`]), num(answer[`${kind}_award_value`])];
    if (isOfSchools(item)) hand(player, item, count, isectid);
    else player.award(item, count);
    vsectevent.shift();
    return { ieventid };
  },
});
