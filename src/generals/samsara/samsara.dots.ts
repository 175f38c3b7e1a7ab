import { ATT_OTHER, ATT_TYPE } from '../../data/constants';
import { GENERAL_GOLD_LVL } from '../../proto';
import type { DotRules } from '../../shell/dots';
import { canCompose } from '../dues';
import { recipes } from './recipes';

/** Everybody is there of whom a golden general of the element can be made. */
const canGild = (element: number) => () =>
  recipes(element).some(({ qualitylv, costitem }) => qualitylv === GENERAL_GOLD_LVL && canCompose(costitem));

export const dots: DotRules = {
  'composeelements/firebtn': canGild(ATT_TYPE.ATT_FIRE),
  'composeelements/woodbtn': canGild(ATT_TYPE.ATT_WOOD),
  'composeelements/waterbtn': canGild(ATT_TYPE.ATT_WATER),
  'composeelements/otherbtn': canGild(ATT_OTHER),
};
