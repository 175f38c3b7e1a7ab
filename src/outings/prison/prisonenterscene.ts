import type { cameractrl } from '../../battle/widgets/cameractrl';
import { getDoubleActivityIsInTime, getServerTime } from '../../data/datamanager';
import { Reminder } from '../../data/reminder';
import { getCountDownTime } from '../../data/times';
import { call, type Label, type Node, sequence, stage, together } from '../../engine';
import { reqPrisonGetInfo } from '../../net/requestprotocol';
import { COMMCONF_DOUBLE_DROP_AWARD_PRISON_ACTIVE_TIME } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getSceneSkipIsOpen } from '../../shell/gates';
import { backScene, showScene } from '../../shell/navigation';
import { scenebase } from '../../shell/scenebase';
import type { Taps } from '../../shell/taps';
import { recordEnterPrison } from './prison.dots';
import type { prisondoor } from './prisondoor';
import { ifOpenPrison, prisonSeason } from './seasons';

const PRISON = 31;
const HELP = 22;
/** The way to the door; shares of the screen from its lower left. */
const CLOSER = { scale: 1.6, focus: { x: 0.47, y: 0.75 }, seconds: 1 } as const;

/** The foot of the tower: its door stands open while a season lasts, and tells when the next one begins. */
export class prisonenterscene extends scenebase {
  override readonly mood = 'cell';
  override isfitView = false;
  enterbtn!: Node;
  timebtn!: Node;
  timelbl!: Label;
  prisonenterbg!: Node;
  doorspine!: prisondoor;
  camera!: cameractrl;
  /** Marks of the days on which everything is won twice. */
  addSprite!: readonly Node[];
  lblTips!: Node;

  /** The second shown last; 0 until the season is known. */
  private second = 0;
  private readonly season = new Reminder(() => this.askForSeason());
  private entering = false;

  override onLoad(): void {
    super.onLoad();
    recordEnterPrison();
    this.enterbtn.active = this.timebtn.active = this.lblTips.active = false;
    for (const mark of this.addSprite) mark.active = false;
  }
  override start(): void {
    super.start();
    const season = prisonSeason();
    // Somebody who has been away for long still knows an old season.
    const isOld = !season || season.next <= getServerTime();
    if (isOld && getSceneSkipIsOpen(PRISON)) this.askForSeason();
    else this.loadInfo();
  }
  private readonly askForSeason = (): void => reqPrisonGetInfo(() => this.isValid && this.loadInfo());

  loadInfo(): void {
    const isOpen = ifOpenPrison();
    if (isOpen && !this.enterbtn.active) void stage.rehearse('PrisonScene');
    this.enterbtn.active = isOpen;
    this.timebtn.active = !isOpen;
    this.doorspine.setLocked(!isOpen);
    this.second = getServerTime();
    this.timelbl.text = getCountDownTime(prisonSeason()?.next ?? 0, true).countdown;
    const isDouble = getDoubleActivityIsInTime(COMMCONF_DOUBLE_DROP_AWARD_PRISON_ACTIVE_TIME);
    for (const node of [...this.addSprite, this.lblTips]) node.active = isDouble;
  }

  /** Seasons begin and end while somebody stands here. */
  override update(): void {
    if (!this.second || this.second === getServerTime() || this.entering) return;
    this.loadInfo();
    this.season.look(prisonSeason()?.next ?? null);
  }

  /** Through the door, once. */
  private enter(): void {
    if (this.entering) return;
    this.entering = true;
    const { scale, focus, seconds } = CLOSER;
    const closer = this.camera.cameraZoom(false, scale, focus, seconds);
    const enter = call(() => showScene('PrisonScene'));
    this.prisonenterbg.runAction(sequence(together(this.doorspine.open(), closer), enter));
  }
  protected override readonly taps: Taps = {
    enterbtn: () => this.enter(),
    btnHelp: () => commpanelmanager.showHelpPanel(this, HELP),
    closebtn: () => backScene(),
  };
}
