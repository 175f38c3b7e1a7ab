/*
 * Runs a wide map that scrolls sideways, with entrances that lead to other scenes. The x of the
 * scrolled content ties the methods together: the scroll handler stores it and sets the arrows by
 * it, and onResize turns it back into an offset. Entrances are looked up in places by node name,
 * both for their signs and for what a tap does. A guide named in SceneData begins shortly after
 * loading; without one a finger may point at the valley.
 */
import { innerguide } from '../../common/innerguide';
import { isForClimber } from '../../contests/ghostvalley/towers';
import { getCommConfInt, getTips } from '../../data/configdata';
import { ATT_TYPE, SECOND_SCENE_DEFAULT_POS } from '../../data/constants';
import { getCurrentLv, getGuideValue, getSecondScenePos, setSecondScenePos } from '../../data/datamanager';
import { WAKE_GUIDE_KEY } from '../../data/guidekeys';
import {
  type ClickEvent,
  delay,
  moveBy,
  type Node,
  repeat,
  type ScrollView,
  scaleTo,
  sequence,
  stage,
  together,
} from '../../engine';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { showScene } from '../../shell/navigation';
import { scenebase } from '../../shell/scenebase';
import { shell } from '../../shell/shell';
import type { Taps } from '../../shell/taps';
import { requestNews } from '../news';
import { dayscroll } from './dayscroll';
import { entranceinfotips } from './entranceinfotips';
import { places, seeksValley } from './places';

/** What is still closed to the player stands in the shade. */
const SHADE = 170;
const SETTLED = 0.2;
/** Each has a step of the lesson about them. */
const TOWERS = [ATT_TYPE.ATT_WATER, ATT_TYPE.ATT_FIRE, ATT_TYPE.ATT_WOOD];
/**
 * Share of the screen's width that one tap on an arrow scrolls: 700 units on a width of 1000.
 */
const STRIDE = 0.7;

/** The lands before the city: one road through one day, and beside it the contests and travels. */
export class secondscene extends scenebase {
  list!: ScrollView;
  nodeEntrances!: Node[];
  arrowLeft!: Node;
  arrowRight!: Node;

  override onLoad(): void {
    super.onLoad();
    this.list.node.listen('scrolling', this.onScrollEvent, this);
    this.init();
  }
  override start(): void {
    super.start();
    this.manageOpenLv();
    this.scheduleOnce(() => requestNews('FlyGledePlatformScene', 'PrisonEnterScene', 'FairylandScene', 'ChampionshipsScene'), 1);
    this.playAni();
  }

  private init(): void {
    const { isbackscene, enable, data } = shell.SceneData;
    // Coming back from another scene keeps the stored position; any other visit starts from the
    // default one.
    if (!isbackscene) setSecondScenePos(SECOND_SCENE_DEFAULT_POS);
    const guide = enable ? (data as { indeguideid?: number } | null | undefined)?.indeguideid : undefined;
    this.scheduleOnce(() => {
      if (guide) {
        // Its place may lie beyond the edge of the screen.
        const place = this.guide.insideTarget(guide, 1);
        // Half a screen is taken off to bring the target to the middle: a place at 1500 on a width
        // of 1000 gives an offset of 1000.
        if (place) this.list.scrollToOffset({ x: place.x - stage.size.width / 2 });
        this.guide.begin(guide);
      } else if (stage.hasScene('GhostValleyScene') && seeksValley() && !getGuideValue(WAKE_GUIDE_KEY.GUIDE_GHOST_VALLEY_FIRST))
        commonprefabmanager.createClickGuide(this.node.find('kulutou'), 0, 0, 1, true);
    }, SETTLED);
  }

  // ---- the scroll

  /** The list fills the screen, and what was in its middle stays there. */
  override onResize(): void {
    const { width, height } = stage.size;
    const { list } = this;
    // Read before the scroll, since onScrollEvent overwrites it. It is minus the point of the road
    // in mid-screen: with a width of 1000 and -800 stored, the offset below becomes 300.
    const at = getSecondScenePos();
    for (const node of [list.node, list.view!]) node.setSize(width, height);
    list.content!.y = dayscroll.rise;
    list.scrollToOffset({ x: -width / 2 - at });
    this.onScrollEvent();
  }
  private onScrollEvent(): void {
    const { x } = this.list.content!;
    setSecondScenePos(x);
    this.showArrowManager(x);
  }
  /** Arrows tell where the scroll goes on. */
  private showArrowManager(x: number): void {
    const half = stage.size.width / 2;
    // One unit of tolerance at both ends. With a width of 1000 and content of 3000 the left arrow
    // goes from -501 upwards, the right one from -2499 downwards.
    if (x >= -half - 1) this.arrowLeft.active = false;
    else if (x <= 1 - this.list.content!.width + half) this.arrowRight.active = false;
    else this.arrowLeft.active = this.arrowRight.active = true;
  }
  /** Most of a screen further along the road. */
  private walk(way: number): void {
    this.list.scrollToOffset({ x: this.list.getScrollOffset().x + way * STRIDE * stage.size.width }, 0.6);
  }
  private playAni(): void {
    for (const [arrow, way, shrinks] of [
      [this.arrowLeft, -10, 0.5],
      [this.arrowRight, 10, 0.8],
    ] as const) {
      // The two moves cancel each other, so the picture doesn't drift however often this repeats.
      const out = together(moveBy(0.8, way, 0), scaleTo(0.8, 1.5));
      const back = together(moveBy(0.8, -way, 0), scaleTo(shrinks, 1));
      arrow.children[0].runAction(repeat(sequence(out, delay(0.1), back)));
    }
  }

  // ---- places

  private manageOpenLv(): void {
    for (const entrance of this.nodeEntrances) {
      const tag = entrance.getComponentInChildren(entranceinfotips)!;
      const { tip = '', level, known } = places[entrance.name];
      tag.node.active = known?.() ?? true;
      // A place without a level needs 0. If 30 is needed, a player of level 29 sees that number
      // and the shade; at 30 the sign gets 0 and full opacity.
      const needed = level ? getCommConfInt(level) : 0;
      const isOpen = getCurrentLv() >= needed;
      tag.setName(getTips(tip));
      tag.setOpenLv(isOpen ? 0 : needed);
      tag.node.opacity = isOpen ? 255 : SHADE;
    }
  }
  protected override readonly taps: Taps = {
    arrowleft: () => this.walk(-1),
    arrowright: () => this.walk(1),
  };
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    places[event.target.name]?.go(this, event.target);
  }

  // ---- guides

  readonly guide = new innerguide(this, {
    25: [{ at: 'zhujianchi', run: () => showScene('DarkNightBattleFieldScene') }],
    26: [{ at: 'btnFeiYuan', run: () => showScene('FlyGledePlatformScene') }],
    // It ends with the first tower that lets the player in today.
    50: TOWERS.map((atttype) => ({
      at: 'kulutou',
      // Each step keeps its own atttype, so the tower that is tested here is also the one handed
      // to the next scene.
      isVain: () => !isForClimber(atttype),
      awaits: () => showScene('GhostValleyScene', { data: { indeguideid: 51, atttype } }),
    })),
    53: [{ at: 'jianyubtn', run: () => showScene('PrisonEnterScene') }],
  });
}
