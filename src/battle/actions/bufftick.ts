import { type Action, delay, sequence, together } from '../../engine';
import type { actionfactory } from './actionfactory';
import { createDieAction } from './death';
import type { Act } from './hits';
import type { BeautyRole } from './host';
import { createHurtShakeAction } from './hurt';
import { createNumberAction, createNuqiChangeAction } from './numbers';
import { pause } from './steps';

/** A buff acts on its unit: poison bites, a blessing heals. */
export function createDebuffAttackAction(factory: actionfactory, { attacker, target, record }: Act): Action {
  const [tick] = record.vpasobj;
  if (!tick?.imodhp && !tick?.imodangry) return pause(0.1);
  const side = target.getIsMe();
  const { imodhp, imodangry, imodshield, bcritical, blive } = tick;
  return together(
    imodhp <= 0 ? createHurtShakeAction(factory, target, side, { isself: attacker.getIsMe() === side }) : pause(),
    sequence(
      delay(0.1),
      together(
        sequence(
          together(
            createNumberAction(factory, target.node, imodhp, side, bcritical),
            factory.fightScene.createChangeHpAction(target.node, imodhp, side, imodshield),
          ),
          createDieAction(factory, target, side, blive, false),
        ),
        createNuqiChangeAction(factory, target.getBeauty<BeautyRole>(), imodangry, side),
      ),
    ),
  );
}
