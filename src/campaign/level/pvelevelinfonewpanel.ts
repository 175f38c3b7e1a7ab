import { getNumberValue, getRowObject } from '../../data/configdata';
import { getPveStepValue, setPveStepValue } from '../../data/datamanager';
import { call, delay, fadeIn, fadeOut, moveTo, type Node, sequence } from '../../engine';
import type { TCommAward } from '../../proto';
import type { PanelOwner } from '../../shell/panelbase';
import type { Prefab } from '../../shell/resmanager';
import type { player } from '../map/player';
import { firstDrops, keyOf, levelinfo, type Stage } from './levelinfo';

export const LEVEL_PANEL = 'pve/pvelevelinfonewpanel';

/** Between two footlights. */
const STEP = 186;
const WALK = { wait: 0.5, stage: 1.6, slide: 3, fade: 0.8 };
const FEET = -50;
const HEAD = 0.7;
const LAST = 10;

const stageOf = (key: number): Stage => ({ chapter: Math.floor(key / 1000), level: key % 1000 });
const exists = (stage: Stage): boolean => getNumberValue('pvelevel', keyOf(stage), 'map_id') > 0;

/** The next level before the fight, on a small stage of its own: the avatar walks on from footlight to footlight. */
export class pvelevelinfonewpanel extends levelinfo {
  /** Footlights that slide beneath the avatar, the first level's at 0. */
  steps!: Node;
  playerzone!: Node;
  /** Where the strongest of the enemies waits. */
  foe!: Node;
  chest!: Node;
  /** Makes the avatar, an enemy's head, the enemy himself, a footlight, and the land behind. */
  override make?: {
    player: Prefab;
    head: Prefab;
    foe(general: number): Node;
    step(text: string, current: boolean): Node;
    land(chapter: number): Node;
  };

  private avatar: player | null = null;
  private readonly landnode: Node[] = [];

  override onLoad(): void {
    super.onLoad();
    const node = this.make!.player();
    this.playerzone.addChild(node, 50);
    node.setPosition(0, FEET);
    this.avatar = node.getComponent<player>('player');
  }

  override show(father: PanelOwner | null, _drops?: readonly TCommAward[], _mayFight = true, wakeguide = false): void {
    super.show(father);
    const { current } = this;
    const remembered = stageOf(getPveStepValue() ?? keyOf(current));
    const before = exists(remembered) ? remembered : current;
    const moves = keyOf(before) !== keyOf(current);
    this.present(moves ? before : current);
    this.buildStep();
    if (moves) this.playerMoveToNext();
    setPveStepValue(keyOf(current));
    this.chest.active = firstDrops(current).length > 0;
    this.showWays(wakeguide);
  }

  // ---- the level

  private present(stage: Stage): void {
    this.lblLevel.text = `${stage.chapter}-${stage.level} ${getRowObject('pvelevel', keyOf(stage))?.sub_title ?? ''}`;
    this.showEnemies(stage, HEAD);
    this.showFoe(stage);
  }
  private showFoe(stage: Stage): void {
    for (const old of [...this.foe.children]) old.destroy();
    const monsters = (getRowObject('pvelevel', keyOf(stage))?.monster ?? '')
      .split('|')
      .map((id) => getRowObject('monsterConfig', id));
    const [strongest] = monsters.filter((monster) => monster !== null).sort((a, b) => Number(b.score) - Number(a.score));
    if (strongest) this.foe.addChild(this.make!.foe(Number(strongest.general_id)));
  }
  /** The chapter's levels as footlights; the last one and those beyond are dark. */
  private buildStep(): void {
    const { chapter, level } = this.current;
    let last = LAST;
    while (last > 1 && !exists({ chapter, level: last })) last--;
    for (const old of [...this.steps.children, ...this.landnode.splice(0)]) old.destroy();
    for (let index = 0; index <= last + 2; index++) {
      const isBorder = index < 1 || index > last;
      const step = this.make!.step(isBorder ? '' : String(index), index === level);
      step.x = index * STEP;
      this.steps.addChild(step);
    }
    this.steps.stopAllActions();
    this.steps.x = -level * STEP;
    const land = this.make!.land(chapter);
    this.playerzone.addChild(land, -1);
    this.landnode.push(land);
  }

  /** The avatar walks on to the new level; at the first of a land he comes in from the left. */
  private playerMoveToNext(): void {
    const { avatar, steps, current, playerzone, lblLevel, listEnemy } = this;
    const enters = current.level <= 1;
    const way = enters ? playerzone.width / 2 : 0;
    if (avatar) {
      avatar.node.stopAllActions();
      avatar.node.setPosition(-way, FEET);
      avatar.node.runAction(
        sequence(
          delay(WALK.wait),
          call(() => avatar.walkInPlace()),
          way ? moveTo(WALK.stage, 0, FEET) : delay(WALK.slide),
          call(() => avatar.stopMove()),
        ),
      );
    }
    if (!enters) {
      steps.x += STEP;
      steps.runAction(sequence(delay(WALK.wait), moveTo(WALK.slide, steps.x - STEP, steps.y)));
    }
    lblLevel.node.runAction(
      sequence(
        fadeOut(WALK.fade),
        call(() => this.present(current)),
        fadeIn(WALK.fade),
      ),
    );
    for (const node of [listEnemy, this.foe]) node.runAction(sequence(fadeOut(WALK.fade), fadeIn(WALK.fade)));
  }
}
