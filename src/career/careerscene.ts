/*
 * Holds the pages of the career scene and decides which is on view. open chooses the side, builds
 * its list of types and ends in showTypeInfo, which switches the pages and stores the piece in
 * mirror.focustasktype. reqAllTaskInfo asks the server and then refreshes the types and the page
 * on view. The pages call back through the host methods, which open panels, show a promotion and
 * move the guide on.
 */
import { getTips } from '../data/configdata';
import { CommAwardType, commonAwardDataType } from '../data/constants';
import { extractCommAward, getUin, getZoneID, mirror } from '../data/datamanager';
import { type BusEvent, postEvent, registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import type { Node, Toggle } from '../engine';
import { reqAllTaskInfo, reqShare } from '../net/requestprotocol';
import { ITEMID_CAREER_VALUE, SHARE_TYPE_HONOR, TASK_TYPE_DAILY, TASK_TYPE_WEEK, type TCommAward } from '../proto';
import { commonprefabmanager } from '../shell/commonprefabmanager';
import { commpanelmanager } from '../shell/commpanelmanager';
import { makeCommAward } from '../shell/factories';
import { backScene } from '../shell/navigation';
import { panelOf } from '../shell/openpanel';
import { scenebase } from '../shell/scenebase';
import { shell } from '../shell/shell';
import type { Taps } from '../shell/taps';
import { showToast } from '../shell/toasts';
import type { ClassHost, careerclasslevel, Rank } from './careerclasslevel';
import type { careerdailytask, TaskHost } from './careerdailytask';
import { careerguide } from './careerguide';
import type { careerhonours } from './careerhonours';
import type { careerleveluptip } from './careerleveluptip';
import { type careertypes, Piece, View } from './careertypes';

const CHANNELS = 'common/selectsharechannelpanel';
const HELP = 13;
const HELP_SIZE = 34;

/** The registry of careers: tasks by day and week on one side, classes and achievements on the other. */
export class careerscene extends scenebase implements TaskHost, ClassHost {
  types!: careertypes;
  toggles!: readonly Toggle[];
  daily!: careerdailytask;
  classes!: careerclasslevel;
  honours!: careerhonours;
  readonly guide = new careerguide(this);
  /** Seen when the player rises. */
  tip!: careerleveluptip;
  /** Where the merits stand. */
  purse!: Node;

  protected override readonly eachMorning = (): void => this.reqAllTaskInfo();

  override onLoad(): void {
    super.onLoad();
    this.types.onPiece = (piece) => this.showTypeInfo(piece);
    // Both pages reach panels and the guide through host, so it is set before start opens the
    // first of them.
    this.daily.host = this.classes.host = this;
    this.useToastAward();
    registeNotificationCenter(userEvent.gotachievepoint, () => this.honours.refresh(), this);
    registeNotificationCenter(userEvent.shareCareer, ({ data }: BusEvent<number>) => this.shareCareer(data), this);
  }
  override start(): void {
    super.start();
    commonprefabmanager.createItemLabel(ITEMID_CAREER_VALUE, this.purse)?.setBtnAddVisible(false);
    // The page opens with the data at hand, and the request after it refreshes the page in place
    // when the answer comes.
    this.open(this.firstPiece());
    this.reqAllTaskInfo();
    this.guide.welcome();
  }
  override update(dt: number): void {
    // Drives, frame by frame, the toast awards that onLoad switched on.
    this.updateToastAward(dt);
  }
  /** The city's buttons say which side they mean; whoever comes back from a task finds the day's tasks. */
  private firstPiece(): number {
    const { enable, data, fromscene, isbackscene } = shell.SceneData;
    // A wish for the classes outweighs both the way the player came and the piece last seen.
    if (enable && (data as { focuscareer?: boolean } | null)?.focuscareer) return Piece.classes;
    const fromCity = enable && fromscene === 'MainScene' && !isbackscene;
    // Coming back with honours stored opens honours again, but with the week's tasks stored it
    // opens the day's. Entering anew from the city opens the day's tasks whatever is stored.
    return fromCity || mirror.focustasktype === Piece.weekly ? Piece.daily : mirror.focustasktype;
  }
  private reqAllTaskInfo(): void {
    // The answer may come after the scene is gone, and a node that is no longer valid must not be
    // refreshed.
    reqAllTaskInfo(() => this.node.isValid && this.refreshTaskInfo());
  }

  // ---- sides and pieces

  open(piece: number): void {
    const view = piece === Piece.daily || piece === Piece.weekly ? View.tasks : View.career;
    this.toggles[view].checked = true;
    // The types are built before the page is shown, because showTypeInfo reads types.small for the
    // honours.
    this.types.build(view, piece);
    this.showTypeInfo(piece);
  }
  showTypeInfo(piece: number): void {
    // Kept outside the scene, so that firstPiece finds it when the scene is entered again.
    mirror.focustasktype = piece;
    const isTasks = piece === Piece.daily || piece === Piece.weekly;
    this.daily.node.active = isTasks;
    this.classes.node.active = piece === Piece.classes;
    this.honours.node.active = piece === Piece.honours;
    if (piece === Piece.honours) this.honours.show(this.types.small);
    // Passing a type makes the list start at the top, even when the same type was shown before.
    if (isTasks) this.daily.loadInfo(piece === Piece.daily ? TASK_TYPE_DAILY : TASK_TYPE_WEEK);
  }
  /** What is shown takes up what the server has said. */
  private refreshTaskInfo(): void {
    this.types.refresh();
    // Without a type loadInfo keeps the current one and does not send the list back to the top.
    // Hidden pages are skipped.
    if (this.daily.node.active) this.daily.loadInfo();
    if (this.honours.node.active) this.honours.refresh();
    if (this.classes.node.active) this.classes.refresh();
  }

  protected override readonly taps: Taps = {
    btnClose: () => backScene(),
    btnHelp: () => commpanelmanager.showHelpPanel(this, HELP, HELP_SIZE),
    toggle1: () => this.open(Piece.daily),
    toggle2: () => this.open(Piece.classes),
  };

  // ---- what its pieces and panels want of it

  showDailyBoxPanel(award: TCommAward, taskScore: number, status: number, type: number): void {
    // Any type but the week's counts as a daily box.
    const isWeeklyBox = type === TASK_TYPE_WEEK;
    const dataType = isWeeklyBox ? commonAwardDataType.weeklyBoxData : commonAwardDataType.dailyBoxData;
    const awardList = extractCommAward(award).map(({ id, num }) => makeCommAward(id, num));
    const data = { dataType, isDailyBox: !isWeeklyBox, isWeeklyBox, taskScore, status, awardList };
    void commpanelmanager
      .showCommonAwardPanel(this, CommAwardType.Preview, undefined, { awards: awardList, data })
      .then((panel) => {
        // The panel arrives later, through the promise. The guide keeps it for the step that
        // points at its button and then hides it.
        this.guide.preview = panel;
      });
  }
  onTaskTaken(): void {
    // Reached after the award of a task or of a score box has arrived, not when the button is
    // pressed.
    this.guide.goOn();
  }
  showCareerLevelupTips(old: Rank | null, now: Rank, awards: readonly TCommAward[]): void {
    // The awards and the next step of the guide wait until the flag has faded, so that neither
    // covers it.
    this.tip.show(old, now, () => {
      postEvent(userEvent.showCommAwardArray, awards);
      this.guide.goOn();
    });
  }
  /** Panels to which the tasks lead may have brought them on. */
  onPanelRemoveEvent(): void {
    // With classes or achievements on view, a closing panel sends no request.
    if (this.types.view === View.tasks) this.reqAllTaskInfo();
  }

  /** Tells a channel of the player's choice what has been achieved. */
  private shareCareer(task: number): void {
    // Runs once a channel is chosen. The toast and the closing of the panel wait for the answer to
    // the request, and the panel may be gone by then, hence the optional call.
    const share = (channel: number) =>
      reqShare(channel, getZoneID(), getUin(), [], SHARE_TYPE_HONOR, task, 0, () => {
        showToast(getTips('sharesuccess'));
        panelOf(this, CHANNELS)?.hide(true);
      });
    void commpanelmanager.showSelectShareChannelPanel(this, getTips('sharecareerto'), share);
  }
}
