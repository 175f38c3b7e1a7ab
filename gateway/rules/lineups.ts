/*
 * Answers the question of who stands in somebody's team, for real players and for generated
 * neighbours alike. A player's team is read from his login record, with fallbacks where a kind was
 * never set up, and each general is joined with his equipment, beauty, books and bonds. A
 * neighbour has no such record, so his generals are built anew for each request from the fighters
 * that he brings to battle. Random numbers seeded by his uin decide what those fighters leave
 * open. Both ways end in the same shape, keyed by place.
 */
import {
  create,
  LINEUP_GENERAL_CROSS_LADDER_DEFEND,
  LINEUP_GENERAL_TEAM_PVE,
  type MessageInitShape,
  type TEquipmentDb,
  TEquipmentGridDbSchema,
  type TGeneralDb,
  type TGeneralDbInfoSchema,
} from '../../src/proto';
import { teamOfNeighbour } from '../battle/fighter';
import { commands, fail } from '../commands';
import { LADDER_GUARDS } from '../contests/ladder';
import { bondsOf, isWhole } from '../player/fates';
import { newBeauty, newEquipment, newGeneral } from '../player/goods';
import type { Player } from '../player/player';
import { bestOf, openSkills } from '../player/roster';
import { growthAt } from '../player/strength';
import { type Random, randomFrom, seedOf } from '../store/random';
import { byKey, num, rows } from '../store/tables';
import { cardByKey, findNeighbour, type Neighbour } from '../world/people';
import { match } from './equipment';

/** What others may see of somebody's team: each general with all that he wears. */

/** The quality of the finest clothes; and whoever has just begun has none. */
const FINEST = 6;
/**
 * Compared with the general's own level: at 9 he wears nothing, at 10 his first suit pieces.
 */
const DRESSED_FROM = 10;

/**
 * Keys are places in the team, counted from 1.
 */
type Shown = Record<number, MessageInitShape<typeof TGeneralDbInfoSchema>>;

/** A general with all that he wears and has read, and those to whom he is bound. */
export function dressed({ login }: Player, stgeneraldb: TGeneralDb): MessageInitShape<typeof TGeneralDbInfoSchema> {
  // Equipment lies in several stores, and each piece names its wearer, so all stores are searched.
  const worn = Object.values(login.mequipstore).flatMap((store) => Object.values(store.mequipstoredb));
  const pieces = worn.filter(({ igeneralinsid }) => igeneralinsid === stgeneraldb.igeneralinsid);
  // Grids whose book is not among the player's are left out, so the answer holds no empty entries.
  const books = Object.entries(stgeneraldb.mesoterica).filter(([, id]) => login.mesotericadb[id]);
  return {
    stgeneraldb,
    stbeautydb: login.mbeauty[stgeneraldb.ibeautyid],
    mequipmentgrid: Object.fromEntries(pieces.map((piece) => [num(byKey('t_equip').get(piece.iequipmentid)?.pos), piece])),
    mesotericagrid: Object.fromEntries(books.map(([grid, id]) => [grid, login.mesotericadb[id]])),
    vfate: bondsOf(stgeneraldb, Object.values(login.mallgeneral)),
  };
}

/** Whoever has set up no team of a kind stands there with the one that would fight in its place. */
function shownOf(player: Player, type: number): Shown {
  const { login } = player;
  // Order matters: the first kind with any places wins, so the kind asked for comes before its
  // substitutes.
  const kinds = type === LINEUP_GENERAL_CROSS_LADDER_DEFEND ? LADDER_GUARDS : [type, LINEUP_GENERAL_TEAM_PVE];
  const places = kinds.map((kind) => Object.entries(login.mtypegeneralteam[kind]?.mgeneralteam ?? {}));
  // Brought into the form of the saved teams, pairs of place and iid, so that it can stand last in
  // the same search.
  const best = bestOf(player).map(({ igeneralinsid: iid }, i) => [`${i + 1}`, { iid }] as const);
  const team = [...places, best].find((known) => known.length) ?? [];
  // A place may hold 0 or a general who is gone. It is dropped without moving the others up, so
  // places can have gaps.
  const present = team.filter(([, { iid }]) => login.mallgeneral[iid]);
  return Object.fromEntries(present.map(([place, { iid }]) => [place, dressed(player, login.mallgeneral[iid])]));
}

