import { getTips } from '../../data/configdata';
import { getItemPicUrl } from '../../data/datamanager';
import { ask } from '../../net/ask';
import type { TCommAward } from '../../proto';
import { ParamWrapper_SORP as cmd, ITEMID_SHELL_MONEY } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import type { PanelOwner } from '../../shell/panelbase';
import { showToast } from '../../shell/toasts';
import { heldKite, travels } from './kites';

/** A general who is to board the kite before the player's eyes. */
export interface Boarding {
  readonly isTravel: true;
  readonly general: number;
  /** In jade. */
  readonly spendAmount: number;
}
/** Somebody who is to pay for what he did to the player's kite. */
export interface Revenge {
  readonly isTravel: false;
  readonly zoneID: number;
  readonly uin: string;
  readonly troubleTime: number;
}

export interface TravelOwner extends PanelOwner {
  showTravelMannerConfirmDialog(manner: Boarding | Revenge): void;
  /** After a general has boarded; `before` is the player's travel score until then. */
  refreshScene?(before: number, awards: readonly TCommAward[]): void;
  /** The general was left behind: somebody else may have been quicker. */
  lookAgain?(): void;
  whenRevengeOK?(): void;
}

const price = (count: number): string =>
  `<size=26><img src='${getItemPicUrl(ITEMID_SHELL_MONEY)}' /></size><b><color=#B8200F>x${count}</color></b>`;

/** Has the player confirm that a general boards or that he takes revenge, and then does it. */
export function confirmTravel(owner: TravelOwner, manner: Boarding | Revenge, seat = 0): void {
  const text = manner.isTravel
    ? `${getTips('thistravelwillspend')}${price(manner.spendAmount)}，${getTips('whethercontinue?')}`
    : getTips('consumebadluckcoppermoneytorevenge?');
  void commpanelmanager.showOkCancelPanel(owner, text, () =>
    manner.isTravel ? board(owner, manner, seat) : avenge(owner, manner),
  );
}

function board(owner: TravelOwner, { general }: Boarding, seat: number): void {
  const kite = heldKite();
  if (!kite) return;
  const before = travels()?.igamegrade ?? 0;
  const request = { ijourneyzoneid: kite.izoneid, sjourneyuin: kite.suin, iseattype: general, iseatidx: seat };
  ask(cmd.CMD_FLYING_KITE_JOURNEY, request, ({ vawardlist }) => owner.refreshScene?.(before, vawardlist), {
    onFail: () => owner.lookAgain?.(),
  });
}

function avenge(owner: TravelOwner, { zoneID, uin, troubleTime }: Revenge): void {
  const request = { irevengezoneid: zoneID, srevengeuin: uin, itroubletime: troubleTime };
  ask(cmd.CMD_FLYING_KITE_REVENGE, request, () => {
    showToast(getTips('revengesuccess'));
    owner.whenRevengeOK?.();
  });
}
