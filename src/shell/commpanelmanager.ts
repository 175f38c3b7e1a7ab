import type { acquirewaypanel } from '../common/acquirewaypanel';
import type { buytimespanel } from '../common/buytimespanel';
import type { commonawardpanel } from '../common/commonawardpanel';
import type { commonbuypanel } from '../common/commonbuypanel';
import type { commonhelppanel } from '../common/commonhelppanel';
import type { commoniteminfopanel } from '../common/commoniteminfopanel';
import type { commonitemnotenoughpanel } from '../common/commonitemnotenoughpanel';
import type { commonprivateviewpanel } from '../common/commonprivateviewpanel';
import type { commontipdialogpanel } from '../common/commontipdialogpanel';
import type { commontipspanel, Question } from '../common/commontipspanel';
import type { commonusepanel } from '../common/commonusepanel';
import type { commonwebviewpanel } from '../common/commonwebviewpanel';
import type { commshowitemspanel } from '../common/commshowitemspanel';
import type { AwardListOptions, dialawardpanel } from '../common/dialawardpanel';
import type { giftgotpanel } from '../common/giftgotpanel';
import type { pvetrophypanel, TrophyOptions } from '../common/pvetrophypanel';
import { getCommConfInt, getTips } from '../data/configdata';
import { EquipPanelType } from '../data/constants';
import { getItemPicUrl } from '../data/datamanager';
import { getUserDb } from '../data/userdata';
import { type Component, type Point, stage } from '../engine';
import { reqFriendGetList } from '../net/requestprotocol';
import {
  COMMCONF_MYSTERY_FAIR_COST_ITEM,
  COMMCONF_MYSTERY_FAIR_REFRESH_COST_NUM,
  ITEMID_SHELL_MONEY,
  type TBeautyDb,
  type TCommAward,
  type TGeneralDb,
} from '../proto';
import { getCanvas, leaving } from './navigation';
import { openShared, panelOf, releasePanels, type ShowValues } from './openpanel';
import type { PanelOwner, panelbase } from './panelbase';
import { resmanager } from './resmanager';
import { showErrorToast } from './toasts';

type Owner = PanelOwner | null | undefined;
type Call = (...values: never[]) => unknown;

/** A panel that many features open. Each has some of these operations; what they take is the panel's own matter. */
export interface SharedPanel extends Component {
  hide(animate?: boolean): void;
  isShowing(): boolean;
  [operation: `${'set' | 'show' | 'jump' | 'shift' | 'select' | 'refresh'}${string}`]: (...data: unknown[]) => unknown;
}

/** The scene has one of each; `run` shows it. */
const open = (owner: Owner, path: string, run: (panel: SharedPanel) => void) => openShared<SharedPanel>(owner, path, run);
/** A panel that is told everything when it shows. */
const opener =
  <V extends unknown[] = []>(path: string) =>
  (owner: Owner, ...values: V) =>
    open(owner, path, (panel) => panel.show(owner, ...values));

/** The same for one whose component says what it wants to know. */
const shared =
  <P extends panelbase>(path: string) =>
  (owner: Owner, ...values: ShowValues<P>): Promise<P | null> =>
    openShared<P>(owner, path, (panel) => panel.show(owner!, ...(values as unknown as [])));

const hide = (path: string): boolean => {
  const panel = panelOf<SharedPanel>(getCanvas(), path);
  if (!panel?.node.parent) return false;
  panel.hide();
  return true;
};

const isSet = (flag: string) => [1, true, '1'].includes(getUserDb(flag) as number | boolean | string);

const GENERAL = 'common/commongeneralinfopanel';
const NOT_ENOUGH = 'common/commonitemnotenoughpanel';
const TIP = 'common/commontipdialogpanel';
const SKILL = 'pet/upgradeskilldespanel';
const EQUIP = 'common/commonequipinfopanel';
const TROPHIES = 'pve/pvetrophypanel';
const PASS_AWARDS = 'ghostvalley/levelpassawardpanel';
const trials = opener<[isShowDouble?: boolean, type?: number]>('pvefb/pvechallengepanel');

