/*
 * Spreads one blow over the several units it hits and plays their reactions together. The battle
 * mode decides once for the whole list whether they show on the field or at the portraits. A hit
 * with nobody to show it yields null and drops out, and if none is left a pause is returned.
 */
import { type Action, call, sequence, together } from '../../engine';
import type { TAttackObj } from '../../proto';
import type { head } from '../widgets/head';
import type { hero } from '../widgets/hero';
import type { actionfactory } from './actionfactory';
import { createDieAction } from './death';
import type { Side } from './host';
import { createHurtShakeAction, createNormalHurtAction } from './hurt';
import { createNumberAction } from './numbers';
import { pause } from './steps';
import { headPlace, headsOf, unitAt } from './units';

/** A blow that hits several: the main target reacts by itself, the others here, on the field or at their heads. */
export function createGroupHurtAction(factory: actionfactory, target: hero, isLeft: Side, hits: readonly TAttackObj[]): Action {
  const one = factory.mutimode ? hurtOnField : hurtAtHead;
  const pieces = hits.flatMap((hit) => one(factory, target, isLeft, hit) ?? []);
  return pieces.length ? together(...pieces) : pause();
}

function hurtOnField(factory: actionfactory, target: hero, isLeft: Side, hit: TAttackObj): Action | null {
  // Positions in the report count from 1, fight indexes from 0: with the main target at index 2,
  // the hit with shpos 3 is skipped.
  const unit = hit.shpos - 1 === target.getFightIdx() ? null : unitAt(factory, isLeft, hit.shpos);
  if (!unit) return null;
  // The fall is decided while this is being built, so the coming change is passed along. With 300
  // life, an imodhp of -300 leaves 0 and the unit falls, while -200 leaves 100 and gives just a
  // short delay. In this mode blive does not decide it.
  return sequence(
    together(
      createHurtShakeAction(factory, unit, isLeft, {}),
      createNormalHurtAction(factory, isLeft),
      createNumberAction(factory, unit.node, hit.imodhp, isLeft, hit.bcritical),
      factory.fightScene.createChangeHpAction(unit.node, hit.imodhp, isLeft, hit.imodshield),
    ),
    createDieAction(factory, unit, isLeft, hit.blive, false, hit.imodhp),
  );
}

function hurtAtHead(factory: actionfactory, target: hero, isLeft: Side, hit: TAttackObj): Action | null {
  const { fightScene } = factory;
  const index = hit.shpos - 1;
  const place = headPlace(factory, isLeft, index);
  const node = headsOf(factory, isLeft)[place];
  if (!node) return null;
  const unit = fightScene.getFightHero(isLeft, index);
  // Unlike on the field, the main target is not left out: its portrait shows number, effect and
  // death too, and only the life change is skipped.
  return sequence(
    call(() => {
      // Null for a survivor, which turns both calls below into no-ops.
      const portrait = hit.blive ? null : node.getComponent<head>('head');
      portrait?.setDied();
      portrait?.setProgress(0);
    }),
    together(
      index === target.getFightIdx()
        ? pause()
        : fightScene.createChangeHpAction(unit, hit.imodhp, isLeft, hit.imodshield, true, place),
      createNumberAction(factory, node, hit.imodhp, isLeft, hit.bcritical, { x: 0, y: -50 }),
      factory.effect('skillhurt02', { x: 0, y: 0 }, { parent: node }),
    ),
  );
}
