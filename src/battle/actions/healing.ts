/*
 * Builds the plays for healing and revival, of one unit or of several on a side, out of an attack
 * record. The group plays begin with the skill's banner or a beauty's attack, then show a light
 * over the heads while life changes run side by side; the single heal starts its light together
 * with the banner. Both group plays match the record's entries to heads through one helper.
 * Targets and amounts are read while a play is built, but the wood clone and a unit's status are
 * tested or set only when their step runs.
 */
import { heroStatus } from '../../data/constants';
import { GXMusic } from '../../data/gxmusic';
import { type Action, call, type Node, sequence, together } from '../../engine';
import type { TAttackData, TAttackObj } from '../../proto';
import { copy } from '../../proto/fields';
import type { hero } from '../widgets/hero';
import type { actionfactory } from './actionfactory';
import { createBeautyAttackAction } from './beautyattack';
import { createPreAttackAction, createSkillNameAction } from './glows';
import type { Act } from './hits';
import type { BeautyRole, HeadRole, Side } from './host';
import { createNumberAction } from './numbers';
import { pause } from './steps';
import { headPlace, headsOf, heroOf, laneOf } from './units';

/** A unit heals. */
export function createReviveHpAction(factory: actionfactory, { attacker, record }: Act): Action {
  const side = attacker.getIsMe();
  const { iskillid, shskilllvl, vpasobj } = record;
  const banner = createSkillNameAction(factory, iskillid, shskilllvl, side, true);
  // Just the first entry counts for a single heal; with an empty list the banner is the whole
  // play.
  const [heal] = vpasobj;
  if (!heal) return banner;
  const { buffs, fightScene } = factory;
  // Tested inside the call, so it sees the wood state at the moment when the life changes, not at
  // building time.
  const stepOut = call(() => {
    if (buffs.isShowWoodAni(side)) buffs.swapWood(attacker, side, false);
  });
  // Waits until the number and the life change have ended, then counts the buffs afresh: at 0
  // there is no swap back.
  const stepBack = call(() => {
    if (buffs.getWoodBuffCount(side) > 0) buffs.swapWood(attacker, side, true);
  });
  return together(
    sequence(
      banner,
      together(
        createNumberAction(factory, attacker.node, heal.imodhp, side, heal.bcritical),
        fightScene.createChangeHpAction(attacker.node, heal.imodhp, side, heal.imodshield),
        stepOut,
      ),
      stepBack,
    ),
    factory.effect('blood', factory.getPos(side), { key: 'revivehpeff', noFade: true }),
  );
}

/** Each unit that the record names, with its head and the head's place in its column. */
const named = (factory: actionfactory, isLeft: Side, targets: readonly TAttackObj[]) =>
  targets.flatMap((change) => {
    // `shpos` counts from 1 and the unit list from 0, so shpos 3 is index 2. That index is not the
    // head's place in the column, and the two must not be mixed up. An entry with a negative place
    // is dropped.
    const index = change.shpos - 1;
    const place = headPlace(factory, isLeft, index);
    return place < 0 ? [] : [{ change, index, place, head: headsOf(factory, isLeft)[place] }];
  });

/** A light over all of a side's heads. */
function lightOverHeads(factory: actionfactory, heads: readonly Node[], name: string, key: string): Action {
  // Needs at least one head, as reading the parent of a missing first head would throw; both
  // callers return early on an empty list.
  const { x, y } = heads[0].parent ?? { x: 0, y: 0 };
  return factory.effect(name, { x, y }, { key, noFade: true });
}

