/*
 * Composes everything that is seen when a skill strikes. A general's record becomes a plain skill,
 * one behind a great picture, or one shared with a helper, and all three end in the same normal
 * attack. That one aims once, deals with revival and the clone's shield, and then plays one
 * sequence for each blow: the attacker's movement beside the delayed effect and hit, with the fall
 * at the end. Some state already changes while composing, so the order of the calls matters as
 * well as the order of the steps.
 */
import { getNumberValue } from '../../data/configdata';
import { GXMusic } from '../../data/gxmusic';
import { type Action, call, delay, sequence, together } from '../../engine';
import { ATTACK_ACT_MULTIDAMAGE, ATTACK_ACT_SELF } from '../../proto';
import type { actionfactory } from './actionfactory';
import { waitForOther } from './attack';
import { Cutin, createBigSkillAction } from './cutins';
import { createReviveAction } from './death';
import { createPetJointAction } from './entries';
import { createPreAttackAction, createReBoundAni, createSkillAttackAction, createSkillNameAction } from './glows';
import { createGroupHurtAction } from './grouphurt';
import { type Act, aim, costAction, fallAction, hitOptions, type Strike } from './hits';
import type { BeautyRole } from './host';
import { createHurtHighLight, createHurtShakeAction, createSkillHurtAction } from './hurt';
import { createAttackShakeAction, getAttackDurationTime, motionAction } from './motions';
import { Caption, createNumberAction, createNuqiChangeAction, createSpecialSkillAction } from './numbers';
import { createBuffAction } from './skillbuffs';
import { isBigSkill, numberIn, skillLevel } from './skills';
import { pause } from './steps';

/** A skill that revives is triggered by a death. */
const ON_DEATH = 4;
/** Where all fight at once, this one comes without its picture. */
const SILENT_SKILL = 7001;

interface Form {
  /** The cut-in has told the name already. */
  readonly big?: boolean;
  /** The damage comes back to whoever dealt it. */
  readonly rebound?: boolean;
}

/** A general's skill: alone, with a great picture, or together with another general. */
export function createHeroSkillAttackAction(factory: actionfactory, act: Act): Action {
  const { iskillid, isupgeneral } = act.record;
  // The helper is asked for first: with isupgeneral above 0 the joint form is taken even if the
  // skill is a big one too.
  if (isupgeneral > 0) return createSkillJointAttackAction(factory, act);
  if (isBigSkill(iskillid) && !(factory.mutimode && iskillid === SILENT_SKILL)) return createSkillBigAttackAction(factory, act);
  return createSkillNormalAttackAction(factory, act);
}

function createSkillBigAttackAction(factory: actionfactory, act: Act): Action {
  const { attacker, record } = act;
  const cast = {
    first: record.stiniobj?.iid ?? 0,
    skill: record.iskillid,
    position: record.stiniobj?.shpos,
    skin: attacker.getSkinid(),
  };
  return sequence(
    createBigSkillAction(factory, attacker.getIsMe() ? Cutin.Left : Cutin.Right, cast),
    createSkillNormalAttackAction(factory, act, { big: true }),
  );
}

function createSkillJointAttackAction(factory: actionfactory, act: Act): Action {
  const { attacker, record } = act;
  const { iskillid, isupgeneral, shsupgeneralskinid, stiniobj } = record;
  const side = attacker.getIsMe();
  const entry = createPetJointAction(factory, isupgeneral, side);
  // Read once, after the entry has been composed; when it is empty, a pause takes the place of the
  // helper's blow.
  const helper = factory.fightScene.jointpet;
  const cast = {
    first: stiniobj?.iid ?? 0,
    skill: iskillid,
    second: isupgeneral,
    skin: attacker.getSkinid(),
    secondSkin: shsupgeneralskinid,
  };
  // The helper strikes 0.8 seconds after the normal attack has begun, and his removal comes after
  // both.
  return sequence(
    entry,
    createBigSkillAction(factory, Cutin.Joint, cast),
    together(
      createSkillNormalAttackAction(factory, act, { big: true }),
      helper ? sequence(delay(0.8), motionAction(helper, 'attack01')) : pause(),
    ),
    factory.fightScene.removeJointAction(side),
  );
}

/** The skill itself, with one hit or two. */
export function createSkillNormalAttackAction(factory: actionfactory, act: Act, form: Form = {}): Action {
  const { iskillid: skill, shskilllvl } = act.record;
  const strike = aim(factory, act);
  const { target, side, hurtSide, wood, blows } = strike;
  factory.fightScene.resetPetZOrder(side);
  const banner = form.big ? pause() : createSkillNameAction(factory, skill, Math.max(1, shskilllvl), side, true);
  // Both are needed, the trigger and a gain of life. With trigger type 4 and imodhp 500 the target
  // is revived and the function ends here, without any blow, cost or buff; with -500 the skill
  // goes on as an ordinary strike.
  if (skill > 0 && numberIn(skillLevel(skill, shskilllvl), 'trigger_type') === ON_DEATH && blows[0].imodhp > 0)
    return sequence(
      banner,
      createReviveAction(factory, target, hurtSide),
      factory.fightScene.createChangeHpAction(target.node, blows[0].imodhp, hurtSide, blows[0].imodshield),
    );
  const { imodshield } = blows[0];
  // The sum is written while composing, so it holds before the first step plays: a shield of 100
  // and an imodshield of 40 make 140 at once.
  if (wood && imodshield > 0) {
    // The wood clone takes the damage, but the shield that it gives protects its master at once.
    target.setHudunValue(target.getHudunValue() + imodshield);
    factory.buffs.showHudunAni(target, hurtSide, true);
  }
  const glow = standsStill(strike) ? pause() : createPreAttackAction(factory, side, false, form.big ? '' : GXMusic.SKILL_PRE);
  // The blows follow one another, each with its index from 0, and all share the one strike that
  // was aimed above.
  return sequence(together(glow, banner), ...blows.map((_, blow) => blowAction(factory, strike, form, blow)));
}

