import { GXMusic } from '../../data/gxmusic';
import { type Action, call, delay, fadeIn, type Node, on, sequence, together } from '../../engine';
import type { actionfactory } from './actionfactory';
import { appear } from './death';
import type { Place, Side } from './host';
import { jointPlace, shifted } from './places';
import { heroOf, laneOf } from './units';

interface Gate {
  readonly scaleX: number;
  readonly scaleY: number;
  /** How far below the place the lower half stands. */
  readonly below: number;
  readonly zIndex: number;
}

/** Light from above and a ring on the ground, between which somebody comes on. */
const gate = (factory: actionfactory, place: Place, { below, zIndex, ...scale }: Gate): Action =>
  together(
    factory.effect('roundIn_01', shifted(place, 0, 250), { ...scale, clip: 'roundin_01', zIndex, noFade: true }),
    factory.effect('roundIn_02', shifted(place, 0, -below), { ...scale, clip: 'roundin_02', zIndex: 0, noFade: true }),
  );

/** A general comes on to help with one attack. */
export function createPetJointAction(factory: actionfactory, generalId: number, isLeft: Side): Action {
  const { fightScene } = factory;
  fightScene.resetPetZOrder(isLeft);
  const helper = fightScene.createJointPet(generalId, isLeft);
  const enter = gate(factory, jointPlace(isLeft), { scaleX: 1.7, scaleY: 1.3, below: 243, zIndex: 11 });
  return helper ? together(sequence(delay(0.2), on(helper.node, fadeIn(0.3))), enter) : enter;
}

/** A unit comes on at the start of its round. */
export function createHeroRoundStartAction(factory: actionfactory, node: Node | null, isLeft: Side): Action | null {
  const unit = heroOf(node);
  if (!unit) return null;
  factory.fightScene.resetPetZOrder(isLeft);
  if (unit.getHudunValue() > 0) factory.buffs.showHudunAni(unit, isLeft, true, laneOf(unit.node));
  return sequence(
    call(() => factory.playSfx(GXMusic.PET_ON)),
    together(
      sequence(
        delay(0.2),
        call(() => appear(factory, unit, isLeft)),
        on(unit.node, fadeIn(0.3)),
      ),
      gate(factory, factory.getPos(isLeft), { scaleX: 1.5, scaleY: 1.1, below: 180, zIndex: 5 }),
    ),
  );
}
