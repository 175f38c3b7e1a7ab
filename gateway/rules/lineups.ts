import {
  create,
  LINEUP_GENERAL_TEAM_PVE,
  type MessageInitShape,
  type TEquipmentDb,
  TEquipmentGridDbSchema,
  type TGeneralDb,
  type TGeneralDbInfoSchema,
} from '../../src/proto';
import { teamOfNeighbour } from '../battle/fighter';
import { commands, fail } from '../commands';
import { newBeauty, newEquipment, newGeneral } from '../player/goods';
import type { Player } from '../player/player';
import { openSkills } from '../player/roster';
import { growthAt } from '../player/strength';
import { type Random, randomFrom, seedOf } from '../store/random';
import { byKey, num, rows } from '../store/tables';
import { cardByKey, findNeighbour, type Neighbour } from '../world/people';

/** What others may see of somebody's team: each general with all that he wears. */

/** The quality of the finest clothes. */
const FINEST = 6;

type Shown = Record<number, MessageInitShape<typeof TGeneralDbInfoSchema>>;

/** A general with all that he wears and has read. */
export function dressed({ login }: Player, stgeneraldb: TGeneralDb): MessageInitShape<typeof TGeneralDbInfoSchema> {
  const worn = Object.values(login.mequipstore).flatMap((store) => Object.values(store.mequipstoredb));
  const pieces = worn.filter(({ igeneralinsid }) => igeneralinsid === stgeneraldb.igeneralinsid);
  const books = Object.entries(stgeneraldb.mesoterica).filter(([, id]) => login.mesotericadb[id]);
  return {
    stgeneraldb,
    stbeautydb: login.mbeauty[stgeneraldb.ibeautyid],
    mequipmentgrid: Object.fromEntries(pieces.map((piece) => [num(byKey('t_equip').get(piece.iequipmentid)?.pos), piece])),
    mesotericagrid: Object.fromEntries(books.map(([grid, id]) => [grid, login.mesotericadb[id]])),
  };
}

/** Whoever has set up no team of a kind stands there with the one of the campaign. */
function shownOf(player: Player, type: number): Shown {
  const { login } = player;
  const places = [type, LINEUP_GENERAL_TEAM_PVE].map((kind) => Object.entries(login.mtypegeneralteam[kind]?.mgeneralteam ?? {}));
  const team = places.find((known) => known.length) ?? [];
  const present = team.filter(([, { iid }]) => login.mallgeneral[iid]);
  return Object.fromEntries(present.map(([place, { iid }]) => [place, dressed(player, login.mallgeneral[iid])]));
}

/** Of each quality a neighbour wears several suits at once, so that none of them is whole. */
function clothesFor(general: TGeneralDb, now: number, random: Random): Record<number, TEquipmentDb> {
  const quality = Math.min(FINEST, 1 + Math.floor(general.shlvl / 25));
  const known = rows('t_equip').filter((row) => num(row.quality) === quality);
  const suits = [...new Set(known.map(({ suit_id }) => suit_id))];
  const training = { level: Math.max(1, Math.floor(general.shlvl / 4)), star: Math.floor(general.shlvl / 60) };
  const clothes: Record<number, TEquipmentDb> = {};
  for (const { equip_id, pos, suit_id } of known) {
    if (suit_id !== suits[num(pos) % suits.length]) continue;
    const number = 10 * general.igeneralinsid + num(pos);
    const piece = newEquipment(num(equip_id), number, now, random, training)!;
    clothes[num(pos)] = Object.assign(piece, { igeneral: general.iid, igeneralinsid: general.igeneralinsid });
    general.mequipgrid[num(pos)] = create(TEquipmentGridDbSchema, { iequipmentid: num(equip_id), iuniqid: number });
  }
  return clothes;
}

/** A neighbour's people as he has brought them up: whoever looks at the best sees how it is done. */
const shownOfNeighbour = (person: Neighbour, now: number): Shown =>
  Object.fromEntries(
    teamOfNeighbour(person).fighters.map(({ general, level, quality, beauty, attributes, score, skills }, i) => {
      const random = randomFrom(seedOf(person.uin, general));
      const stgeneraldb = newGeneral(general, i + 1, random, quality)!;
      Object.assign(stgeneraldb, growthAt(general, level), { ibeautyid: beauty, stpkattr: attributes, iscore: score });
      openSkills(stgeneraldb);
      for (const skill of Object.values(stgeneraldb.mskill))
        skill.shlvl = skills.find(({ id }) => id === skill.iesotericaid)?.level ?? skill.shlvl;
      const mequipmentgrid = clothesFor(stgeneraldb, now, random);
      return [i + 1, { stgeneraldb, mequipmentgrid, stbeautydb: newBeauty(beauty, now) }];
    }),
  );

commands({
  CMD_GET_LINEUP_TEAM({ gateway }, { itype, ipkzoneid, spkuin }) {
    const person = findNeighbour(gateway, ipkzoneid, spkuin);
    const mgeneralteam = person
      ? shownOfNeighbour(person, gateway.now())
      : shownOf(gateway.player(ipkzoneid, spkuin) ?? fail('RET_INVALIDPARAM'), itype);
    return { stlineupteaminfo: { mgeneralteam, sthotdatainfo: cardByKey(gateway, `${ipkzoneid}_${spkuin}`) } };
  },
});
