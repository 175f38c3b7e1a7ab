/*
 * Plays what the struck side shows: the body's reaction, the light and sound of the hit, and a red
 * flash. One dispatcher picks the reaction from the hit options. When an ally or a substitute
 * takes the blow, its handler moves the units about and calls the dispatcher again for the
 * newcomer, with its own flag cleared. Duels move figures across the field, while a fight of all
 * at once leaves them in their lanes and shows smoke, banners and reactions.
 */
import { heroStatus } from '../../data/constants';
import { GXMusic } from '../../data/gxmusic';
import { type Action, call, delay, hide, moveBy, moveTo, on, sequence, show, tintTo, together } from '../../engine';
import type { hero } from '../widgets/hero';
import type { actionfactory } from './actionfactory';
import { createPreBuffAction } from './arrows';
import { createSkillNameAction, getSkillAni } from './glows';
import type { HitOptions } from './hits';
import type { Side } from './host';
import { createSpecialMoveAction, motionAction } from './motions';
import { facing, GROUND, shifted, unitPlace } from './places';
import { hurtEffectOf, isHeavy } from './skills';
import { easeOut, pause } from './steps';
import { bodyOf, heroOf } from './units';

/** Where a fighter waits before he comes on, and where he goes. */
const [WINGS, OUT] = [-500, -640];

/** How a unit takes a hit. */
export function createHurtShakeAction(factory: actionfactory, unit: hero, isLeft: Side, options: HitOptions): Action {
  // The order decides: help for one's own side moves nobody, and a miss is dodged even if an ally
  // or a substitute was due to step in. Help and exchange come back here with their flag off, so
  // the newcomer reaches the wood or ordinary reaction below; with the flag left on, the calls
  // would never end.
  if (options.isself) return pause();
  if (options.bMiss) return createSpecialMoveAction(factory, unit);
  if (options.bHelp) return helpAction(factory, unit, isLeft, options);
  if (options.bExchange) return exchangeAction(factory, unit, isLeft, options);
  if (options.bWood) return factory.buffs.woodHurtAction(unit, isLeft);
  return together(
    unit.isSpine() ? staggerAction(factory, unit, options) : trembleAction(unit),
    shareAction(factory, isLeft, options),
  );
}

/**
 * The heavy motion is used only if the figure has it at building time. The push back to -50 and
 * the return take 0.1 + 0.2 + 0.2 + 0.3 = 0.8 s; `notmove` leaves them out for a unit whose node
 * the caller moves itself.
 */
function staggerAction(factory: actionfactory, unit: hero, { skillid = 0, notmove }: HitOptions): Action {
  const heavy = isHeavy(skillid);
  const motion = heavy && bodyOf(unit)?.getSpine().has('beattack01') ? 'beattack01' : 'beattack';
  const back = sequence(delay(0.1), on(unit.node, sequence(moveTo(0.2, -50, 0, easeOut), delay(0.2), moveTo(0.3, 0, 0))));
  return together(heavy ? createShakeWindow(factory) : pause(), motionAction(unit, motion), notmove ? pause() : back);
}

/**
 * The steps are relative and add up to 0 (25 - 28 + 9 - 6 + 2 - 2), so the unit ends where it
 * began. Change one and another must make up for it, or each hit would shift the unit.
 */
function trembleAction(unit: hero): Action {
  const way = facing(unit.getIsMe());
  return on(unit.node, sequence(delay(0.15), ...[25, -28, 9, -6, 2, -2].map((x) => moveBy(0.05, x * way, 0))));
}

function shareAction(factory: actionfactory, isLeft: Side, { bShareHurt, sharehp = 0, shareskillid = 0 }: HitOptions): Action {
  if (!bShareHurt) return pause();
  return together(
    factory.fightScene.shareHeadAction(isLeft, sharehp),
    createSkillNameAction(factory, shareskillid, 1, isLeft, true),
  );
}

/** An ally steps before the fighter, takes the hit (or both hits), and goes again. */
function helpAction(factory: actionfactory, ally: hero, isLeft: Side, options: HitOptions): Action {
  const { fightScene, mutimode } = factory;
  const current = heroOf(fightScene.getFightHero(isLeft));
  if (!current) return pause();
  const { hitcount, helpskillid = 0 } = options;
  // Happens while the play is built, not when it runs, so that the slide onto the field starts at
  // -500.
  if (!mutimode) ally.node.x = WINGS;
  // A double hit is built as two plays, and the ally stays on the field between them: hit 1 leaves
  // out the going, hit 2 the coming, and without a count both are played. The parts are passed as
  // functions so that nothing is built for one that is left out.
  const coming = (action: () => Action) => (hitcount === 2 ? pause() : action());
  const going = (action: () => Action) => (hitcount === 1 ? pause() : action());
  const onField = (action: () => Action) => (mutimode ? pause() : action());
  return together(
    coming(() => createSkillNameAction(factory, helpskillid, 1, isLeft, true)),
    fightScene.helpHeadAction(isLeft, current.getFightIdx(), ally.getFightIdx()),
    sequence(
      together(
        coming(() => onField(() => on(ally.node, sequence(show(), moveTo(0.3, 0, 0))))),
        coming(() => createHelpSmokeAction(factory, isLeft, 0)),
      ),
      together(
        coming(() => onField(() => on(current.node, moveTo(0.3, -160, 0, easeOut)))),
        createHurtShakeAction(factory, ally, isLeft, { ...options, bHelp: false, notmove: true }),
      ),
      delay(0.3),
      together(
        going(() => onField(() => on(current.node, moveTo(0.3, 0, 0)))),
        going(() => onField(() => on(ally.node, sequence(moveTo(0.3, OUT, 0), hide())))),
        going(() => createHelpSmokeAction(factory, isLeft, 1)),
      ),
    ),
  );
}

