import type { cameractrl } from '../../battle/widgets/cameractrl';
import { getDoubleActivityIsInTime, getServerTime } from '../../data/datamanager';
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
/** The server's clock may be a little behind. */
const PATIENCE = 1.5;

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

  private countdownEnd = 0;
  private iLastFreeRefreshTime = 0;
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
    this.enterbtn.active = isOpen;
    this.timebtn.active = !isOpen;
    if (isOpen) void stage.rehearse('PrisonScene');
    this.doorspine.setLocked(!isOpen);
    this.countdownEnd = isOpen ? 0 : (prisonSeason()?.next ?? 0);
    this.timelbl.text = getCountDownTime(this.countdownEnd).countdown;
    const isDouble = getDoubleActivityIsInTime(COMMCONF_DOUBLE_DROP_AWARD_PRISON_ACTIVE_TIME);
    for (const node of [...this.addSprite, this.lblTips]) node.active = isDouble;
  }

  override update(): void {
    if (this.timebtn.active) this.refreshTime();
  }
  private refreshTime(): void {
    const now = getServerTime();
    if (now === this.iLastFreeRefreshTime || !this.countdownEnd) return;
    this.iLastFreeRefreshTime = now;
    const { isend, countdown } = getCountDownTime(this.countdownEnd);
    this.timelbl.text = countdown;
    if (!isend) return;
    this.countdownEnd = 0;
    this.scheduleOnce(this.askForSeason, PATIENCE);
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
