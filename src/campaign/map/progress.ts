import type { levelpassawardfloatbox } from '../../common/levelpassawardfloatbox';
import { getNumberValue, getStringValue } from '../../data/configdata';
import { petType } from '../../data/constants';
import { getRolePicUrl, mirror } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { call, type Node, sequence } from '../../engine';
import { PK_RET_WIN } from '../../proto';
import { hasPrefab, loadPrefab } from '../../resources';
import { effectPrefab } from '../../shell/effectprefab';
import { simpleani } from '../../shell/widgets/simpleani';
import { LevelKind } from '../level/fightlaunch';
import type { awardpreview } from './awardpreview';
import { concern } from './concern';
import type { levelmark, MarkManner } from './levelmark';

const BOX = 'ghostvalley/levelpassawardfloatbox';
/** Where the light stands over a city. */
const LIGHT = { x: -3, y: 2 };
/** The next land is looked at for a moment. */
const LOOK = 0.2;
const WON = 2;

/** How far the player has come: the marker of the next level, the light that moves on, and what stands beside the map. */
export class progress extends concern {
  /** Markers by the kind of their level. */
  marks!: Readonly<Record<number, levelmark>>;
  milestones!: Node;
  preview!: awardpreview;

  private box: levelpassawardfloatbox | null = null;

  // ---- the marker of the next level

  private get mark(): levelmark {
    const { chapter, level } = this.scene.challengeData;
    return this.marks[getNumberValue('pvelevel', 1000 * chapter + level, 'lvl_type')] ?? this.marks[LevelKind.Common];
  }
  /** The button that leads to the next level. */
  marker(): Node {
    return this.mark.node;
  }

  /** Marks the level; after a battle the one that was fought. */
  createCurChapterBoss(chapter: number, level: number, afterFight = false, entry?: number): void {
    const { land, controls, rivals } = this.scene;
    const key = 1000 * chapter + level;
    const kind = getNumberValue('pvelevel', key, 'lvl_type');
    for (const [each, mark] of Object.entries(this.marks)) mark.node.active = Number(each) === kind;
    const mark = this.marks[kind];
    const settle = () => {
      rivals.minimanStartAutoMove();
      controls.resetChallengeAni();
    };
    if (mark) {
      const { x, y } = land.placeOf(chapter);
      mark.node.setPosition(x, y);
      const isBeaten = afterFight && entry === 0 && this.hasMovedOn;
      if (kind === LevelKind.Boss) mark.showHead(bossOf(key));
      if (kind === LevelKind.Boss && isBeaten) {
        mark.fall();
        this.scheduleOnce(settle, WON);
      } else mark.appear(mannerOf(key), settle);
    } else settle();
    land.showLevel(chapter, level);
    if (!afterFight) controls.getIsCanChallenge();
  }
  /** The rest after a fight, as a veil over the marker that takes `wait` of `interval` seconds to go. */
  showWait(wait: number, interval: number): void {
    for (const mark of Object.values(this.marks)) mark.veil(mark === this.mark ? wait : 0, interval);
  }

  // ---- on to the next

  /** The player comes from a level that he has won; not from an old story, nor from another kind of battle. */
  get hasMovedOn(): boolean {
    const { oldPassChapter: chapter, oldPassLevel: level } = mirror;
    const { curPassChapter, curPassLevel, isFromBattle } = this.scene;
    const isFurther = curPassChapter > chapter || (curPassChapter === chapter && curPassLevel > level);
    return isFurther && isFromBattle && getUserDb('pkReport')?.shpkret === PK_RET_WIN;
  }
  /** Moves the light if the last battle has brought the player on; false when it hasn't. */
  managePvelightAni(): boolean {
    const { hasMovedOn, scene } = this;
    if (hasMovedOn) this.playPvelightAni();
    else scene.controls.getIsCanChallenge();
    return hasMovedOn;
  }
  private playPvelightAni(): void {
    const { land } = this.scene;
    const city = land.placeOf(mirror.oldPassChapter);
    const light = effectPrefab('effect/pve_light_1');
    land.node.addChild(light, 60);
    light.setPosition(city.x + LIGHT.x, city.y + LIGHT.y);
    const goOn = () => {
      light.destroy();
      this.manageCloudUnlockAni();
    };
    this.node.runAction(sequence(light.getComponent(simpleani)!.createTimeAnimation('pve_light_1'), call(goOn)));
  }
  /** Within a land the next lamp is lit; after its last level the way into the next one opens. */
  private manageCloudUnlockAni(): void {
    const { scene } = this;
    if (scene.curPassChapter > mirror.oldPassChapter) return this.playCloudUnlockAni();
    scene.land.lightLamp(scene.curPassChapter, scene.curPassLevel);
    this.createCurChapterBoss(scene.curPassChapter, scene.curPassLevel);
    scene.aftermath.manageLeveUpOpen();
  }

