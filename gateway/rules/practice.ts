import {
  COMMCONF_GENERAL_UP_SKILL_OPEN_LVL,
  ITEMID_GANWUDAN,
  ITEMID_MONEY,
  type TEsotericaDb,
  type TGeneralDb,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import type { Player } from '../player/player';
import { noteCosts } from '../player/refunds';
import { grow } from '../player/roster';
import { byKey, num, rowsWith } from '../store/tables';

/** Places for books that a general has beside his own skills. */
const PLACES = [1, 2];

/** What a practice adds to the insight that a level takes, as a share of it. */
const GAIN = { least: 0.16, most: 0.3 };
/** The chance to understand at once: with nothing gathered yet, less for each level, and more with all that is gathered. */
const CHANCE = { first: 0.3, level: -0.03, gathered: 0.45 };

/** A skill of the general's own, or a book that he carries. */
function skillOf(player: Player, general: TGeneralDb, id: number): TEsotericaDb {
  const own = Object.values(general.mskill).find(({ iesotericaid }) => iesotericaid === id);
  if (own && !own.blockup) return own;
  if (own || !Object.values(general.mesoterica).includes(id)) fail('RET_INVALIDPARAM');
  return player.login.mesotericadb[id] ?? fail('RET_INVALIDPARAM');
}

/** How far a skill can come: a general's own by its place and his quality, a book as far as it is written. */
function capOf(general: TGeneralDb, skill: TEsotericaDb): number {
  const written = rowsWith('t_skill_lvl', 'skill_id', skill.iesotericaid).length;
  if (!Object.values(general.mskill).includes(skill)) return written;
  const row = byKey('t_skill_max_lvl', 'skill_pos', 'quality').get(1000 * skill.ipos + general.shqualitylvl);
  return Math.min(written, num(row?.skill_max_lvl) || written);
}

/** Gathers insight; at the latest with all of it the next level is understood. */
function practise(player: Player, skill: TEsotericaDb, needed: number): void {
  const { random } = player;
  const chance = CHANCE.first + CHANCE.level * skill.shlvl + CHANCE.gathered * (skill.ignosisval / needed);
  const understood = random() < chance;
  skill.ignosisval += Math.ceil(needed * (GAIN.least + (GAIN.most - GAIN.least) * random()));
  if (!understood && skill.ignosisval < needed) return;
  skill.shlvl++;
  skill.ignosisval = 0;
}

/** Takes a book from whoever carries it. */
function putAway(player: Player, book: TEsotericaDb): void {
  const wearer = player.login.mallgeneral[book.igeneralinsid];
  Object.assign(player.touch('mesotericadb', book.iesotericaid), { igeneralid: 0, igeneralinsid: 0, ipos: 0 });
  if (!wearer) return;
  for (const place of PLACES) if (wearer.mesoterica[place] === book.iesotericaid) wearer.mesoterica[place] = 0;
  grow(player, wearer);
}

commands({
  CMD_UP_LVL_SKILL(player, { igeneralinsid, skillid }) {
    if (player.level <= commonNumber(COMMCONF_GENERAL_UP_SKILL_OPEN_LVL)) fail('LEVEL_TOO_LOW');
    const general = player.general(igeneralinsid);
    const skill = skillOf(player, general, skillid);
    const row = rowsWith('t_skill_lvl', 'skill_id', skillid).find(({ skill_lvl }) => num(skill_lvl) === skill.shlvl);
    if (!row || skill.shlvl >= capOf(general, skill)) fail('HIGHEST');
    player.charge(ITEMID_MONEY, num(row.money));
    player.charge(ITEMID_GANWUDAN, num(row.gnosis_dan));
    const before = skill.shlvl;
    practise(player, skill, Math.max(1, num(row.gnosis)));
    // A book that no general has learned keeps its experience itself.
    if (player.login.mesotericadb[skillid] === skill) player.touch('mesotericadb', skillid);
    else {
      general.ignosisdancount += num(row.gnosis_dan);
      noteCosts(player, general, 'training', [[ITEMID_MONEY, num(row.money)]]);
    }
    grow(player, general);
    return { nupgradestatus: Number(skill.shlvl > before), stesotericadb: skill };
  },

  CMD_SET_ESOTERICA(player, { igeneralinsid, ipos, iesotericaid }) {
    const general = player.general(igeneralinsid);
    const book = player.login.mesotericadb[iesotericaid];
    if (!book || !PLACES.includes(ipos)) fail('RET_INVALIDPARAM');
    const old = player.login.mesotericadb[general.mesoterica[ipos] ?? 0];
    for (const each of [old, book]) if (each?.igeneralinsid) putAway(player, each);
    general.mesoterica[ipos] = iesotericaid;
    Object.assign(player.touch('mesotericadb', iesotericaid), { igeneralid: general.iid, igeneralinsid, ipos });
    grow(player, general);
    return { igeneralinsid, stesotericadb: book };
  },

  CMD_CANCEL_ESOTERICA(player, { igeneralinsid, iesotericaid }) {
    const book = player.login.mesotericadb[iesotericaid];
    if (!book || book.igeneralinsid !== player.general(igeneralinsid).igeneralinsid) fail('RET_INVALIDPARAM');
    putAway(player, book);
    return { igeneralinsid, stesotericadb: book };
  },
});
