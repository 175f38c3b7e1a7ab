import { caculateTotalPrice, type PriceSteps } from '../../common/tieredprices';
import { getBuyTournamentTimesCF } from '../../data/configdata';
import { getGoldNum } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import type { Button, ClickEvent, Label, Node } from '../../engine';
import { ask, isAsking } from '../../net/ask';
import { CROSS_LADDER_PK_BUY_TIMES, ParamWrapper_SORP as cmd, NIGHT_PEAK_PK_TIMES } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';

/** The contest that sells: it fights at once where the player wanted to, and shows how many fights are left. */
interface Owner extends PanelOwner {
  reqPK?(): void;
  /** Night peak. */
  refreshTimes?(): void;
  /** High ladder. */
  showMyInfo?(): void;
}

/** After so many bought fights of the high ladder, holding the plus sign adds no more. */
const MANY = 10;
/** Where the price stands when no line is above it. */
const COST_ALONE = 44;
const COST_BELOW = 14;

/** Sells further fights: of the night peak one by one, of the high ladder as many as the player likes. */
export class nightpeakbuypanel extends panelbase {
  subtitle!: Node;
  cost!: Node;
  lblCost!: Label;
  counter!: Node;
  lblCount!: Label;
  okbtn!: Button;
  private owner: Owner | null = null;
  /** The player was about to fight. */
  private bPk = false;
  private fromHighLadder = false;
  private steps: PriceSteps = null;
  private bought = 0;
  private count = 1;

  /** The next price is another one by now. */
  protected override readonly eachMorning = (): void => this.hide(true);

  override show(father: PanelOwner | null, bPk = false, fromHighLadder = false): void {
    super.show(father);
    Object.assign(this, { owner: father, bPk, fromHighLadder });
    const record = getUserDb(fromHighLadder ? 'stCrossLadderRoleDb' : 'nightPeakRoleInfo');
    this.subtitle.active = !fromHighLadder;
    this.counter.active = fromHighLadder;
    this.cost.y = fromHighLadder ? COST_ALONE : COST_BELOW;
    if (!record) return;
    this.steps = getBuyTournamentTimesCF(fromHighLadder ? CROSS_LADDER_PK_BUY_TIMES : NIGHT_PEAK_PK_TIMES);
    this.bought = record.ipaytimes;
    this.setCount(1);
    const isSoldOut = fromHighLadder && this.left < 1;
    if (isSoldOut) this.lblCount.text = '0';
    this.okbtn.interactable = !isSoldOut;
  }

  /** How many steps the prices still have. */
  private get left(): number {
    return (this.steps?.length ?? 0) - this.bought;
  }
  private setCount(count: number): void {
    this.count = count;
    this.lblCount.text = String(count);
    this.lblCost.text = `${caculateTotalPrice(this.steps, this.bought, count)}/${getGoldNum()}`;
  }

  private buy(): void {
    // After the fights on their way further ones cost more than stands there.
    if (isAsking(cmd.CMD_CROSS_LADDER_BUY_PK)) return;
    const { owner, bPk, fromHighLadder } = this;
    const done = () => {
      this.hide(true);
      if (bPk) owner?.reqPK?.();
      if (fromHighLadder) owner?.showMyInfo?.();
      else owner?.refreshTimes?.();
    };
    if (fromHighLadder) ask(cmd.CMD_CROSS_LADDER_BUY_PK, { itimes: this.count }, done, { waiting: false });
    else ask(cmd.CMD_NIGHT_PEAK_BUY_PK_TIMES, { itimes: 1 }, done, { waiting: false });
  }

  protected override readonly taps: Taps = {
    rightbtn: () => this.bought < MANY && this.count < this.left && this.setCount(this.count + 1),
    leftbtn: () => this.count > 1 && this.setCount(this.count - 1),
    btnmaxmun: () => this.left > 0 && this.setCount(this.left),
    okbtn: () => this.buy(),
    cancelbtn: () => this.hide(true),
  };
  override onBtnClick(event: ClickEvent): void {
    if (this.isShowing()) super.onBtnClick(event);
  }
}
