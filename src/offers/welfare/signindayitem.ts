/*
 * Draws one day of the sign-in calendar and passes a tap on to the panel if the day can be signed.
 * The state comes ready-made in SignInDay, and updateItem sets each mark on or off, so nothing
 * remains of a day drawn before.
 */
import type { PageKind } from '../../art/feast';
import type { item } from '../../common/item';
import { getTips } from '../../data/configdata';
import { grown } from '../../data/datamanager';
import { Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import type { TDaySignActvieDetail } from '../../proto';

export interface SignInDay {
  readonly gift: TDaySignActvieDetail;
  readonly signed: boolean;
  /** Before today. */
  readonly missed: boolean;
  readonly today: boolean;
  readonly onTap: (day: SignInDay) => void;
}

const GIFT = 1;

/** A leaf of the almanac. */
export class signindayitem extends Component {
  page!: Sprite;
  pages!: Readonly<Record<PageKind, Picture>>;
  textDay!: Label;
  cell!: item;
  /** On a day that can be made up for. */
  resignin!: Node;
  hadSignin!: Node;
  imgVipDouble!: Node;
  textVipLv!: Label;
  /** Around today's gift, and sparks on a special one. */
  thisDayEffect!: Node;
  giftEffect!: Node;
  private day!: SignInDay;

  updateItem(_index: number, day: SignInDay): void {
    this.day = day;
    const { gift, signed, missed, today } = day;
    // The order matters: missed means only that the day is over, so a signed day of the past must
    // be caught first.
    this.page.picture = this.pages[signed ? 'signed' : missed ? 'missed' : today ? 'today' : 'later'];
    this.textDay.text = getTips('numberday', gift.idayidx);
    this.cell.setItem(gift.iawardid, grown(gift.iawardid, gift.iawardnum));
    this.cell.node.opacity = signed ? 130 : 255;
    this.resignin.active = missed && !signed;
    this.hadSignin.active = signed;
    this.imgVipDouble.active = gift.bisdouble;
    this.textVipLv.text = getTips('signindouble', gift.iviplvl);
    this.thisDayEffect.active = today && !signed;
    this.cell.showFramEffect(today && !signed);
    // Today's leaf has an effect of its own, so the sparks are left to other unsigned days.
    this.giftEffect.active = !today && !signed && gift.ieffecttype === GIFT;
  }

  onBtnClick(): void {
    const { signed, missed, today, onTap } = this.day;
    // Signed days and days to come ignore the tap.
    if (!signed && (missed || today)) onTap(this.day);
  }
}