/** A general or a beauty heals several units. */
export function createGroupReviveHpAction(factory: actionfactory, act: Act): Action {
  const { attacker, record } = act;
  const { iskillid, shskilllvl, vpasobj, stiniobj } = record;
  const { fightScene, buffs } = factory;
  const side = attacker.getIsMe();
  // A function, so that these are built only on the paths that play them. Without a `stiniobj` the
  // head index becomes 0 - 1 = -1.
  const caster = () => [
    createSkillNameAction(factory, iskillid, shskilllvl, side, true),
    fightScene.recoverhpHeadAction(side, (stiniobj?.shpos ?? 0) - 1, true),
  ];
  if (!vpasobj.length) return together(...caster());
  const heads = headsOf(factory, side);
  if (!heads.length) return call(() => {});

  const byBeauty = stiniobj !== undefined && attacker.getBeauty<BeautyRole>()?.getBeautyId() === stiniobj.iid;
  const pieces = named(factory, side, vpasobj).map(({ change, index, place, head }) => {
    // The attacker gets the full life change on his own node; for the others the head alone is
    // updated, which is why they also pass the place in the column.
    const own = attacker.getFightIdx() === index;
    const unit = own ? attacker.node : fightScene.getFightHero(side, index);
    return together(
      fightScene.recoverhpHeadAction(side, index),
      sequence(
        fightScene.createChangeHpAction(unit, change.imodhp, side, change.imodshield, !own, own ? undefined : place),
        call(() => {
          if (buffs.isShowWoodAni(side)) attacker.node.active = false;
        }),
      ),
      createNumberAction(factory, head, change.imodhp, side, false, { x: side ? 50 : -50, y: -50 }),
    );
  });
  return sequence(
    byBeauty ? createBeautyAttackAction(factory, { ...act, record: gesture(record, attacker) }) : sequence(...caster()),
    together(lightOverHeads(factory, heads, 'blood', 'revivehpeff'), ...pieces),
  );
}

/** What the beauty herself plays of it; everybody is healed at his head afterwards, the one who fights now, too. */
function gesture(record: TAttackData, unit: hero): TAttackData {
  // Life and shield are zeroed because the pieces after the beauty's attack pay them out;
  // otherwise the first entry would be healed twice. Anger is kept, but from the fighter's own
  // entry: with entries for shpos 1 and shpos 2 (anger 20) and the fighter at index 1, the result
  // is one entry for shpos 1 with life 0 and anger 20. The list is not empty here, since the
  // caller has already returned in that case.
  const [first] = record.vpasobj;
  const own = record.vpasobj.find(({ shpos }) => shpos - 1 === unit.getFightIdx());
  const { imodangry = 0 } = own ?? {};
  return copy(record, { vpasobj: [copy(first, { blive: true, imodhp: 0, imodshield: 0, imodangry })] });
}

/** Fallen units come back: the one who fights now onto the field, the others into the wings. */
export function createGroupReviveAction(factory: actionfactory, { attacker, record }: Act): Action {
  const { iskillid, shskilllvl, vpasobj } = record;
  const { fightScene, lanes } = factory;
  const side = attacker.getIsMe();
  const banner = createSkillNameAction(factory, iskillid, shskilllvl, side, true);
  if (!vpasobj.length) return banner;
  const heads = headsOf(factory, side);
  if (!heads.length) return call(() => {});

  const pieces = named(factory, side, vpasobj).map(({ change, index, place, head }) => {
    const node = fightScene.getFightHero(side, index);
    const current = index === fightScene.getFightHeroIdx(side);
    return together(
      fightScene.recoverhpHeadAction(side, index, false, true),
      fightScene.createChangeHpAction(node, change.imodhp, side, change.imodshield, !current, place),
      call(() => {
        const unit = heroOf(node);
        if (!unit) return;
        // With lanes, each revived unit goes back to fighting; in a duel just the current one
        // returns. If index 0 fights and index 2 is revived in a duel, index 2 gets the status
        // Leave below and its head is told so.
        if (lanes || current) {
          // His life, which comes in a moment, brings him back himself.
          if (lanes) unit.setHeroStatus(heroStatus.Fighting);
          fightScene.showShadow(side, unit.getBeauty() !== null, laneOf(unit.node));
          return;
        }
        unit.setHeroStatus(heroStatus.Leave);
        head.getComponent<HeadRole & { setLeave(): void }>('head')?.setLeave();
      }),
    );
  });
  // The steps follow one another: banner, light, then life. The pause keeps the last step from
  // being empty when no entry has a head.
  return sequence(
    together(createPreAttackAction(factory, side, false, GXMusic.SKILL_PRE), banner),
    lightOverHeads(factory, heads, 'grouprevive01', 'groupreviveani'),
    together(...pieces, pause()),
  );
}
