import { heroStatus } from '../../data/constants';
import { type Action, call, delay, fadeIn, on, sequence, together } from '../../engine';
import { DIRECT_SELF } from '../../proto';
import type { hero } from '../widgets/hero';
import type { actionfactory } from './actionfactory';
import type { Act } from './hits';
import type { Side } from './host';
import { gesture } from './motions';
import { shifted } from './places';
import { laneOf } from './units';

/** Off the field, with beauty and shadow; who had only stepped in leaves the shadow to the one who fights. */
function vanish({ lanes, duel }: actionfactory, unit: hero, isLeft: Side): void {
  unit.node.active = false;
  unit.showBeauty(false);
  if (lanes) lanes.hideShadow(unit, isLeft);
  else if (duel?.getFightHero(isLeft) === unit.node) duel.hideShadow(isLeft, unit.getBeauty() !== null);
}

/** The unit falls if the change leaves it no life. An ally who took a hit for another just disappears. */
export function createDieAction(
  factory: actionfactory,
  unit: hero,
  isLeft: Side,
  alive: boolean,
  aid: boolean,
  hpChange = 0,
): Action {
  if ((alive && !factory.mutimode) || unit.getCurrentHp() + hpChange > 0) return delay(0.01);
  const fall = sequence(
    delay(0.08),
    call(() => {
      unit.setHeroStatus(heroStatus.Dead);
      vanish(factory, unit, isLeft);
    }),
  );
  return aid ? fall : together(fall, factory.effect('die', factory.getPos(isLeft)));
}

/** The unit comes back to life. */
export function createReviveAction(factory: actionfactory, unit: hero, isLeft: Side): Action {
  const place = factory.getPos(isLeft);
  return together(
    sequence(
      delay(0.4),
      call(() => appear(factory, unit, isLeft)),
      gesture(unit, 'revive'),
      on(unit.node, fadeIn(0.3)),
    ),
    factory.effect('relive', factory.mutimode ? place : shifted(place, 0, -225)),
  );
}

/** On the field with beauty and shadow, still transparent. */
export function appear({ fightScene }: actionfactory, unit: hero, isLeft: Side): void {
  unit.setHeroStatus(heroStatus.Fighting);
  unit.node.opacity = 0;
  unit.node.active = true;
  unit.showBeauty(true);
  fightScene.showShadow(isLeft, unit.getBeauty() !== null, laneOf(unit.node));
}

/** The units that fight now leave the field: both, or the one of the side that the record names. */
export function createLeaveAction(factory: actionfactory, { attacker, target, record }: Act): Action {
  const both = record.shiniside !== record.shpasside;
  const onlyLeft = !both && record.shiniside === DIRECT_SELF;
  const leaving = both ? [attacker, target] : [attacker];
  return sequence(
    call(() => {
      for (const unit of leaving) {
        if (unit.getHeroStatus() !== heroStatus.Dead) unit.setHeroStatus(heroStatus.Leave);
        if (!factory.mutimode || unit.getCurrentHp() <= 0) vanish(factory, unit, unit.getIsMe());
      }
    }),
    factory.effect('roundIn_03', shifted(factory.getPos(onlyLeft), 0, 250), {
      clip: 'roundin_03',
      scaleX: 1.5,
      scaleY: 1.1,
      zIndex: 11,
      noFade: true,
    }),
  );
}
