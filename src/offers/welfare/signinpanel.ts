import { getCommConfInt, getDaySignActiveCF, getDaySignActvieDetailMap, getTips, getVipPrivilegeCF } from '../../data/configdata';
import {
  getDayFromCreatoRoleDay,
  getItemPicUrl,
  getProfileDb,
  getServerTime,
  getVip,
  getVipExtraNum,
} from '../../data/datamanager';
import type { Label } from '../../engine';
import { ask } from '../../net/ask';
import {
  COMMCONF_DAY_SIGN_SUPPLEMENT_MONEY,
  ParamWrapper_SORP as cmd,
  ITEMID_SHELL_MONEY,
  VIP_PRIVILEGE_CATEGORY_DAY_SIGN_SUPPLEMENT,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { showCommAwardPanel } from '../../shell/factories';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import { countMadeUp } from './almanac';
import type { SignInDay } from './signindayitem';

/** New players have days of their own, under this id. */
const NEW_ZONE = 0;
const IN_A_ROW = 5;
/** From one row of days to the next. */
const ROW_HEIGHT = 180;
/** What the question names when no level of VIP may make up for a day. */
const NOBODY = 99;

const neededVip = (): number => {
  const level = getVipPrivilegeCF()?.findIndex(({ mprivilege }) => mprivilege[VIP_PRIVILEGE_CATEGORY_DAY_SIGN_SUPPLEMENT]) ?? -1;
  return level < 0 ? NOBODY : level;
};

/** The almanac: each day has a gift for whoever signs, and a missed one can be made up for. */
export class signinpanel extends panelbase {
  /** How many days are signed. */
  lblSigned!: Label;
  days!: listview;

  protected override readonly eachMorning = (): void => this.updateView();

  override show(father: PanelOwner): void {
    super.show(father);
    this.updateView(true);
  }

  /** How many days of the almanac are over. */
  private get today(): number {
    const { bnewzone = false, iactiveid = 0 } = getProfileDb()?.stdaysignactivedb ?? {};
    return getDayFromCreatoRoleDay(bnewzone, getDaySignActiveCF()?.[iactiveid]?.ibegintime);
  }

  private updateView(scrolls = false): void {
    const mine = getProfileDb()?.stdaysignactivedb;
    if (!mine) return;
    const event = getDaySignActiveCF()?.[mine.iactiveid];
    const isOn = mine.bnewzone || (event !== undefined && getServerTime() > event.ibegintime);
    const { today } = this;
    const gifts = (isOn && getDaySignActvieDetailMap()?.[mine.bnewzone ? NEW_ZONE : mine.iactiveid]?.vdetail) || [];
    this.lblSigned.text = String(Object.values(mine.mpkt).filter(Boolean).length);
    this.days.show(
      gifts.map(
        (gift, i): SignInDay => ({
          gift,
          signed: Boolean(mine.mpkt[i + 1]),
          missed: i < today,
          today: i === today,
          onTap: (day) => this.itemSelect(day),
        }),
      ),
    );
    if (scrolls) this.days.getScrollView().scrollToOffset({ y: ROW_HEIGHT * Math.floor(today / IN_A_ROW) });
  }

  private itemSelect({ gift: { idayidx } }: SignInDay): void {
    const sign = () => this.doSignIn(idayidx);
    // The day may have turned since the leaf was drawn.
    if (idayidx > this.today) return sign();
    const needed = neededVip();
    if (getVip() >= needed) {
      const made = countMadeUp(getProfileDb()?.stdaysignactivedb?.mpkt ?? {});
      // Where no such days are told of, the server alone decides.
      if (made && made >= getVipExtraNum(VIP_PRIVILEGE_CATEGORY_DAY_SIGN_SUPPLEMENT)) return showToast('本月的补签次数用完了');
      const [before, after, ...rest] = getTips('resignintips').split('|');
      if (after === undefined || rest.length) return;
      const price = `<img src='${getItemPicUrl(ITEMID_SHELL_MONEY)}' />${getCommConfInt(COMMCONF_DAY_SIGN_SUPPLEMENT_MONEY)}`;
      void commpanelmanager.showOkCancelPanel(this, before + price + after, sign);
    } else {
      const [before, after, question, ...rest] = getTips('resigninneedvip').split('|');
      if (question === undefined || rest.length) return;
      const charge = () => void commpanelmanager.showCommonVipPanel(this.father, 1);
      void commpanelmanager.showOkCancelPanel(this, `${before}${needed}${after}<br/>${question}`, charge);
    }
  }

  private doSignIn(idayidx: number): void {
    ask(cmd.CMD_GET_DAY_SIGN_ACTIVE_AWARD, { idayidx }, ({ vawardlist }) => {
      void showCommAwardPanel(vawardlist);
      this.updateView();
    });
  }
}
