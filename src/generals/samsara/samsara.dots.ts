import { ATT_OTHER, ATT_TYPE } from '../../data/constants';
import { getOnLineList } from '../../data/datamanager';
import { GENERAL_GOLD_LVL, LINEUP_GENERAL_TEAM_PVE } from '../../proto';
import type { DotRules } from '../../shell/dots';
import { canCompose, canGild } from '../dues';
import { recipes } from './recipes';

/** All is there of which a golden general of the element can be made. */
const hasGold = (element: number) => () =>
  recipes(element).some(({ petid, qualitylv }) => qualitylv === GENERAL_GOLD_LVL && canCompose(petid, qualitylv));

export const dots: DotRules = {
  // Only those who fight in the campaign call the player from the city.
  altarbtn: () => Object.values(getOnLineList(LINEUP_GENERAL_TEAM_PVE) ?? {}).some(({ iid }) => canGild(iid)),
  'composeelements/firebtn': hasGold(ATT_TYPE.ATT_FIRE),
  'composeelements/woodbtn': hasGold(ATT_TYPE.ATT_WOOD),
  'composeelements/waterbtn': hasGold(ATT_TYPE.ATT_WATER),
  'composeelements/otherbtn': hasGold(ATT_OTHER),
};
