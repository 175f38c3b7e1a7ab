/*
 * Composes the records in which the beauties' stage itself acts: falling meteors, a strike, or a
 * lotus that gives buffs. The row number in the record's skill field picks the stage, and each
 * stage joins the same few pieces, name, impact, hit and buff, in its own way. As that field holds
 * a row and no skill, it is exchanged for a real skill number before buffs are composed.
 */
import { getStringValue, getTips } from '../../data/configdata';
import { GXMusic } from '../../data/gxmusic';
import { type Action, call, delay, sequence, together } from '../../engine';
import { ATTACK_ACT_MULTIDAMAGE } from '../../proto';
import { copy } from '../../proto/fields';
import type { actionfactory } from './actionfactory';
import { createPreBuffAction } from './arrows';
import { createMeteorEmbattleAction } from './cutins';
import { createGroupHurtAction } from './grouphurt';
import { type Act, aim, costAction, hitOptions } from './hits';
import type { Place, Side } from './host';
import { createHurtShakeAction, createNormalHurtAction } from './hurt';
import { facing, shifted, unitPlace } from './places';
import { createBuffAction } from './skillbuffs';
import { twoDigits } from './skills';
import { pause } from './steps';

/** Stages of the beauties, by their rows; any other number is the lotus. */
const [METEOR, STRIKE, LOTUS] = [1, 2, 3];
/** The skills whose buffs the stages put up. */
const BUFFS: Record<number, number> = { [STRIKE]: 2001, [LOTUS]: 2002 };
/**
 * Numbers of the impact effects; 11 becomes `skillhurt11`.
 */
const [METEOR_HIT, STRIKE_HIT] = [11, 13];

/** The beauties' own stage takes part in the battle. */
export function createBeautyEmbattleAction(factory: actionfactory, act: Act): Action {
  if (act.record.iskillid === METEOR) return createEmbattleEmeteorAction(factory, act);
  if (act.record.iskillid === STRIKE) return createEmbattleBeautyAction(factory, act);
  return createEmbattleLotusAction(factory, act);
}

/**
 * The cut-in plays to its end first. The target then reacts 0.5 into the shower, just as the
 * second meteor starts. This stage has no entry in `BUFFS` and puts none up.
 */
function createEmbattleEmeteorAction(factory: actionfactory, act: Act): Action {
  const [side, hurtSide] = [act.attacker.getIsMe(), act.target.getIsMe()];
  return sequence(
    createMeteorEmbattleAction(factory, !side),
    together(
      createEmeteorHurtAction(factory, METEOR_HIT, hurtSide, side === hurtSide),
      sequence(delay(0.5), hitAction(factory, act)),
    ),
  );
}

/**
 * Strictly one after another: two seconds of the name, the impact, the target's reaction, and last
 * the buffs.
 */
function createEmbattleBeautyAction(factory: actionfactory, act: Act): Action {
  const [side, hurtSide] = [act.attacker.getIsMe(), act.target.getIsMe()];
  return sequence(
    nameAction(factory, side, STRIKE),
    createEmbattleHurtAction(factory, STRIKE_HIT, hurtSide, side === hurtSide),
    hitAction(factory, act),
    buffAction(factory, act, STRIKE),
  );
}

/**
 * The lotus hurts nobody, so the record's targets are not turned into hits here.
 */
const createEmbattleLotusAction = (factory: actionfactory, act: Act): Action =>
  sequence(nameAction(factory, act.attacker.getIsMe(), LOTUS), buffAction(factory, act, LOTUS));

/** The stage's name stands over its side for two seconds. */
const nameAction = ({ fightScene }: actionfactory, isLeft: Side, stage: number): Action =>
  together(
    call(() =>
      fightScene.showEmbattle(isLeft, true, getTips('beauty') + getStringValue('beautybattlefield', stage, 'battle_name'), 2),
    ),
    delay(2),
  );

/**
 * Row 2 becomes skill 2001 and row 3 becomes 2002, at level 1. Immunity is set to 0, so a target
 * who resists control gets these buffs as well.
 */
const buffAction = (factory: actionfactory, { attacker, target, record }: Act, stage: number): Action =>
  createBuffAction(factory, attacker, target, copy(record, { iskillid: BUFFS[stage], shskilllvl: 1, shimmunecontrol: 0 }));

/** How the target takes it; nobody steps in for him. */
function hitAction(factory: actionfactory, act: Act): Action {
  const { record, target } = act;
  // Without an entry for a target there is nothing to take off, and the stage goes on after a
  // pause.
  if (!record.vpasobj.length) return pause();
  // `aim` may choose an ally who steps in. The target is put back and both flags are cleared, so
  // that the pieces below do not act on such a change.
  const strike = { ...aim(factory, act), target, aid: false, swap: false };
  const { hurtSide } = strike;
  // All of it starts together; the others of the side join in if the record says that several are
  // hit.
  return together(
    createHurtShakeAction(factory, target, hurtSide, { ...hitOptions(strike), skillid: record.iskillid }),
    createNormalHurtAction(factory, hurtSide),
    costAction(factory, strike),
    record.shacttype === ATTACK_ACT_MULTIDAMAGE ? createGroupHurtAction(factory, target, hurtSide, record.vpasobj) : pause(),
  );
}

/** Three meteors fall around a side, half a second apart. */
function createEmeteorHurtAction(factory: actionfactory, impact: number, isLeft: Side, same: boolean): Action {
  // A stage that works on its own side shows the rising arrow in place of an impact.
  if (same) return createPreBuffAction(factory, isLeft, true);
  // Mirrors the pattern for the two sides: the second meteor lands at `-way` and 100 up, the third
  // at `way` and 100 down.
  const way = 100 * facing(isLeft);
  const place = unitPlace(isLeft);
  const fall = (dx: number, dy: number) => impactAction(factory, impact, shifted(place, dx, dy), isLeft, 1.5);
  // The sound belongs to the shower as a whole and is played once, not per meteor.
  return together(
    factory.fightScene.createCameraShakeAction(),
    call(() => factory.playSfx(GXMusic.HURT)),
    fall(0, 0),
    sequence(delay(0.5), fall(-way, 100)),
    sequence(delay(1), fall(way, -100)),
  );
}

function createEmbattleHurtAction(factory: actionfactory, impact: number, isLeft: Side, same: boolean): Action {
  if (same) return createPreBuffAction(factory, isLeft, true);
  // Unlike the meteors, which use the fixed place of a side, this impact follows the unit into its
  // lane.
  return together(
    factory.fightScene.createCameraShakeAction(),
    call(() => factory.playSfx(GXMusic.HURT)),
    impactAction(factory, impact, factory.getPos(isLeft), isLeft, 1),
  );
}

function impactAction(factory: actionfactory, impact: number, place: Place, isLeft: Side, size: number): Action {
  const name = `skillhurt${twoDigits(impact)}`;
  // The picture is turned against the way the side faces: with a size of 1.5 and a facing of 1 it
  // gets a `scaleX` of -1.5 and a `scaleY` of 1.5.
  return factory.effect(name, place, { scaleX: -size * facing(isLeft), scaleY: size, noFade: true });
}
