/*
 * Fills one row of a candle's fight records and replays the fight on demand. The row keeps the
 * record it was last given, and the replay hands its report to the fight scene through the user
 * data.
 */
import { getTips } from '../../data/configdata';
import { PET_HEAD_TYPE } from '../../data/constants';
import { getServerTime } from '../../data/datamanager';
import { secondToAgoString } from '../../data/times';
import { setUserDb } from '../../data/userdata';
import { type ClickEvent, Component, type Label } from '../../engine';
import type { pethead } from '../../generals/pethead';
import { HOT_DATA_NICK, PK_RET_WIN, type TTemplePkReportInfo } from '../../proto';
import { showFight } from '../../shell/fights';
import { TEMPLE_FIGHT } from './wartemplescene';

/** Who challenged the keeper, with whom, and how it ended; it can be seen again. */
export class templerecordpanelitem extends Component {
  index = -1;
  lblNickname!: Label;
  lblHappenTimeDesc!: Label;
  lblEvolutionTimes!: Label;
  lblPowerNum!: Label;
  heads!: readonly pethead[];
  private data: TTemplePkReportInfo | null = null;

  /**
   * Each head is its own target, so a tap introduces the general shown there.
   */
  override onLoad(): void {
    for (const head of this.heads) head.setCallBack(head, head.introduce);
  }

  updateItem(index: number, fight: TTemplePkReportInfo): void {
    this.index = index;
    this.setData(fight);
  }
  /**
   * Without a record the row stays as it was, including the fight that a tap would replay.
   */
  setData(fight: TTemplePkReportInfo | null | undefined): void {
    if (!fight) return;
    this.data = fight;
    const { sthotdata, ipktime, ieovnums, stpkreport, vpkprofilewrapper } = fight;
    this.lblNickname.text = sthotdata?.mhotdata[HOT_DATA_NICK] ?? '';
    this.lblHappenTimeDesc.text = secondToAgoString(getServerTime() - ipktime);
    const won = stpkreport?.shpkret === PK_RET_WIN;
    this.lblEvolutionTimes.text = getTips(won ? 'challengeevonumswin' : 'challengeevonumslose', ieovnums);
    this.lblEvolutionTimes.node.color = won ? '#E9BC6E' : '#D1EDE8';
    // The generals may be spread over several wrappers; they are joined into one line, and
    // wrappers without any add nothing.
    const generals = vpkprofilewrapper.flatMap(({ stgeneraldb }) => stgeneraldb ?? []);
    for (const [i, head] of this.heads.entries()) {
      const general = generals[i];
      // Rows are filled again with other fights, so heads without a general must be switched off
      // each time.
      head.node.active = general !== undefined;
      if (!general) continue;
      const { iid, shqualitylvl } = general;
      head.updateItem(i, {
        ...{ type: PET_HEAD_TYPE.PET_LIST, ispiece: true, iscompose: true, hideLevel: true, isenable: true },
        ...{ petid: iid, qualitylv: shqualitylvl },
      });
    }
    // Adds the scores of all generals in the record, also of those for whom there is no head.
    this.lblPowerNum.text = String(generals.reduce((sum, { iscore }) => sum + iscore, 0));
  }

  onBtnClick(event: ClickEvent): void {
    if (event.target.name !== 'btnPlay' || !this.data) return;
    // The report has to be in place before the fight is shown, as the call below passes none
    // itself.
    setUserDb('pkReport', this.data.stpkreport);
    showFight({ ...TEMPLE_FIGHT, data: { ...TEMPLE_FIGHT.data, again: true } });
  }
}