/** Nothing opens for nobody or for nothing. */
async function showAwards<P extends dialawardpanel | pvetrophypanel>(
  path: string,
  owner: Owner,
  awards: readonly TCommAward[] | null | undefined,
  options?: TrophyOptions,
): Promise<P | null> {
  if (!awards?.length || !owner) return null;
  return openShared<P>(owner, path, (panel) => panel.show(owner, awards, options));
}

const QUESTION = 'common/yesnocommonpanel';
/** The panel with two buttons; a second question takes the place of the first. */
const askPlayer = (owner: Owner, content: string, question: Question, more?: (panel: commontipspanel) => void) =>
  openShared<commontipspanel>(owner, QUESTION, (panel) => {
    panel.show(owner!, content, question);
    more?.(panel);
  });

/** A question before something is spent; `always` asks also those who don't want to be asked. */
type PriceQuestion = Pick<Question, 'title' | 'okText'> & { readonly always?: boolean };

/** What to show of a piece of equipment. */
export interface EquipQuery {
  readonly equipuid?: number;
  readonly petid?: number;
  readonly type?: number;
  readonly searchtype?: number;
}

/**
 * Opens the panels that many features share. The first argument is always the scene or panel on which it shows; the
 * panel itself comes as a promise, null when there is none.
 */