/** Of each quality a neighbour wears several suits at once, so that none of them is whole. */
function clothesFor(general: TGeneralDb, now: number, random: Random): Record<number, TEquipmentDb> {
  // The general's mequipgrid stays untouched as well.
  if (general.shlvl < DRESSED_FROM) return {};
  // Level 10 gives quality 1, level 60 gives 3, and from level 125 on it stays at 6.
  const quality = Math.min(FINEST, 1 + Math.floor(general.shlvl / 25));
  const known = rows('t_equip').filter((row) => num(row.quality) === quality);
  const suits = [...new Set(known.map(({ suit_id }) => suit_id))];
  const training = { level: Math.max(1, Math.floor(general.shlvl / 4)), star: Math.floor(general.shlvl / 60) };
  const clothes: Record<number, TEquipmentDb> = {};
  for (const { equip_id, pos, suit_id } of known) {
    // The place picks the suit: with three suits, pos 1 takes the second, pos 2 the third and pos
    // 3 the first. If the picked suit has nothing for a place, that place stays bare.
    if (suit_id !== suits[num(pos) % suits.length]) continue;
    // Unique within the team as long as pos is below 10: general 2 wears number 23 at pos 3.
    const number = 10 * general.igeneralinsid + num(pos);
    const piece = newEquipment(num(equip_id), number, now, random, training)!;
    clothes[num(pos)] = Object.assign(piece, { igeneral: general.iid, igeneralinsid: general.igeneralinsid });
    // Piece and general point at each other, so the general handed in is changed too.
    general.mequipgrid[num(pos)] = create(TEquipmentGridDbSchema, { iequipmentid: num(equip_id), iuniqid: number });
  }
  return clothes;
}

/** A neighbour's people as he has brought them up: whoever looks at the best sees how it is done. */
function shownOfNeighbour(person: Neighbour, now: number): Shown {
  const { fighters } = teamOfNeighbour(person);
  const company = fighters.map(({ general, level, quality, beauty, attributes, score, skills }, i) => {
    // Seeded by person and general, so that everybody who looks sees the same general each time.
    const own = newGeneral(general, i + 1, randomFrom(seedOf(person.uin, general)), quality)!;
    // Later sources win: beauty, attributes and score come from the fighter, even where growth has
    // set them.
    Object.assign(own, growthAt(general, level), { ibeautyid: beauty, stpkattr: attributes, iscore: score });
    openSkills(own);
    // Skills have to be opened before they get their levels; one that the fighter doesn't list
    // keeps the level it has.
    for (const skill of Object.values(own.mskill))
      skill.shlvl = skills.find(({ id }) => id === skill.iesotericaid)?.level ?? skill.shlvl;
    return own;
  });
  // A second pass, because bonds can only be found once the whole company exists.
  const shown = company.map((stgeneraldb) => {
    const mequipmentgrid = clothesFor(stgeneraldb, now, randomFrom(seedOf('clothes', person.uin, stgeneraldb.iid)));
    match(stgeneraldb, Object.values(mequipmentgrid));
    const vfate = bondsOf(stgeneraldb, company);
    // Viewers get the full list of bonds, while the general himself keeps only the ids of the
    // whole ones.
    stgeneraldb.vfate = vfate.filter(isWhole).map(({ ifateid }) => ifateid);
    return { stgeneraldb, mequipmentgrid, stbeautydb: newBeauty(stgeneraldb.ibeautyid, now), vfate };
  });
  return Object.fromEntries(shown.map((general, i) => [i + 1, general]));
}

commands({
  CMD_GET_LINEUP_TEAM({ gateway }, { itype, ipkzoneid, spkuin }) {
    // Neighbours are looked up first, and for them itype makes no difference: they show one team
    // for every kind. An unknown uin fails only when it belongs to no player either.
    const person = findNeighbour(gateway, ipkzoneid, spkuin);
    const mgeneralteam = person
      ? shownOfNeighbour(person, gateway.now())
      : shownOf(gateway.player(ipkzoneid, spkuin) ?? fail('RET_INVALIDPARAM'), itype);
    return { stlineupteaminfo: { mgeneralteam, sthotdatainfo: cardByKey(gateway, `${ipkzoneid}_${spkuin}`) } };
  },
});
