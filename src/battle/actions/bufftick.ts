import { type Action, delay, sequence, together } from '../../engine';
import type { TAttackData } from '../../proto';
import type { actionfactory } from './actionfactory';
import { createDieAction } from './death';
import type { Act } from './hits';
import type { BeautyRole } from './host';
import { createHurtShakeAction } from './hurt';
import { createNumberAction, createNuqiChangeAction } from './numbers';
import { buffsOf } from './skills';
import { pause } from './steps';

/** The buff that has acted in a record, as long as its unit lives; 0 when there is none. */
export function tickedBuff({ vpasobj: [unit], iskillid, stiniobj }: TAttackData): number {
  const isAlive = unit?.blive ?? true;
  return (isAlive && iskillid > 0 && buffsOf(iskillid)[(stiniobj?.iid ?? 0) - 1]) || 0;
}

/** A buff acts on its unit: poison bites, a blessing heals. */
export function createDebuffAttackAction(factory: actionfactory, { attacker, target, record }: Act): Action {
  const [tick] = record.vpasobj;
  const side = target.getIsMe();
  // A shield that has run out goes quietly.
  if (!tick?.imodhp && !tick?.imodangry)
    return together(pause(0.1), factory.fightScene.createChangeHpAction(target.node, 0, side, tick?.imodshield));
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
