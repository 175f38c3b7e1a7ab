/*
 * Shows the gates of the schools and leads from them into a school or to the debate. Loading
 * counts the open schools, fills the boards and places the covering clouds; starting then parts
 * the opening clouds, and only after that do taps count. The count decides what a tap on a gate
 * does: enter, name the condition, or nothing. A guide may begin while the clouds are still
 * moving, and its steps change scenes by themselves, past the lock on taps.
 */
import type { cameractrl } from '../../battle/widgets/cameractrl';
import { innerguide, lessonFor } from '../../common/innerguide';
import { getRowObject, getTips } from '../../data/configdata';
import { getSchoolEvent } from '../../data/datamanager';
import { GuideSceneType } from '../../data/guidekeys';
import {
  type ClickEvent,
  call,
  DESIGN,
  delay,
  type Label,
  moveTo,
  type Node,
  type ScrollView,
  sequence,
  stage,
} from '../../engine';
import { knowsHouse } from '../../shell/lessons';
import { backScene, showScene } from '../../shell/navigation';
import { scenebase } from '../../shell/scenebase';
import { shell } from '../../shell/shell';
import { showToast } from '../../shell/toasts';
import { canDebate } from '../schoolbattle/cards';
import type { schoolname } from './schoolname';
import { openSchools } from './standing';
import type { studystatus } from './studystatus';

const SETTLE = 0.1;
/** The opening clouds stand so far apart in the end, after so long. */
const [APART, PARTING] = [860, 0.6];
const GUIDE_AFTER = 0.3;
const Guides = { School: 11, Dispatch: 12, Battle: 13 } as const;
const CLOSER = 1.5;
const BATTLE = 'SchoolBattleScene';

/** The cliff of the eight gates: a tap on an open school leads in, clouds lie over the others. */
export class schoolscene extends scenebase {
  override readonly mood = 'wonder';
  map!: ScrollView;
  /** One of each for every school, in their order. */
  names!: readonly schoolname[];
  statuses!: readonly studystatus[];
  leftcloud!: Node;
  rightcloud!: Node;
  bigcloud!: Node;
  smallcloud!: Node;
  /** Places of the covering clouds, by the number of open schools. */
  covers!: readonly (readonly [small: number | null, big: number | null])[];
  battlebtn!: Node;
  eventnumlab!: Label;
  eventnode!: Node;
  camera!: cameractrl;

  /**
   * Set until the clouds have parted, and again while the camera moves in, so that a second tap
   * can't start another way out.
   */
  private locked = true;
  private openCount = 0;

  override onLoad(): void {
    super.onLoad();
    // Must be known before cover() looks up the clouds. Gates count as open from the first one on:
    // with 4, gates 1 to 4 lead in and 5 is the next.
    this.openCount = openSchools();
    for (const [i, name] of this.names.entries()) {
      const school = i + 1;
      name.setData(school);
      this.statuses[i].setData(school);
    }
    const events = getSchoolEvent()?.length ?? 0;
    this.eventnumlab.text = String(events);
    this.eventnode.active = events > 0;
    this.cover();
  }
  override start(): void {
    super.start();
    this.scheduleOnce(() => this.open(), SETTLE);
  }

  override onResize(): void {
    const { width, height } = stage.size;
    for (const node of [this.map.node, this.map.view!]) node.setSize(width, height);
    // A tall window shows the cliff larger.
    this.map.content!.scale = Math.max(1, height / DESIGN.height);
    this.map.scrollToOffset({ x: 0 });
  }
  private cover(): void {
    const [small, big] = this.covers[this.openCount] ?? [null, null];
    for (const [cloud, x] of [
      [this.smallcloud, small],
      [this.bigcloud, big],
    ] as const) {
      // Compared with null because 0 is a valid place for a cloud.
      cloud.active = x !== null;
      if (x !== null) cloud.x = x;
    }
  }
  private open(): void {
    const part = (cloud: Node, x: number) => cloud.runAction(moveTo(PARTING, x, cloud.y));
    part(this.leftcloud, -APART);
    part(this.rightcloud, APART);
    this.scheduleOnce(() => {
      this.leftcloud.active = this.rightcloud.active = false;
      this.locked = false;
    }, PARTING);
    // Both timers start together, so the guides are checked at 0.3 seconds, while the clouds need
    // 0.6.
    this.scheduleOnce(() => this.checkGuides(), GUIDE_AFTER);
  }

  // ---- taps

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (this.locked) return;
    const { name } = event.target;
    if (name === 'closebtn') backScene(true);
    else if (name === 'lundaobtn') showScene(BATTLE, { fromscene: 'SchoolScene' });
    else if (name.startsWith('school')) this.visit(Number(name.slice('school'.length)), event);
  }
  private visit(school: number, { touch }: ClickEvent): void {
    if (school > this.openCount) return this.tellWhen(school);
    const enter = () => showScene('SchoolDispatchScene', { result: school });
    // Gates with odd numbers are entered at once; only even ones go through the camera's move
    // below.
    if (school % 2) return enter();
    // The lower gates stand near, so the view moves up to them first.
    this.locked = true;
    const { x, y } = touch?.point ?? { x: 0, y: 0 };
    // The point is measured from the middle of the view and becomes a share of it: (320, -180)
    // gives 0.75 and 0.25. Without a touch it stays in the middle, at 0.5 and 0.5.
    const closer = this.camera.cameraZoom(false, CLOSER, { x: 0.5 + x / 1280, y: 0.5 + y / 720 });
    this.node.runAction(sequence(closer, delay(0.1), call(enter)));
  }
  /** Only the next one says what it waits for. */
  private tellWhen(school: number): void {
    // With 4 open schools, gate 5 finds its row and gate 6 gets null, so no toast appears.
    const row = school === this.openCount + 1 ? getRowObject('schoolbase', school) : null;
    if (row) showToast(getTips('openschooldispatch', Number.parseInt(row.map_id, 10), Number.parseInt(row.lvl_id, 10)));
  }

  // ---- the guides

  private checkGuides(): void {
    const { enable, fromscene } = shell.SceneData;
    const lesson = lessonFor(GuideSceneType.SchoolFirstGuide);
    // A first visit goes before the debate, and the return keeps the two guides from starting
    // together.
    if (lesson) return this.guide.begin(lesson);
    if (enable && fromscene === 'SchoolScene' && !knowsHouse(BATTLE) && stage.hasScene(BATTLE) && canDebate())
      this.guide.begin(Guides.Battle);
  }
  /**
   * Places and actions are functions because the nodes aren't assigned yet when this field is
   * built; they are looked up when a step needs them.
   */
  readonly guide = new innerguide(this, {
    [Guides.School]: [{ at: () => this.names[0].node, run: () => this.goOnInside() }],
    [Guides.Battle]: [
      { at: () => this.battlebtn, run: () => showScene(BATTLE, { fromscene: 'SchoolScene', data: { wakeguide: true } }) },
    ],
  });
  private goOnInside(): void {
    // The lesson goes on in the first school under a number that this scene has no steps for: it
    // is handed over with the scene's data.
    const data = { indeguideid: Guides.Dispatch };
    showScene('SchoolDispatchScene', { result: 1, type: GuideSceneType.SchoolSecondStepGuide, data });
  }
}
