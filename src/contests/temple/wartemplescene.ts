import { FightType } from '../../data/constants';
import { getUserDb } from '../../data/userdata';
import type { ClickEvent } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd, LINEUP_GENERAL_TEAM_TEMPLE, type THotDataInfo } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { backScene, showScene } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import { shell } from '../../shell/shell';
import type { templechallenge } from './templechallenge';
import type { templeitem } from './templeitem';
import type { templerecordpanel } from './templerecordpanel';

const HELP = 40;
const QUIET = { waiting: false };

/** The shrine of six candles: each has a keeper, and any keeper may be challenged. */
export class wartemplescene extends scenebase {
  override marqueeTop = 6;
  /** The six places, the first candle in the middle above. */
  temples!: readonly templeitem[];
  private idx = 0;
  private templeChallenge: templechallenge | null = null;
  /** The challengers have been chosen: the fight begins once their panel has gone. */
  private ready: { readonly skip: boolean } | null = null;

  override onLoad(): void {
    super.onLoad();
    this.refreshPlayerInfo(null);
  }
  override start(): void {
    super.start();
    this.reqTempleInfo();
  }

  private reqTempleInfo(): void {
    const show = (cards: readonly THotDataInfo[] | null | undefined) => this.isValid && this.refreshPlayerInfo(cards);
    ask(cmd.CMD_GET_TEMPLE_LIST, {}, () => show(getUserDb('templeInfoList')), { ...QUIET, onFail: () => show(null) });
  }
  private refreshPlayerInfo(cards: readonly THotDataInfo[] | null | undefined): void {
    for (const [i, temple] of this.temples.entries()) {
      const card = cards?.[i];
      temple.node.active = card !== undefined;
      if (card) temple.setData(card, this.showChallenge, i);
    }
  }

  readonly showChallenge = async (index: number): Promise<void> => {
    this.reqTempleInfo();
    this.idx = index;
    this.templeChallenge = await openPanel<templechallenge>(this, 'wartemple/templechallenge', index);
  };
  /** The challenge panel asks for it: who goes to the candle. */
  lineUp(): void {
    const choose = (skip: boolean) => {
      this.ready = { skip };
    };
    void commpanelmanager.showPveLinePanel(this, LINEUP_GENERAL_TEAM_TEMPLE, choose).then((panel) => {
      panel?.setSkipFightStatus(false, true);
    });
  }
  showRecords(index: number): void {
    void openPanel<templerecordpanel>(this, 'wartemple/templerecordpanel').then((panel) => panel?.reqTempleRecordInfoList(index));
  }

  onPanelRemoveEvent(name: string): void {
    const { ready } = this;
    if (name !== 'pvelinepanel' || !ready) return;
    this.ready = null;
    this.reqWarTemplePK(ready.skip);
    this.templeChallenge?.hide();
  }
  private reqWarTemplePK(skip: boolean): void {
    const keeper = getUserDb('templeInfoList')?.[this.idx - 1];
    if (!keeper) return;
    const fight = {
      iidx: this.idx,
      ieovnums: this.templeChallenge?.evoNums ?? 1,
      ipkzoneid: keeper.izoneid,
      spkuin: keeper.suin,
    };
    ask(cmd.CMD_TEMPLE_PK, fight, () => (skip ? this.showPveResultPanel() : watchTempleFight()), {
      ...QUIET,
      onDone: () => this.isValid && this.reqTempleInfo(),
    });
  }
  private showPveResultPanel(): void {
    Object.assign(shell.SceneData, { enable: true, fromscene: 'WarTempleScene' });
    void commpanelmanager.showPveResultPanel(this, FightType.PveWarTemple, getUserDb('pkRet'), false);
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { name } = event.target;
    if (name === 'btnClose') backScene();
    if (name === 'btnHelp') void commpanelmanager.showHelpPanel(this, HELP);
  }
}

/** Plays the report of a temple fight, a new one or one of those remembered. */
export const watchTempleFight = (): void =>
  showScene('FightScene', { fromscene: 'WarTempleScene', data: { fighttype: FightType.PveWarTemple } }, true);
