import { getCurrentLv, getLastAwardTime, getPveIdleAwardData, mirror } from '../../data/datamanager';
import { setUserDb } from '../../data/userdata';
import { ask, otherwise } from '../../net/ask';
import { ParamWrapper_SORP as cmd } from '../../proto';
import { Lesson, learn } from '../../shell/lessons';
import { oweRise } from '../tidings';

/** When the request failed, no panel of awards opens: a new level needn't wait for its end. */
export const whenNothingCame = otherwise(() => setUserDb('iscollectingidleaward', false));

/** Takes what has come in; false when nothing has. The panel of the awards reads since when it piled up. */
export function collectIncome(onOk: () => void): boolean {
  const { itemNum, maxItemNum } = getPveIdleAwardData();
  const amounts = itemNum.map((amount, i) => Math.min(amount, maxItemNum[i]));
  if (!amounts[0]) return false;
  mirror.pvelastidletime = getLastAwardTime();
  setUserDb('trycollectidleexp', amounts);
  // A level that this brings is celebrated after its awards.
  setUserDb('iscollectingidleaward', true);
  oweRise(getCurrentLv());
  const onCollected = () => {
    learn(Lesson.collect);
    onOk();
  };
  ask(cmd.CMD_GET_PVE_IDLE_AWARD, {}, onCollected, whenNothingCame);
  return true;
}
