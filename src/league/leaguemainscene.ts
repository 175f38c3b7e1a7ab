import type { chatline } from '../city/chatline';
import { getTips } from '../data/configdata';
import { LEAGUEWAR_STAGE_TYPE } from '../data/constants';
import {
  checkLeagueWarOpen,
  getLeagueSelfDataDB,
  getLeagueWarNowWhereStage,
  getTaskInfoByType,
  holdsOwnLeague,
} from '../data/datamanager';
import { registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import { type Label, type Node, stage } from '../engine';
import { ask } from '../net/ask';
import { reqLeagueMine } from '../net/requestprotocol';
import {
  ParamWrapper_SORP as cmd,
  LEAGUE_INSTANCE_BIG,
  LEAGUE_INSTANCE_WATER,
  RET_USER_NOT_IN_LEAGUE,
  SHOP_PRICETYPE_LEAGUE_SHOP,
  TASK_TYPE_LEAGUE,
  type TCommAward,
} from '../proto';
import { backScene, showScene } from '../shell/navigation';
import { openPanel } from '../shell/openpanel';
import { scenebase } from '../shell/scenebase';
import { shell } from '../shell/shell';
import type { Taps } from '../shell/taps';
import { showAwardAction } from '../shell/toasts';

/** The state in which a boss is shown to whoever has just fought it, or comes from the hall. */
const AT_THE_GATE = 2;

/** What the hall says of the war, by its stage. */
const stages: Readonly<Record<number, string>> = {
  [LEAGUEWAR_STAGE_TYPE.TYPE_FIGHT]: 'fightstage',
  [LEAGUEWAR_STAGE_TYPE.TYPE_SIGNUP]: 'enrollstage',
};

/** The league's yard: seven houses around a great lamp, to which every member adds a drop of oil a day. */
export class leaguemainscene extends scenebase {
  override readonly isOfLeague = true;
  signinbtn!: Node;
  leaguewartip!: Label;
  chat!: chatline;

  protected override readonly eachMorning = (): void => this.asMember(() => this.refresh());

  override onLoad(): void {
    super.onLoad();
    this.signinbtn.active = this.leaguewartip.node.active = false;
    // Most ways here have asked for the league already.
    if (holdsOwnLeague()) this.refresh();
    else this.asMember(() => this.refresh(), false);
    if (!getTaskInfoByType(TASK_TYPE_LEAGUE)) ask(cmd.CMD_GET_ALL_TASK_LIST, {}, () => {}, { waiting: false });
  }
  override start(): void {
    super.start();
    this.scheduleOnce(() => this.chat.build(this), 0.1);
    const { enable, fromscene, type = 0 } = shell.SceneData;
    // Back from a guardian.
    if (enable && fromscene === 'FightScene' && type >= LEAGUE_INSTANCE_WATER && type <= LEAGUE_INSTANCE_BIG) this.showBoss(type);
  }

  private refresh(): void {
    this.signinbtn.active = getLeagueSelfDataDB()?.isignnum === 0;
    this.showWarStage();
  }
  private showWarStage(): void {
    const stleaguedata = getLeagueSelfDataDB()?.stleaguedata;
    if (!stage.hasScene('LeagueWarScene') || !checkLeagueWarOpen()) return;
    const follow = () => {
      this.writeWarStage();
      registeNotificationCenter(userEvent.pulse, this.writeWarStage, this);
    };
    ask(cmd.CMD_LEAGUE_BATTLE_INFO, { stleaguedata }, follow, { waiting: false });
  }
  private writeWarStage(): void {
    const tip = stages[getLeagueWarNowWhereStage()];
    this.leaguewartip.node.active = tip !== undefined;
    if (tip) this.leaguewartip.text = getTips(tip);
  }
  /** Called by the chat window: hides the line of chat while the window is open. */
  isShowChatNode(visible: boolean): void {
    this.chat.ticker.node.active = visible;
  }
  private showBoss(type: number): void {
    void openPanel(this, 'league/leaguebossinfopanel', type, AT_THE_GATE);
  }
  private sign(): void {
    const done = ({ vawardlist }: { vawardlist: readonly TCommAward[] }) => {
      this.signinbtn.active = false;
      showAwardAction(vawardlist);
    };
    ask(cmd.CMD_SIGN_LEAGUE, {}, done);
  }
  /** Whoever is no member any more hears it from every scene of the league. */
  private asMember(enter: () => void, waiting = true): void {
    reqLeagueMine(enter, { waiting, onFail: ({ shresultid }) => shresultid !== RET_USER_NOT_IN_LEAGUE && backScene() });
  }
  protected override readonly taps: Taps = {
    affairsbtn: () => this.asMember(() => openPanel(this, 'league/leagueaffairspanel')),
    skillbtn: () => openPanel(this, 'league/leagueskillpanel'),
    taskbtn: () => this.asMember(() => openPanel(this, 'league/leaguetaskpanel')),
    storebtn: () => showScene('ShopScene', { fromscene: 'LeagueMainScene', data: { type: SHOP_PRICETYPE_LEAGUE_SHOP } }),
    huntingbtn: () => this.asMember(() => showScene('ChaseKillCommandScene')),
    copybtn: () => this.asMember(() => this.showBoss(LEAGUE_INSTANCE_BIG)),
    fightbtn: () => checkLeagueWarOpen(true) && this.asMember(() => showScene('LeagueWarScene')),
    signinbtn: () => this.sign(),
    backbtn: () => backScene(true),
  };
}