/**
 * Leaves out the glow, the attacker's shake and the effect of the attack; the hit itself is still
 * played.
 */
const standsStill = ({ record, fallen }: Strike) => fallen || record.shacttype === ATTACK_ACT_SELF;

/** One hit of a skill, and the target's fall if that was too much. */
function blowAction(factory: actionfactory, strike: Strike, form: Form, blow: number): Action {
  const { attacker, record, side, blows, fallen } = strike;
  const { big = false, rebound = false } = form;
  const { buffs } = factory;
  // Heavy takes both the cut-in and the general's own if_ulti of 1. The shake and the delay before
  // the hit get the same value, which keeps the two tracks in step.
  const heavy = big && getNumberValue('petbase', attacker.getHeroId(), 'if_ulti') === 1;
  const acting = (action: () => Action) => (standsStill(strike) ? pause() : action());
  // Counted while composing. With a single blow the clone is shown after the attacker's shake;
  // with two, the first blow leaves it out and the swap comes in the second, just before the hit.
  const hasClone = !fallen && buffs.getWoodBuffCount(side) > 0;
  // The movement and the hit run side by side. A rebound has no attacker's movement, so it does
  // not wait for its duration either.
  return sequence(
    together(
      sequence(
        acting(() => (rebound ? pause() : createAttackShakeAction(attacker, heavy))),
        hasClone && blows.length === 1 ? buffs.showWoodAni(attacker, side) : pause(),
      ),
      sequence(
        rebound ? pause() : delay(getAttackDurationTime(attacker, heavy)),
        acting(() => (rebound ? createReBoundAni(factory, side) : createSkillAttackAction(factory, record.iskillid, side))),
        hasClone && blow > 0 ? call(() => buffs.swapWood(attacker, side, true)) : pause(),
        hitAction(factory, strike, rebound, blow),
      ),
    ),
    fallAction(factory, strike, blow),
  );
}

/** What the target feels of it, and whoever else is hit. Of two hits the second brings nothing new but damage. */
function hitAction(factory: actionfactory, strike: Strike, rebound: boolean, blow: number): Action {
  const { attacker, target, record, hurtSide, same, aid, blows, fallen } = strike;
  const skill = record.iskillid;
  // A fallen strike loses its shake, effect and highlight, but the changes of life and anger below
  // are still composed.
  const moving = (action: () => Action) => (fallen ? pause() : action());
  // Keeps a piece to the first blow; otherwise captions, group damage and buffs would be shown
  // twice for one record.
  const once = (wanted: boolean, action: () => Action) => (wanted && blow === 0 ? action() : pause());
  // The second blow passes skill 0. The count runs from 1 and is left undefined for a single blow,
  // so two blows give 1 and 2.
  const options = { ...hitOptions(strike, blow), skillid: blow ? 0 : skill, hitcount: blows.length > 1 ? blow + 1 : undefined };
  // The shake, the caption and the group's damage start at once, the rest 0.1 seconds later. There
  // the effect waits for the other and the buffs follow the effect, while the numbers run beside
  // them.
  return together(
    moving(() => createHurtShakeAction(factory, target, hurtSide, options)),
    once(record.shimmunecontrol === 1, () => createSpecialSkillAction(factory, Caption.Immune, hurtSide)),
    once(record.shacttype === ATTACK_ACT_MULTIDAMAGE, () => createGroupHurtAction(factory, target, hurtSide, record.vpasobj)),
    sequence(
      delay(0.1),
      together(
        sequence(
          once(true, () => waitForOther(strike)),
          moving(() => (rebound ? pause() : createSkillHurtAction(factory, skill, hurtSide, same))),
          once(!aid, () => createBuffAction(factory, attacker, target, record)),
        ),
        moving(() => createHurtHighLight(target, same)),
        same ? pause() : ownCostAction(factory, strike, blow),
        createNuqiChangeAction(factory, target.getBeauty<BeautyRole>(), blows[blow].imodangry, hurtSide),
        costAction(factory, strike, blow),
      ),
    ),
  );
}

/** What the attack costs the attacker and his beauty; two hits show half of it each. */
function ownCostAction(factory: actionfactory, { attacker, record, side, blows }: Strike, blow: number): Action {
  const cost = record.stiniobj;
  if (!cost) return pause();
  // The first part is rounded down and the second takes what is left, so nothing is lost: -5
  // becomes -3 and then -2.
  const part = (whole: number) => {
    const half = blows.length > 1 ? Math.floor(whole / 2) : whole;
    return blow === 0 ? half : whole - half;
  };
  // In a duel the new values are known before the first hit, so the last hit shows the whole change.
  const soFar = (whole: number) => (blow === blows.length - 1 && !factory.mutimode ? whole : part(whole));
  // The floating number and the anger show the part of this blow, but life and shield use the
  // other rule. A cost of -100 over two blows changes life by -50 and then by -100 in a duel, and
  // by -50 twice where all fight at once.
  return together(
    createNumberAction(factory, attacker.node, part(cost.imodhp), side),
    factory.fightScene.createChangeHpAction(attacker.node, soFar(cost.imodhp), side, soFar(cost.imodshield)),
    createNuqiChangeAction(factory, attacker.getBeauty<BeautyRole>(), part(cost.imodangry), side),
  );
}
