/*
 * Composes a general's plain blow, and the chase in which a second general delivers one. `aim`
 * settles who is hit and how; from its result the blow is put together out of strands that run
 * side by side and are timed by the attacker's own durations. The anger and cost pieces are shared
 * through the same `Strike`. Conditions are read while the action is being built, so the order of
 * building matters as well as the order of playing.
 */
import { GXMusic } from '../../data/gxmusic';
import { type Action, call, delay, sequence, together } from '../../engine';
import type { hero } from '../widgets/hero';
import type { actionfactory } from './actionfactory';
import { createPetJointAction } from './entries';
import { createNormalAttackAction, createPreAttackAction, createSkillNameAction } from './glows';
import { type Act, aim, costAction, fallAction, hitOptions, type Strike } from './hits';
import type { BeautyRole } from './host';
import { createHurtHighLight, createHurtShakeAction, createNormalHurtAction } from './hurt';
import { createAttackShakeAction, createMoveToAction, getAttackDurationTime, getHurtDurationTime } from './motions';
import { Caption, createNuqiChangeAction, createSpecialSkillAction } from './numbers';
import { pause } from './steps';

/**
 * Stands in the record's skill field in place of a skill when the blow goes wide.
 */
const MISSED = -1;

/** A general runs up to his target and strikes, or shoots from where he stands. */
export function createHeroNormalAttackAction(factory: actionfactory, act: Act): Action {
  const strike = aim(factory, act);
  const { attacker, target, record, side, hurtSide, same, fallen } = strike;
  const far = attacker.isLongRange();
  const miss = record.iskillid === MISSED;
  // If the strike counts as fallen, the visible pieces shrink to pauses and are not even built.
  // Anger, cost and fall are not wrapped in this, so the record still takes its effect.
  const moving = (action: () => Action) => (fallen ? pause() : action());
  // A shooter stays in his place, so the drawing order is left alone for him.
  if (!far) factory.fightScene.resetPetZOrder(side);

  // Built once and placed in one of two spots below: straight after the hurt for a shooter, but
  // after the way back for a runner.
  const fall = fallAction(factory, strike);
  const hidden = moving(() => backIntoClone(factory, attacker));
  const back = moving(() => createMoveToAction(factory, attacker, target, far, false));
  // The target starts to shake 0.1 before the hit proper: with a hurt time of 0.5 he shakes from
  // 0.4, and caption, anger and cost follow at 0.5. If somebody has to step in, the hurt glow
  // waits another 0.2, otherwise 0.01.
  return sequence(
    moving(() => createMoveToAction(factory, attacker, target, far, true)),
    together(
      moving(() => sequence(createAttackShakeAction(attacker, false), far ? hidden : pause())),
      sequence(
        delay(getAttackDurationTime(attacker, false)),
        moving(() => createNormalAttackAction(factory, side, far)),
      ),
      sequence(
        delay(getHurtDurationTime(attacker, false, far) - 0.1),
        together(
          moving(() => createHurtShakeAction(factory, target, hurtSide, { ...hitOptions(strike), bMiss: miss })),
          sequence(
            delay(0.1),
            together(
              miss ? createSpecialSkillAction(factory, Caption.Miss, hurtSide) : pause(),
              sequence(
                waitForOther(strike),
                moving(() => createNormalHurtAction(factory, hurtSide, miss)),
                far ? fall : sequence(delay(0.38), back, hidden, fall),
              ),
              moving(() => createHurtHighLight(target, miss || same)),
              angerAction(factory, strike),
              costAction(factory, strike),
            ),
          ),
        ),
      ),
    ),
  );
}

/** Somebody else has to come before he can be hit. */
export const waitForOther = ({ aid, swap }: Strike, seconds = 0.2): Action => delay(aid || swap ? seconds : 0.01);

/** Both beauties feel the blow. */
export function angerAction(factory: actionfactory, { attacker, target, record, side, hurtSide, blows }: Strike): Action {
  // An attacker without an entry in the record changes by 0. For the target the first of the blows
  // is the one that counts here.
  return together(
    createNuqiChangeAction(factory, attacker.getBeauty<BeautyRole>(), record.stiniobj?.imodangry ?? 0, side),
    createNuqiChangeAction(factory, target.getBeauty<BeautyRole>(), blows[0].imodangry, hurtSide),
  );
}

/** Whoever had a wood clone standing in for him hides behind it again. */
function backIntoClone({ buffs }: actionfactory, attacker: hero): Action {
  const side = attacker.getIsMe();
  // The count is read now, while the swap itself waits for its turn in the sequence.
  return buffs.getWoodBuffCount(side) > 0 ? call(() => buffs.swapWood(attacker, side, true)) : pause();
}

/** Another general comes on and strikes after the first. */
export function createChaseAttackAction(factory: actionfactory, { attacker, target, record }: Act): Action {
  const { iskillid, shskilllvl, isupgeneral } = record;
  const side = attacker.getIsMe();
  const prelude = sequence(
    together(
      createSkillNameAction(factory, iskillid, shskilllvl, side, true),
      createPreAttackAction(factory, side, false, GXMusic.SKILL_PRE),
    ),
    createPetJointAction(factory, isupgeneral, side),
  );
  // Has to come after the prelude, because building that calls `createPetJointAction`; read
  // earlier, the field would show what it held before. If there is no helper, the first attacker
  // strikes again.
  const helper = factory.fightScene.jointpet;
  return sequence(
    prelude,
    createHeroNormalAttackAction(factory, { attacker: helper ?? attacker, target, record }),
    factory.fightScene.removeJointAction(side),
  );
}