  /** The clouds part, the camera flies ahead and back, and the avatar sets off into the new land. */
  playCloudUnlockAni(): void {
    const { scene } = this;
    const { aftermath, land, cpntCamera, controls, guide, player } = scene;
    const { chapter, level } = scene.challengeData;
    aftermath.stir();
    const [from, to] = [land.cityOf(Math.max(1, mirror.oldPassChapter)), land.cityOf(chapter)];
    controls.mapautomove = true;
    // A panel opened now would lie below the first lesson, so nothing can be touched.
    if (guide.isLeading) scene.beginBlock();
    cpntCamera.setStopFollow(true);
    land.open(chapter);
    player.node.active = true;
    // Whoever wants to go on finds his avatar there already.
    const isHurried = () => controls.isAwaited && !guide.isLeading;
    const walk = () => {
      aftermath.stir();
      cpntCamera.setStopFollow(false);
      controls.mapautomove = false;
      if (isHurried()) player.setCurChapterPosition(to);
      player.setCallBack(this, guide.isEnteringSecondLand ? guide.tellOfTheRiver : aftermath.manageLeveUpOpen);
      player.setNeedCallBack(true);
      player.rushTo(to);
    };
    const look = () => {
      if (isHurried()) return walk();
      if (!guide.isArriving) return cpntCamera.moveOffsetAni(from, walk);
      controls.mapautomove = false;
      scene.endBlock();
      guide.welcome(true);
    };
    const arrive = () => {
      // A lesson points at what can be seen.
      if (guide.isLeading && land.isOpening) return void this.scheduleOnce(arrive, LOOK);
      aftermath.stir();
      this.createCurChapterBoss(chapter, level);
      this.scheduleOnce(look, LOOK);
    };
    cpntCamera.moveOffsetAni(to, arrive);
  }
  /** The first steps into the second land. */
  enterSecondLand(): void {
    const { scene } = this;
    scene.player.setCurChapterPosition(scene.land.cityOf(1));
    scene.land.showOpen(1);
    mirror.oldPassChapter = 1;
    this.playCloudUnlockAni();
  }

  // ---- beside the map

  /** The next award for levels won. */
  async updateLevelPassAwardBox(taskType: number, loaded = false): Promise<void> {
    if (!this.box && hasPrefab(BOX)) {
      const build = await loadPrefab(`prefabs/${BOX}`);
      if (!this.isValid || this.box) return;
      const node = build();
      this.milestones.addChild(node);
      this.box = node.getComponent<levelpassawardfloatbox>('levelpassawardfloatbox');
      this.box?.setGetLabelRight(false);
    }
    this.box?.updateData(taskType, loaded);
  }
  takeMilestone(): void {
    this.box?.take();
  }
  refreshPveAwardPreview(): void {
    this.preview.refresh();
  }
}

/** The boss of a whole land comes otherwise than those on the way. */
function mannerOf(key: number): MarkManner {
  const kind = getNumberValue('pvelevel', key, 'lvl_type');
  if (kind === LevelKind.Boss) return getNumberValue('pvelevel', key, 'lvl_flag') > 0 ? 'lord' : 'boss';
  return kind === LevelKind.Beauty ? 'beauty' : 'common';
}

/** The picture of the last foe. */
const bossOf = (key: number): string => {
  const monster = getStringValue('pvelevel', key, 'monster').split('|').at(-1) ?? '';
  return getRolePicUrl(getNumberValue('monsterConfig', monster, 'general_id'), petType.petHead);
};
