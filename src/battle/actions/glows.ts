import { getSkillName } from '../../data/datamanager';
import { GXMusic } from '../../data/gxmusic';
import { type Action, call, on, sequence } from '../../engine';
import type { skillnamectrl } from '../widgets/skillnamectrl';
import type { actionfactory } from './actionfactory';
import type { Side } from './host';
import { facing } from './places';
import { attackEffectOf, hurtEffectOf, soundOf, twoDigits } from './skills';
import { later, pause } from './steps';

/** Light gathers around the one who is about to attack. */
export function createPreAttackAction(factory: actionfactory, isLeft: Side, atBeauty: boolean, sound = ''): Action {
  const place = atBeauty ? factory.getBeautyPos(isLeft) : factory.getPos(isLeft);
  return sequence(
    call(() => factory.playSfx(sound)),
    factory.effect('preattack', place, { scaleX: facing(isLeft) }),
  );
}

/** What flies from a far fighter to his target. */
export function createNormalAttackAction(factory: actionfactory, isLeft: Side, longRange: boolean): Action {
  if (!longRange) return pause(0.005);
  return sequence(
    call(() => factory.playSfx(GXMusic.AttackNormal)),
    factory.effect('normalAttack', factory.getPos(isLeft), { scaleX: 2 * facing(isLeft), scaleY: 2 }),
  );
}

/** Name of the effect, and of its clip, that a skill attacks or hits with. */
export const getSkillAni = (skill: number, attack: boolean): string =>
  attack ? `skill${twoDigits(attackEffectOf(skill))}` : `skillhurt${twoDigits(hurtEffectOf(skill))}`;

function soundOfAttack(skill: number, beauty: boolean): string {
  if (beauty) return GXMusic.BeautyAttack;
  const sound = soundOf(skill);
  return sound ? GXMusic.SKILL_ATTACK_PRE + twoDigits(sound) : GXMusic.AttackNormal;
}

/** A skill's light and its sound. */
export function createSkillAttackAction(factory: actionfactory, skill: number, isLeft: Side, beauty = false): Action {
  if (!skill) return pause(0.1);
  const sound = call(() => factory.playSfx(soundOfAttack(skill, beauty)));
  if (!attackEffectOf(skill)) return sequence(sound, pause(0.2));
  const name = getSkillAni(skill, true);
  const place = beauty ? factory.getBeautyPos(isLeft) : factory.getPos(isLeft);
  return sequence(sound, factory.effect(name, place, { scaleX: facing(isLeft), noFade: true }));
}

/** The blow comes back to whoever dealt it. */
export const createReBoundAni = (factory: actionfactory, isLeft: Side): Action =>
  factory.effect('rebound02', factory.getPos(isLeft), { scaleX: facing(isLeft), noFade: true });

/** The skill's name slides in: large beside the fighter, or small beside his beauty. */
export function createSkillNameAction(factory: actionfactory, skill: number, level: number, isLeft: Side, big: boolean): Action {
  if (!getSkillName(skill)) return pause();
  const place = big ? factory.getPos(isLeft) : factory.getBeautyPos(isLeft);
  return later(() => {
    const banner = factory.banner('skillname', isLeft ? 'leftskillname' : 'rightskillname', 1000);
    const text = banner?.getComponent<skillnamectrl>('skillnamectrl');
    if (!banner || !text) return pause();
    text.setData(skill, level);
    return on(banner, text.createEnterAction(isLeft, place, big));
  });
}
