import { getUserDb } from '../../data/userdata';
import { behind, type DotRules } from '../../shell/dots';
import { getSceneSkipIsOpen } from '../../shell/gates';

/** The award of a grade that the player has reached waits. */
export const checkChampionShipAwardRedPoint = (): boolean =>
  Object.values(getUserDb('championShipsRoleDb')?.mgradeawardstatus ?? {}).includes(0);

const CHAMPIONSHIPS = 37;
const wayThere = behind('ChampionshipsScene', () => getSceneSkipIsOpen(CHAMPIONSHIPS) && checkChampionShipAwardRedPoint());

export const dots: DotRules = {
  btn_championships: wayThere,
  xiuluochang: wayThere,
  // Only a city whose award waits has it.
  'championshipscity/clicknode': () => true,
};