export const commpanelmanager = {
  // ---- questions

  /** Asks yes or no: `showOkCancelPanel(this, text, () => this.leave())`. */
  showOkCancelPanel: (owner: Owner, content: string, onOk?: Question['onOk'], question?: Question) =>
    askPlayer(owner, content, { ...question, onOk }),

  /** Asks before jade is spent, unless the player no longer wants to be asked. */
  async showShellMoneyxchangeConfirm(
    owner: Owner,
    content: string,
    cost: number,
    onOk: () => void,
    { always = false, ...question }: PriceQuestion = {},
  ): Promise<commontipspanel | null> {
    if (!always && isSet('shellexchangedontshowdoubleconfirm')) {
      onOk();
      return null;
    }
    return askPlayer(owner, content, { ...question, onOk }, (panel) => {
      const icon = resmanager.getAtlasCache('items', 0)?.getSpriteFrame(getItemPicUrl(ITEMID_SHELL_MONEY)) ?? null;
      panel.showExchangeConfirm(icon, cost, content);
      panel.setToggleClick(false);
    });
  },

  /** The same before the mystery fair brings other goods. */
  async showRefreshConfirm(
    owner: Owner,
    onOk: () => void,
    { always = false, ...question }: PriceQuestion = {},
  ): Promise<commontipspanel | null> {
    if (!always && isSet('refreshcomfirm')) {
      onOk();
      return null;
    }
    return askPlayer(owner, '', { ...question, onOk }, (panel) => {
      panel.setToggleClick(false);
      panel.showRefreshMarketComfirm(
        getCommConfInt(COMMCONF_MYSTERY_FAIR_COST_ITEM),
        getCommConfInt(COMMCONF_MYSTERY_FAIR_REFRESH_COST_NUM),
      );
    });
  },

  /** What is bought for jade is told by `content`, anything else by the text key `tipKey`. */
  showBuyComfirmPanel(
    owner: Owner,
    [costItem, cost]: readonly [item: number, count: number],
    onOk: () => void,
    { content = '', tipKey, ...question }: PriceQuestion & { readonly content?: string; readonly tipKey?: string } = {},
  ): Promise<commontipspanel | null> {
    if (costItem === ITEMID_SHELL_MONEY) return this.showShellMoneyxchangeConfirm(owner, content, cost, onOk, question);
    return askPlayer(owner, '', { onOk }, (panel) => panel.showBuyComfirm(costItem, cost, tipKey));
  },

  // ---- items, awards and information

  showCommonWebViewPanel: shared<commonwebviewpanel>('common/commonwebviewpanel'),
  showCommonPrivateViewPanel: shared<commonprivateviewpanel>('common/commonprivateviewpanel'),
  showCommonChatSysPanel: opener<[channel?: number]>('chatsystem/chatsyspanel'),

  showCommonBuyPanel: shared<commonbuypanel>('common/commonbuypanel'),
  showCommonUsePanel: shared<commonusepanel>('common/commonusepanel'),
  showCommonAwardPanel: shared<commonawardpanel>('common/commonawardpanel'),
  showGiftGotPanel: shared<giftgotpanel>('bag/giftgotpanel'),
  showAcquireWayPanel: shared<acquirewaypanel>('bag/acquirewaypanel'),
  showCommonBeautyInfoPanel: opener<[beauty: number | TBeautyDb]>('common/commonbeautyinfopanel'),
  showCommonGeneralInfoPanel: opener<[generalId: number, quality?: number]>(GENERAL),
  showCommonGeneralDBPanel: (owner: Owner, general: TGeneralDb) =>
    open(owner, GENERAL, (panel) => panel.show(owner, undefined, undefined, general)),
  showCommonItemInfoPanel: shared<commoniteminfopanel>('common/commoniteminfopanel'),
  showCommonItemNotEnoughPanel: shared<commonitemnotenoughpanel>(NOT_ENOUGH),
  removeCommonItemNotEnoughPanel: (): boolean => hide(NOT_ENOUGH),
  showHelpPanel: shared<commonhelppanel>('common/commonhelppanel'),
  showCommonTipDialogPanel: (owner: Owner, x: number, y: number, content: string) =>
    openShared<commontipdialogpanel>(owner, TIP, (panel) => {
      panel.node.setPosition(x, y);
      panel.show(owner!);
      panel.setTipContent(content);
    }),
  hideCommonTipDialogPanel: (): boolean => hide(TIP),
  /** Beside the finger, on the side with more room. */
  showUpgradeSkillDesPanel: (owner: Owner, skill: unknown, touch: Point) =>
    open(owner, SKILL, (panel) => {
      const { width } = panel.node;
      const left = touch.x > 0 ? touch.x - width : touch.x;
      panel.node.setPosition(left + width / 2 - 100, -50);
      panel.show(owner);
      panel.setData(skill);
    }),
  hideUpgradeSkillDesPanel: (): boolean => hide(SKILL),
  showUpgradeChoosePetPanel: (owner: Owner, data: unknown) =>
    open(owner, 'pet/upgradechoosepetpanel', (panel) => {
      panel.show(owner);
      panel.setData(data);
    }),
  showCommonVipPanel: opener<[viewType?: number]>('vip/vippanel'),
  showGoldFingerPanel: opener('goldfinger/goldfingerpanel'),
  showFairyLandAppointPanel: (_owner: Owner): void => showErrorToast(getTips('temporarynotopen')),

  // ---- lists of awards

  showPveTrophyPanel: (owner: Owner, awards: readonly TCommAward[] | null | undefined, options?: TrophyOptions) =>
    showAwards<pvetrophypanel>(TROPHIES, owner, awards, options),
  hidePveTrophyPanel: (): boolean => hide(TROPHIES),
  showDialAwardPanel: (owner: Owner, awards: readonly TCommAward[] | null | undefined, options?: AwardListOptions) =>
    showAwards<dialawardpanel>('luckdial/dialawardpanel', owner, awards, options),
  showAwardWithTipsPanel: async (owner: Owner, tips: string, awards: readonly TCommAward[] | null) =>
    awards?.length ? shared<commshowitemspanel>('common/commshowitemspanel')(owner, tips, awards) : null,
  showFundAwardPanel: (owner: Owner, awards: unknown, onClose?: Call, title?: string, itemSize?: number, claimedDays?: unknown) =>
    open(owner, 'goodcharge/fundawardpanel', (panel) => {
      panel.show(owner, awards, itemSize, claimedDays);
      panel.setCallBack(owner, onClose);
      if (title) panel.setTitle(title);
    }),

  // ---- equipment, line-ups and results

  showCommonEquipInfoPanel: (owner: Owner, info: EquipQuery, target?: unknown, onAction?: Call, onStatusUpdate?: Call) =>
    open(owner, EQUIP, (panel) => {
      if (target) panel.setCallBack(target, onAction);
      const beside = info.type === EquipPanelType.EquipPutOn ? 240 : -300;
      panel.node.x = stage.sceneName === 'PetMainScene' ? beside : 0;
      panel.show(owner, info.equipuid, info.petid, info.type, info.searchtype);
      panel.setStatusUpdateCallBack(onStatusUpdate);
    }),
  showCommonEquipComparePanel: (
    owner: Owner,
    one: EquipQuery,
    other: EquipQuery,
    target?: unknown,
    onAction?: Call,
    onStatusUpdate?: Call,
  ) =>
    open(owner, 'common/commonequipcomparepanel', (panel) => {
      if (target) panel.setCallBack(target, onAction);
      panel.show(owner, one, other);
      panel.setStatusUpdateCallBack(onStatusUpdate);
    }),
  hideCommonEquipInfoPanel: (): boolean => hide(EQUIP),
  showEquipEffectivePanel: opener<unknown[]>('equip/equipsuiteffectivepanel'),
  showEquipAdviceSuitPanel: opener<unknown[]>('equip/equipadvicesuitpanel'),
  showEquipMasterPanel: opener<unknown[]>('equip/equipmasterpanel'),
  /** `onDone` runs once the line-up has been confirmed and the panel has gone. */
  showPveLinePanel: (
    owner: Owner,
    lineUpType: number,
    onDone?: ((skip: boolean) => unknown) | null,
    attributeType?: number,
    size?: number,
    tip?: string,
  ) =>
    open(owner, 'pve/pvelinepanel', (panel) => {
      panel.setCallBack(onDone ?? null);
      panel.show(owner, lineUpType, attributeType, size, tip);
    }),
  showPveResultPanel:
    opener<
      [
        fightType: number,
        result: unknown,
        hidePlayAgain?: boolean,
        leftAction?: Call | null,
        rightAction?: Call | null,
        bonus?: boolean,
      ]
    >('pve/pveresult'),

  // ---- panels of single features that are opened from several places

  showLeagueListPanel: opener('league/leaguelistpanel'),
  showRankingListPersonalInfoPanel: (owner: Owner, zoneId: number, uin: string) =>
    open(owner, 'ranking/rankinglistpersonalinfopanel', (panel) => {
      panel.show(owner, true);
      panel.setZoneIDandUin(zoneId, uin);
    }),
  showSelectShareChannelPanel: (owner: Owner, title: string | undefined, onSelect: Call) =>
    open(owner, 'common/selectsharechannelpanel', (panel) => {
      panel.show(owner);
      panel.setCallBack(onSelect);
      if (title) panel.setTitle(title);
    }),
  showCareerSharePanel: (owner: Owner, task: unknown) =>
    open(owner, 'career/careersharepanel', (panel) => {
      panel.show(owner);
      panel.setTaskDetail(task);
    }),
  /** Opens when the server has sent the friends. */
  showFriendPanel(owner: Owner): void {
    const show = (panel: SharedPanel & { requestPerPeroid?(): void }) => {
      panel.show(owner);
      panel.refreshFriendsListAndApplyFriendsList();
      panel.requestPerPeroid?.();
    };
    reqFriendGetList(() => open(owner, 'goodfriends/goodfriendspanel', show), { waiting: true });
  },
  showPvechallengePanel: (owner: Owner) => trials(owner),
  /** The same panel at the page of one instance. */
  showSiteCityPanel: (owner: Owner, instanceType?: number) => trials(owner, false, instanceType),
  showSecretPanel: (owner: Owner) => trials(owner),
  showLuckDialSelectModel: opener('luckdial/luckdialselectmodel'),
  showLuckDialCirclePanel: opener('luckdial/luckdialcirclepanel'),
  showLuckDialPanel: opener('luckdial/luckdialpanel'),
  showDarkBFRandomAwardPanel: opener('darknightbattlefield/darknightbattlefieldrandomawardpanel'),
  showDivinationPanel: opener('divinationroom/divinationpanel'),
  showLotteryProbabilityPanel: opener<[lotteryType: number]>('divinationroom/lotteryprobabilitypanel'),
  showLevelPassAwardPanel: (owner: Owner, taskType: number, guideItem?: number) =>
    open(owner, PASS_AWARDS, (panel) => panel.show(owner, taskType, undefined, undefined, guideItem)),
  showNightPeakDailyAwardPanel: (owner: Owner) => open(owner, PASS_AWARDS, (panel) => panel.show(owner, undefined, true)),
  showRankPanel: opener<[rankType: number]>('ghostvalley/ghostvalleyrankpanel'),
  showSlayerGodPanel: opener<[taskType: number]>('charge/slayergodpanel'),
  showWantStrongPanel: opener('common/wantstrongpanel'),
  showRewardSysPanel: opener('pve/pverewardsyspanel'),
  showQuickKillPanel: opener('pve/pvequickkillpanel'),
  showWarTokenPanel: opener('mainscene/wartokenpanel'),
  showWarTokenUpgradeLvPanel: opener('mainscene/wartokenupgradelvpanel'),
  showSevenDayLoginPanel: opener('charge/sevendayloginpanel'),
  showMainActivityPanel: (owner: Owner, activityType?: number, topTab?: number, activity?: number) =>
    open(owner, 'mainactivity/mainactivitypanel', (panel) => {
      panel.show(owner, activityType);
      panel.shiftMode(topTab);
      if (activity !== undefined) panel.jumpSubMode(activity);
    }),
  showBeautyEmbattlePanel: opener('beauty/beautyembattlepanel'),
  showBeautySkinSalePanel: opener('charge/beautyskinsalepanel'),
  showBeautyCharmPreviewPanel: opener('beauty/beautycharmpreviewpanel'),
  showBeautyHandbookPanel: opener('beauty/beautyhandbookpanel'),
  /** A beauty in the costume just won. */
  showBeautySkinAward: (owner: Owner, beautyId: number, skin: number) =>
    open(owner, 'shop/beautyskinshow', (view: SharedPanel & { onBuySuccess?(): void }) => {
      if (view.node.parent !== owner?.node) owner?.node.addChild(view.node);
      view.node.active = true;
      view.setInfo(beautyId, skin);
      view.onBuySuccess?.();
    }),
  showBeautyCharmPackagePanel: (owner: Owner, buyId?: number) =>
    open(owner, 'beauty/beautycharmpackagepanel', (panel) => {
      if (!panel.isShowing()) panel.show(owner);
      if (buyId) panel.selectBuyItemBuyID(buyId);
    }),
  showNewZoneGiftPanel: opener('charge/newzonelimittimepanel'),
  showFirstChargePanel: opener<[chargeType?: number]>('charge/superfirstchargepanel'),
  showWorldBossPanel: opener('worldboss/worldbosspanel'),
  showWorldBossRankAwardPanel: opener<[rankType: number]>('worldboss/worldbossrankawardpanel'),
  showPetTalentPanel: opener('petmainscene/pettalentpanel'),
  showConfidantePanel: opener<[beautyId?: number]>('pve/pveconfidantepanel'),
  showLeagueSetMessagePanel: opener<[data?: unknown]>('league/leaguesetmessagepanel'),
  showBeautyIntroducePanel: opener<[beautyId: number, owned?: boolean]>('beauty/beautyintroducepanel'),
  showBuyTimespanel: shared<buytimespanel>('duelmarry/buytimespanel'),
  showGradeFundPanel: opener('goodcharge/gradefundpanel'),
  showGhostValleySelectPanel: opener('ghostvalley/ghostvalleyselectpanel'),
  showTreasureAccessPanel: opener<[itemId: number]>('goodcharge/treasureaccesspanel'),

  /** The scene goes, and its panels before it. */
  destroyAllPanel(): void {
    if (stage.scene) releasePanels(stage.scene);
  },
};
leaving.add(commpanelmanager.destroyAllPanel);