/** Another unit comes in for the fighter and takes the hit in his place. */
function exchangeAction(factory: actionfactory, incoming: hero, isLeft: Side, options: HitOptions): Action {
  const { fightScene, mutimode } = factory;
  // Looked up before the play changes the current fighter; afterwards the same call would answer
  // with the incoming unit.
  const outgoing = heroOf(fightScene.getFightHero(isLeft));
  if (!outgoing) return pause();
  const reaction = createHurtShakeAction(factory, incoming, isLeft, { ...options, bExchange: false, notmove: true });
  const banner = createSkillNameAction(factory, options.exchangeskillid ?? 0, 1, isLeft, true);
  const smoke = createHelpSmokeAction(factory, isLeft, 0);
  // In lanes nobody changes places, so the current fighter and the heads stay as they are.
  if (mutimode) return together(banner, reaction, smoke);
  incoming.node.x = WINGS;
  return sequence(
    call(() => {
      fightScene.setCurrentHeroInfo(isLeft, incoming.getFightIdx());
      // Setting the current fighter hides the other one, but here both must be seen on their way.
      outgoing.node.active = true;
      // Repeats the placing done at building time, so that the run starts at -500 whatever has
      // moved the node since.
      incoming.node.x = WINGS;
      incoming.node.active = true;
      incoming.setHeroStatus(heroStatus.Fighting);
      incoming.showBeauty(true);
    }),
    together(
      banner,
      fightScene.exchangeHeadMoveAction(isLeft, outgoing.getFightIdx(), incoming.getFightIdx()),
      sequence(on(incoming.node, moveTo(0.3, 0, 0)), reaction),
      smoke,
      sequence(
        on(outgoing.node, moveTo(0.3, OUT, 0)),
        call(() => {
          // Only after the 0.3 s run: switching the node off earlier would make him vanish on the
          // way.
          outgoing.setHeroStatus(heroStatus.Leave);
          outgoing.showBeauty(false);
          outgoing.node.active = false;
        }),
      ),
    ),
  );
}

/** A puff where an ally comes on (0) or goes off (1). */
function createHelpSmokeAction(factory: actionfactory, isLeft: Side, kind: 0 | 1): Action {
  const { x, y } = factory.getPos(isLeft);
  // Kind 0 gives `helpsmoke01` and kind 1 `helpsmoke02`.
  const name = `helpsmoke0${kind + 1}`;
  const place = { x, y: factory.mutimode ? y : GROUND };
  return factory.effect(name, place, { key: 'helpsmoke', index: kind, scaleX: -facing(isLeft) });
}

/**
 * Each row holds seconds, x and y. The places are absolute, not steps, so the last row must be 0,
 * 0 to bring the field back to rest; the whole takes 0.61 s.
 */
const SHAKES = [
  [0.1, 19, 10],
  [0.16, -16, -8],
  [0.12, 12, 6],
  [0.1, -8, -4],
  [0.08, 4, 2],
  [0.05, 0, 0],
] as const;
/** The whole field trembles. */
const createShakeWindow = ({ node }: actionfactory): Action =>
  on(node, sequence(...SHAKES.map(([seconds, x, y]) => moveTo(seconds, x, y))));

/** The light of an ordinary hit; a miss is only heard. */
export function createNormalHurtAction(factory: actionfactory, isLeft: Side, miss = false): Action {
  const sound = call(() => factory.playSfx(miss ? GXMusic.Miss : GXMusic.HURT));
  if (miss) return sequence(sound, pause());
  return sequence(sound, factory.effect('hurt', factory.getPos(isLeft), { scaleX: -1.6 * facing(isLeft), scaleY: 1.6 }));
}

/** Where all fight at once, these skills hit the middle of a side, some of them above it. */
const WIDE_SKILLS = [25, 65];
/**
 * Keyed by the hurt effect, not by the skill as the list above is. A wide skill whose effect is 43
 * is lit 300 higher, and one whose effect is missing here gets no lift.
 */
const WIDE_HEIGHTS: Record<number, number> = { 9: 100, 43: 300 };

/** The light of a skill's hit; help for one's own side is an arrow. */
export function createSkillHurtAction(factory: actionfactory, skill: number, isLeft: Side, same = false): Action {
  // Skill 0 and skills without a hurt effect still take 0.1 s. For one's own side the arrow
  // replaces light, sound and camera shake alike.
  const effect = skill ? hurtEffectOf(skill) : 0;
  if (!effect) return pause(0.1);
  if (same) return createPreBuffAction(factory, isLeft, true);
  const wide = factory.mutimode && WIDE_SKILLS.includes(skill);
  const place = wide ? shifted(unitPlace(isLeft), 0, WIDE_HEIGHTS[effect] ?? 0) : factory.getPos(isLeft);
  const name = getSkillAni(skill, false);
  return together(
    factory.effect(name, place, { scaleX: -facing(isLeft), noFade: true }),
    call(() => factory.playSfx(GXMusic.HURT)),
    isHeavy(skill) ? factory.fightScene.createCameraShakeAction() : pause(),
  );
}

/** The one who is hit flashes red. */
export function createHurtHighLight(unit: hero, unhurt: boolean): Action {
  if (unhurt) return pause();
  // Takes 0.15 s and ends on plain white, so a tint that the node had before is not restored.
  return on(unit.node, sequence(tintTo(0.05, '#ff0000'), delay(0.05), tintTo(0.05, '#ffffff')));
}
