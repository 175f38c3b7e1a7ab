/*
 * Plays a level's plots before and after its battle and tells the battle stage what follows each
 * one. gotoPlotTalk shows a plot and remembers its id in currentplotid; when it ends,
 * onPlotEndCallBack compares that id with plotinfo to start the fight or show the result. The
 * window scene takes a detour: its first plot ends without that callback, onPlotClosed brings up
 * the window, and taps, clips and a picture lead to the second plot, which ends the usual way.
 * plotid and plotinfo must be filled from outside beforehand.
 */
import { battlefield, joined } from '../../art/scenery';
import { plottalk, type Story } from '../../common/plottalk';
import { getNumberValue } from '../../data/configdata';
import { getLocalUserList, saveLocalUserData } from '../../data/localrecords';
import { getUserDb, setUserDb } from '../../data/userdata';
import { ClipPlayer, Component, type Node, services } from '../../engine';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { type Prefab, resmanager } from '../../shell/resmanager';
import { shell } from '../../shell/shell';
import type { battlestage } from './battlestage';

const READ = 'plotreadrecord';
/** A plot that asks the player whether to fight. */
const CHOICE = 4;
const DECLINED = 2;
/** Around the night window of the first chapter. */
const WINDOW = { chapter: 1, level: 4, before: 10_012, after: 10_013, night: 22 };
const PENDING = 10;
const LAST_CLIP = 6;

/** The plots of a campaign level around its battle, and the night window between two of them. */
export class fightstory extends Component {
  plotid = 0;
  plotinfo = { plottype: 0, plotpreid: 0, plotendid: 0, plotendid1: 0, mapid: 0, levelid: 0 };
  /** The plot shown last. */
  currentplotid = 0;
  selectanswer = 0;
  /** `PENDING` while the window is still to come. */
  step = 0;
  private bNoCallBack = false;
  private panel: plottalk | null = null;
  private window: Node | null = null;
  private clip = 0;
  private bClickChanghu06 = false;

  private get scene(): battlestage {
    return this.getComponent<battlestage>('battlestage')!;
  }
  get isWindowLevel(): boolean {
    return this.plotinfo.mapid === WINDOW.chapter && this.plotinfo.levelid === WINDOW.level;
  }

  // ---- what has been read

  private get levelKey(): number {
    // Chapter 1 level 4 becomes 104. Keys stay distinct only while level numbers are below 100.
    return 100 * this.plotinfo.mapid + this.plotinfo.levelid;
  }
  private get record(): number[] {
    return getLocalUserList(READ);
  }
  isRead(): boolean {
    return this.record.includes(this.levelKey);
  }
  markRead(): void {
    if (!this.isRead()) saveLocalUserData(READ, [...this.record, this.levelKey]);
  }

  /** The level's end plot, unless it was the last one shown; 0 when there is none. */
  endPlot(lostBefore: boolean): number {
    const { plottype, plotendid, plotendid1 } = this.plotinfo;
    // After a declined fight the other ending counts: plottype 4 and answer 2 with endings 501 and
    // 502 give 502, any other answer 501.
    const end = plottype === CHOICE && this.selectanswer === DECLINED ? plotendid1 : plotendid;
    return plottype && end && !lostBefore && end !== this.currentplotid ? end : 0;
  }

  // ---- a plot on the stage

  private groundOf = (plotId: number): number => getNumberValue('plotbg', plotId, 'bg_url') || 0;
  /** Has the grounds of the plots painted before they begin, the first one first. */
  async prepare(): Promise<void> {
    const { plottype, plotpreid, plotendid } = this.plotinfo;
    const plots = this.plotid ? [this.plotid] : plottype ? [plotpreid, plotendid] : [];
    // The Set prepares a ground shared by both plots only once, and plots without a ground,
    // numbered 0, are passed over.
    for (const ground of new Set(plots.map(this.groundOf)))
      if (ground) await services.prepare(joined(battlefield(ground)).map(({ picture }) => picture));
  }
  gotoPlotTalk(plotId: number, noCallback = false): void {
    const { scene } = this;
    scene.showInterface(false);
    this.bNoCallBack = noCallback;
    if (!this.panel?.isValid) {
      this.panel = resmanager.instantiate('newguide', 1)?.getComponent(plottalk) ?? null;
      this.panel?.setCallBack(this, this.onPlotEndCallBack);
    }
    // Must be set before the callback can run, since that decides by this id, even in the next
    // line, where no panel could be made.
    this.currentplotid = plotId;
    if (!this.panel) return this.onPlotEndCallBack();
    const data = shell.SceneData.enable ? (shell.SceneData.data as Story | null) : null;
    this.panel.show(scene, { ...data, plotid: plotId });
    const ground = this.groundOf(plotId);
    if (ground) this.panel.showBackGround(battlefield(ground));
    scene.playFightBgMusic(true);
  }

