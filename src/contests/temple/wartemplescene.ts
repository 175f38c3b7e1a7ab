/*
 * Runs the shrine: it loads the keepers, opens a candle's panel and sends the fight. The list is
 * asked for at the start, each morning, whenever a candle is opened and after a fight has been
 * sent, so that changed keepers turn up. A challenge goes from a candle to its panel, back here
 * for the line-up, and from there to the server. The number of the candle and the open panel are
 * kept here, because the request draws on both.
 */
import { FightType } from '../../data/constants';
import { getUserDb } from '../../data/userdata';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd, LINEUP_GENERAL_TEAM_TEMPLE, type THotDataInfo } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { showFight } from '../../shell/fights';
import { backScene } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import type { Taps } from '../../shell/taps';
import type { templechallenge } from './templechallenge';
import type { templeitem } from './templeitem';
import type { templerecordpanel } from './templerecordpanel';

const HELP = 40;
/** A new fight, or one of those remembered. */
export const TEMPLE_FIGHT = { fromscene: 'WarTempleScene', data: { fighttype: FightType.PveWarTemple } };

/** The shrine of six candles: each has a keeper, and any keeper may be challenged. */
export class wartemplescene extends scenebase {
  override readonly mood = 'contest';
  /** The six places, the first candle in the middle above. */
  temples!: readonly templeitem[];
  /**
   * The candle last opened, from 1; it is sent along with the fight.
   */
  private idx = 0;
  private templeChallenge: templechallenge | null = null;

  protected override readonly eachMorning = (): void => this.reqTempleInfo();

  override onLoad(): void {
    super.onLoad();
    // Hides all candles until the list is there.
    this.refreshPlayerInfo(null);
  }
  override start(): void {
    super.start();
    this.reqTempleInfo();
  }

  /**
   * If the request fails, the candles are cleared as well. The check of isValid keeps a late
   * answer from touching a scene that has been left.
   */
  private reqTempleInfo(): void {
    const show = (cards: readonly THotDataInfo[] | null | undefined) => this.isValid && this.refreshPlayerInfo(cards);
    ask(cmd.CMD_GET_TEMPLE_LIST, {}, () => show(getUserDb('templeInfoList')), { waiting: false, onFail: () => show(null) });
  }
  private refreshPlayerInfo(cards: readonly THotDataInfo[] | null | undefined): void {
    for (const [i, temple] of this.temples.entries()) {
      const card = cards?.[i];
      temple.node.active = card !== undefined;
      if (card) temple.setData(card, this.showChallenge, i);
    }
  }

  /**
   * An arrow function, because the candles get it as a bare callback. The number is set before the
   * panel is awaited, so it is right as soon as the panel can be used.
   */
  readonly showChallenge = async (index: number): Promise<void> => {
    this.reqTempleInfo();
    this.idx = index;
    this.templeChallenge = await openPanel<templechallenge>(this, 'wartemple/templechallenge', index);
  };
  /** The challenge panel asks for it: who goes to the candle of whom the player sees there, whoever has won it by then. */
  lineUp(keeper: THotDataInfo): void {
    // The request goes out first, while the panel still holds the chosen awakenings; hiding comes
    // after. Until the line-up is confirmed, nothing is sent.
    const fight = (skip: boolean) => {
      this.reqWarTemplePK(keeper, skip);
      this.templeChallenge?.hide();
    };
    void commpanelmanager.showPveLinePanel(this, LINEUP_GENERAL_TEAM_TEMPLE, fight).then((panel) => {
      panel?.setSkipFightStatus(false, true);
      panel?.showFoe(keeper);
    });
  }
  showRecords(index: number): void {
    void openPanel<templerecordpanel>(this, 'wartemple/templerecordpanel').then((panel) => panel?.reqTempleRecordInfoList(index));
  }

  /**
   * The keeper's zone and number go along with the candle, so the server learns who was meant even
   * if the candle has changed hands.
   */
  private reqWarTemplePK(keeper: THotDataInfo, skip: boolean): void {
    const fight = {
      iidx: this.idx,
      ieovnums: this.templeChallenge?.evoNums ?? 1,
      ipkzoneid: keeper.izoneid,
      spkuin: keeper.suin,
    };
    // With skip the result is shown on this scene; otherwise false is passed and the fight itself
    // is played.
    ask(cmd.CMD_TEMPLE_PK, fight, () => showFight(TEMPLE_FIGHT, skip && { on: this, result: getUserDb('pkRet') }), {
      waiting: false,
      // Won, lost or refused, the list is loaded again, provided the scene is still there.
      onDone: () => this.isValid && this.reqTempleInfo(),
    });
  }

  protected override readonly taps: Taps = {
    btnClose: () => backScene(),
    btnHelp: () => commpanelmanager.showHelpPanel(this, HELP),
  };
}
