/*
 * Builds the action for one strike of a beauty from a single battle record. When the skill is big
 * and the attacker has a beauty, a cut-in across the screen comes first and the strike follows
 * once it has ended. The strike takes its units, sides and blows from aim, then goes one of two
 * ways: it revives the target, or it plays light, shaking, buffs and fall in overlapping steps.
 */
import { GXMusic } from '../../data/gxmusic';
import { type Action, delay, sequence, together } from '../../engine';
import { EFFECT_RESURRECT_SELF, TRIG_BEAUTY } from '../../proto';
import type { actionfactory } from './actionfactory';
import { angerAction, waitForOther } from './attack';
import { Cutin, createBigSkillAction } from './cutins';
import { createReviveAction } from './death';
import { createPreAttackAction, createSkillAttackAction, createSkillNameAction } from './glows';
import { type Act, aim, costAction, fallAction, hitOptions } from './hits';
import type { BeautyRole } from './host';
import { createHurtHighLight, createHurtShakeAction, createSkillHurtAction } from './hurt';
import { createBeautyShakeAction } from './motions';
import { Caption, createNuqiChangeAction, createSpecialSkillAction } from './numbers';
import { createBuffAction } from './skillbuffs';
import { isBigSkill, numberIn, skillLevel } from './skills';
import { pause } from './steps';

/** A beauty strikes from behind her general, with a great picture before her greatest skills. */
export function createBeautyAttackAction(factory: actionfactory, act: Act): Action {
  const big = isBigSkill(act.record.iskillid);
  const attack = createBeautyNormalAttackAction(factory, act, big);
  const beauty = act.attacker.getBeauty<BeautyRole>();
  if (!big || !beauty) return attack;
  const cast = { first: beauty.getBeautyId(), skill: act.record.iskillid, beautySkin: beauty.getSkin() };
  return sequence(createBigSkillAction(factory, Cutin.Beauty, cast), attack);
}

function createBeautyNormalAttackAction(factory: actionfactory, act: Act, big: boolean): Action {
  const { iskillid: skill, shskilllvl, shimmunecontrol } = act.record;
  const strike = aim(factory, act);
  const { attacker, target, record, side, hurtSide, same, aid, blows, fallen } = strike;
  const [hit] = blows;
  // A big skill shows no name here and gets an empty pre-attack sound below, because its cut-in
  // already plays BEAUTY_SKILL_PRE. For other skills a level of 0 is shown as 1.
  const banner = big ? pause() : createSkillNameAction(factory, skill, Math.max(1, shskilllvl), side, false);
  const buffs = () => (aid ? pause() : createBuffAction(factory, attacker, target, record));
  const level = skill > 0 ? skillLevel(skill, shskilllvl) : null;
  // All three must hold. If the first blow's imodhp is 0, even a skill set up for
  // self-resurrection plays as an ordinary strike.
  const revives =
    numberIn(level, 'trigger_type') === TRIG_BEAUTY &&
    numberIn(level, 'effect1_type') === EFFECT_RESURRECT_SELF &&
    hit.imodhp > 0;
  if (revives)
    return sequence(
      banner,
      createReviveAction(factory, target, hurtSide),
      together(
        factory.fightScene.createChangeHpAction(target.node, hit.imodhp, hurtSide, hit.imodshield),
        factory.fightScene.createChangeAngryAction(attacker.getBeauty<BeautyRole>(), hit.imodangry, hurtSide),
        buffs(),
      ),
    );

  // Takes a function, so that with fallen set the piece is not even built and a pause replaces it.
  // Banner, caption, buffs, anger, cost and fall stay outside and are still played.
  const moving = (action: () => Action) => (fallen ? pause() : action());
  // Pre-attack light and banner both end before the shake begins. The skill's light starts 0.1
  // into the shake, and the target reacts once that light is done; anger and cost come 0.1 later
  // still. Buffs follow the hurt effect, and the fall closes that chain.
  return sequence(
    together(
      moving(() => createPreAttackAction(factory, side, true, big ? '' : GXMusic.BEAUTY_SKILL_PRE)),
      banner,
    ),
    together(
      moving(() => createBeautyShakeAction(attacker)),
      sequence(
        delay(0.1),
        moving(() => createSkillAttackAction(factory, skill, side, true)),
        together(
          moving(() => createHurtShakeAction(factory, target, hurtSide, { ...hitOptions(strike), skillid: skill })),
          shimmunecontrol === 1 ? createSpecialSkillAction(factory, Caption.Immune, hurtSide) : pause(),
          sequence(
            waitForOther(strike, 0.3),
            moving(() => createSkillHurtAction(factory, skill, hurtSide, same)),
            buffs(),
            fallAction(factory, strike),
          ),
          sequence(
            delay(0.1),
            together(
              moving(() => createHurtHighLight(target, same)),
              same
                ? createNuqiChangeAction(factory, target.getBeauty<BeautyRole>(), hit.imodangry, hurtSide)
                : angerAction(factory, strike),
              costAction(factory, strike),
            ),
          ),
        ),
      ),
    ),
  );
}