  readonly onPlotEndCallBack = (answer?: number): void => {
    if (this.bNoCallBack) return;
    const { scene } = this;
    // A story being reviewed has no fight to go on to; the flag is cleared so that it holds for
    // this one plot only.
    if (getUserDb('reviewStoryMode')) {
      setUserDb('reviewStoryMode', null);
      return scene.fightOver();
    }
    const { plottype, plotpreid, plotendid, plotendid1 } = this.plotinfo;
    const shown = this.currentplotid;
    // The test of `shown` itself keeps an id of 0 from matching a level without an opening plot.
    if (shown && shown === plotpreid) {
      if (plottype === CHOICE && answer) this.selectanswer = answer;
      if (this.selectanswer === DECLINED) scene.scheduleOnce(() => scene.showFightResult(), 0.01);
      else scene.createStartFightAction();
    } else if (shown && (shown === plotendid || shown === plotendid1)) scene.showFightResult();
    else if (scene.hasRounds) scene.createStartFightAction();
    else scene.showFightResult();
  };

  // ---- the window in the night

  startWindow(): void {
    // Stays PENDING until the picture is over. The plot is shown with noCallback, as its end would
    // otherwise start the fight or show the result before the window.
    this.step = PENDING;
    this.gotoPlotTalk(WINDOW.before, true);
  }
  /** The plot before the window has closed. */
  onPlotClosed(): void {
    if (this.step === PENDING && this.currentplotid === WINDOW.before) this.showchuanghu();
  }
  showchuanghu(): void {
    this.window?.destroy();
    this.clip = 0;
    this.bClickChanghu06 = false;
    const open = (build: Prefab) => {
      // The prefab arrives later, when this component may already be gone.
      if (!this.isValid) return;
      const window = build();
      this.window = window;
      this.scene.topmost.addChild(window);
      this.play('chuanghu');
      this.point(0, 0);
      // Taps count only after two seconds, which gives the opening clip time to be seen.
      this.scheduleOnce(() => window.listen('touchend', this.onBtnChuanghuClick, this), 2);
    };
    resmanager.loadPrefabAsyn('effect/chuanghu', open, () => this.isValid && this.playChuanghuEnd());
  }
  private point(x: number, y: number): void {
    const place = this.window?.getChild('clickpos');
    if (place) commonprefabmanager.createClickGuide(place, x, y);
  }
  private play(clip: string, done?: () => void): void {
    const player = this.window?.getComponent(ClipPlayer);
    // Without a window, a player or a playable clip, `done` runs at once, so the story goes on
    // instead of waiting for an end that never comes.
    if (!player?.play(clip)) return done?.();
    // Replaced for every clip, even without `done`, so that an earlier clip's follow-up can't fire
    // after a later one.
    player.onFinished = () => done?.();
  }
  /** Each tap opens it a little further; the last one waits until all has been seen. */
  onBtnChuanghuClick(): void {
    if (this.clip > LAST_CLIP) return;
    if (this.clip === LAST_CLIP) {
      if (this.bClickChanghu06) this.playChuanghuEnd();
      return;
    }
    // The first tap plays chuanghu01, the sixth chuanghu06. Taps after that do nothing until four
    // seconds have passed; the next one then ends the scene.
    this.clip++;
    const last = this.clip === LAST_CLIP;
    this.play(`chuanghu0${this.clip}`, last ? () => this.point(81, 81) : undefined);
    if (!last) return;
    commonprefabmanager.removeClickGuide(this.window?.getChild('clickpos'));
    this.scheduleOnce(() => {
      this.bClickChanghu06 = true;
    }, 4);
  }
  playChuanghuEnd(): void {
    // After the last tap this makes 7, above LAST_CLIP, so that any further tap is ignored.
    this.clip++;
    this.window?.unlisten('touchend');
    commonprefabmanager.removeClickGuide(this.window?.getChild('clickpos'));
    this.scene.loadBackGround(WINDOW.night);
    this.play('chuanghu07', () => this.showbeautypicture());
  }
  showbeautypicture(): void {
    // Reached with or without a picture, so a failed load or clip still leads to the second plot.
    // Window and picture are only hidden here, not destroyed.
    const goOn = (picture?: Node) => {
      this.step = 0;
      for (const seen of [picture, this.window]) if (seen) seen.active = false;
      this.gotoPlotTalk(WINDOW.after);
    };
    const show = (build: Prefab) => {
      if (!this.isValid) return;
      const picture = build();
      this.scene.topmost.addChild(picture);
      const player = picture.getComponent(ClipPlayer);
      if (!player?.play('beauty_picture')) return goOn(picture);
      player.onFinished = () => goOn(picture);
    };
    resmanager.loadPrefabAsyn('effect/beauty_picture', show, () => this.isValid && goOn());
  }

  override onDestroy(): void {
    if (this.panel?.isValid) this.panel.node.destroy();
  }
}
