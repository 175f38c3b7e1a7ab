import { create, type TGeneralDb, type TGeneralScoreDb, TGeneralScoreDbSchema } from '../../src/proto';
import { commands } from '../commands';
import type { Player } from '../player/player';
import { growthAt } from '../player/strength';
import { records } from '../store/records';
import { byKey, list, num } from '../store/tables';
import { type Neighbour, neighboursOf, trainingAt } from '../world/people';

/** The best that anybody in a zone has made of a general, as far as it has been looked at. */
const best = records<TGeneralScoreDb>('generalscores');

const MOST = 10;
const PLACES = 6;

type Parts = Omit<TGeneralScoreDb, '$typeName' | '$unknown' | 'igeneralid'>;
const total = (score: Parts): number =>
  score.ilevelscore + score.iequipmentscore + score.iqualityscore + score.istarscore + score.ibeautyscore + score.ifatescore;

/** The client reckons its own generals the same way. */
function scoreOf(player: Player, general: TGeneralDb): Parts {
  const pieces = player.equipment().filter(({ igeneralinsid }) => igeneralinsid === general.igeneralinsid);
  const isHers = list(byKey('t_beauty_base').get(general.ibeautyid)?.fate_id).includes(general.iid);
  return {
    ilevelscore: 10 * general.shlvl,
    iequipmentscore: pieces.reduce((sum, { istarlvl, iclasslvl }) => sum + 2 ** istarlvl + 2 ** iclasslvl, 0),
    iqualityscore: 2 ** general.shqualitylvl,
    istarscore: 100 * general.shstarlvl,
    ibeautyscore: general.ibeautyid ? (isHers ? 1000 : 500) : 0,
    ifatescore: 200 * general.vfate.length,
  };
}

/** Neighbours dress their generals as their level allows, and take them along with a beauty. */
function scoreOfNeighbour(general: number, { level, power }: Neighbour): Parts {
  const { shlvl, shstarlvl, shqualitylvl } = growthAt(general, trainingAt(power));
  const piece = 2 ** Math.min(5, Math.floor(level / 20)) + 2 ** Math.min(6, Math.floor(level / 15));
  return {
    ilevelscore: 10 * shlvl,
    iequipmentscore: PLACES * piece,
    iqualityscore: 2 ** shqualitylvl,
    istarscore: 100 * shstarlvl,
    ibeautyscore: 500,
    ifatescore: 200,
  };
}

function referenceFor(player: Player, id: number): TGeneralScoreDb | null {
  const { gateway, zone, login } = player;
  const key = `${zone}/${id}`;
  // Neighbours of a high enough level are taken to own the general, even if he isn't in their team.
  const others = neighboursOf(player).filter(({ level }) => num(byKey('t_general_base').get(id)?.quality) <= 2 + level / 20);
  const known = best.get(gateway, key);
  const own = Object.values(login.mallgeneral).filter(({ iid }) => iid === id);
  const mine = own.map((general) => scoreOf(player, general)).sort((a, b) => total(b) - total(a))[0];
  if (mine && (!known || total(mine) > total(known)))
    best.put(gateway, key, create(TGeneralScoreDbSchema, { ...mine, igeneralid: id }));
  const scores = [...others.map((person) => scoreOfNeighbour(id, person)), ...(known ? [known] : []), ...(mine ? [mine] : [])];
  const [highest] = scores.sort((a, b) => total(b) - total(a));
  return highest ? create(TGeneralScoreDbSchema, { ...highest, igeneralid: id }) : null;
}

commands({
  CMD_GET_GENERAL_SCORE(player, { vgeneralid }) {
    const asked = [...new Set(vgeneralid)].slice(0, MOST).filter((id) => byKey('t_general_base').has(id));
    return { vgeneralscore: asked.map((id) => referenceFor(player, id)).filter((score) => score !== null) };
  },
});
