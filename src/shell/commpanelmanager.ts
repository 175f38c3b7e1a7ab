import { getCommConfInt, getTips } from '../data/configdata';
import { BuyType, EquipPanelType } from '../data/constants';
import { getItemSpriteFrame } from '../data/datamanager';
import { getUserDb } from '../data/userdata';
import { type Component, type Point, reporter, stage } from '../engine';
import { reqFriendGetList } from '../net/requestprotocol';
import {
  COMMCONF_MYSTERY_FAIR_COST_ITEM,
  COMMCONF_MYSTERY_FAIR_REFRESH_COST_NUM,
  ITEMID_SHELL_MONEY,
  type TBeautyDb,
  type TCommAward,
  type TGeneralDb,
} from '../proto';
import { hasPrefab } from '../resources';
import type { PanelOwner } from './panelbase';
import { destroyPanel } from './release';
import { resmanager } from './resmanager';
import { type PrefabKey, sharedPaths } from './resourcetables';
import { showErrorToast } from './toasts';

type Owner = PanelOwner | null | undefined;
type Call = (...values: never[]) => unknown;

/** A panel that many features open. Each has some of these operations; what they take is the panel's own matter. */
export interface SharedPanel extends Component {
  hide(animate?: boolean): void;
  isShowing(): boolean;
  [operation: `${'set' | 'show' | 'jump' | 'shift' | 'select' | 'refresh'}${string}`]: (...data: unknown[]) => unknown;
}

/** The two lists that the panel of things acquired can show. */
export const ListType = { AwardList: 0, PacketItemList: 1 } as const;

/** The one instance of each panel, by its slot; a scene change empties them. */
const slots: Record<string, SharedPanel | null> = {};

interface Origin {
  readonly slot: string;
  readonly component: string;
  /** Key and place of a prefab that is loaded for the whole run. */
  readonly boot?: readonly [PrefabKey, number];
  /** Or its path; then it is loaded when first asked for. */
  readonly path?: string;
  /** Stays where its looks put it. */
  readonly keepsPlace?: boolean;
}

const boot = (key: PrefabKey, index: number, slot: string, component: string): Origin => ({
  slot,
  component,
  boot: [key, index],
});
const at = (path: string, slot?: string, keepsPlace = false): Origin => {
  const component = path.slice(path.lastIndexOf('/') + 1);
  return { slot: slot ?? component, component, path, keepsPlace };
};

/** Lets `run` show the panel: now, or as soon as its prefab has loaded. */
function open(origin: Origin, owner: Owner, run: (panel: SharedPanel) => void): SharedPanel | undefined {
  let panel = slots[origin.slot];
  if (!panel?.isValid) {
    const again = () => {
      // The scene may have gone while the prefab was on its way.
      if (owner?.node?.isValid) open(origin, owner, run);
    };
    const { boot: key, path } = origin;
    const known = key && resmanager.prefabCache.has(key[0]) && resmanager.getPrefabCache(...key);
    const file = path ?? (key && [sharedPaths(key[0]) ?? []].flat()[key[1]]);
    if (!known && file && !resmanager.scenePrefabCache.has(file) && !hasPrefab(file)) {
      showErrorToast(getTips('temporarynotopen'));
      return undefined;
    }
    const prefab = path ? resmanager.loadPrefab(path, again) : known;
    if (!prefab) {
      if (key) resmanager.getPrefabCacheAsyn(...key, again);
      return undefined;
    }
    const node = prefab();
    panel = node.getComponent<SharedPanel>(origin.component);
    if (!panel) {
      reporter.error(`the prefab of ${origin.slot} has no ${origin.component}`);
      return undefined;
    }
    if (!origin.keepsPlace) node.setPosition(0, 0);
    slots[origin.slot] = panel;
  }
  run(panel);
  return panel;
}

/** Panels that are told at most a few values when they show. */
const plain =
  (origin: Origin) =>
  (owner: Owner): SharedPanel | undefined =>
    open(origin, owner, (panel) => panel.show(owner));
const valued =
  <V extends unknown[]>(origin: Origin) =>
  (owner: Owner, ...values: V): SharedPanel | undefined =>
    open(origin, owner, (panel) => panel.show(owner, ...values));

const hide = (slot: string): boolean => {
  const panel = slots[slot];
  if (!panel?.isValid || !panel.node.parent) return false;
  panel.hide();
  return true;
};

const isSet = (flag: string) => [1, true, '1'].includes(getUserDb(flag) as number | boolean | string);

const yesNo = boot('tipspanel', 0, 'OkCancelPanel', 'commontipspanel');
const giftGot = boot('bag', 0, 'giftGotPanel', 'giftgotpanel');
const generalInfo = boot('commoniteminfo', 2, 'commongeneralinfoPanel', 'commongeneralinfopanel');
const itemInfo = boot('commoniteminfo', 1, 'commonitemInfoPanel', 'commoniteminfopanel');
const help = boot('help', 0, 'commonHelpPanel', 'commonhelppanel');
const tipDialog = boot('help', 2, 'commonTipDialogPanel', 'commontipdialogpanel');
const equipInfo = boot('equippanel', 0, 'commonequipinfopanel', 'equipinfopanel');
const equipCompare = boot('equipcomparepanel', 0, 'commonequipcomparepanel', 'equipcomparepanel');
const passAward = at('ghostvalley/levelpassawardpanel');
const challenge = plain(at('pvefb/pvechallengepanel'));

/** Awards in a panel with a title; nothing opens for nobody or for nothing. */
function showAwards(
  origin: Origin,
  owner: Owner,
  awards: readonly TCommAward[] | null | undefined,
  onClose: Call | undefined,
  title: string | undefined,
  ...flags: unknown[]
): SharedPanel | undefined {
  if (!awards?.length || !owner) return undefined;
  return open(origin, owner, (panel) => {
    panel.show(owner, awards, ...flags);
    panel.setCallBack(owner, onClose);
    if (title) panel.setTitle(title);
  });
}

/** What to show of a piece of equipment. */
export interface EquipQuery {
  readonly equipuid?: number;
  readonly petid?: number;
  readonly type?: number;
  readonly searchtype?: number;
}

/** Opens the panels that many features share. The first argument is always the scene or panel on which it shows. */
export const commpanelmanager = {
  slots,

  // ---- questions

  showOkCancelPanel(
    owner: Owner,
    title: string,
    content: string,
    target?: unknown,
    onOk?: Call | null,
    okText?: string,
    hideCancel = false,
    fontSize?: number,
    noTapOutside = false,
    onCancel?: Call | null,
  ): SharedPanel | undefined {
    return open(yesNo, owner, (panel) => {
      panel.show(owner, title, content, okText, hideCancel, fontSize);
      panel.setCallBack(target, onOk);
      if (onCancel) panel.setCanselCallBack(target, onCancel);
      panel.setBtnOkVisible(true);
      panel.setBtnCancelVisible(!hideCancel);
      panel.setEnableClickOutHide(!noTapOutside);
    });
  },

  /** Asks before jade is spent, unless the player no longer wants to be asked. */
  showShellMoneyxchangeConfirm(
    owner: Owner,
    title: string,
    content: string,
    target: unknown,
    onOk: Call,
    cost: number,
    okText?: string,
    always = false,
  ): SharedPanel | undefined {
    if (!always && isSet('shellexchangedontshowdoubleconfirm')) {
      onOk?.call(target);
      return undefined;
    }
    const panel = this.showOkCancelPanel(owner, title, content, target, onOk, okText);
    panel?.showExchangeConfirm(getItemSpriteFrame(ITEMID_SHELL_MONEY), cost, content);
    panel?.setToggleClick(false);
    return panel;
  },

  showRefreshConfirm(
    owner: Owner,
    title: string,
    content: string,
    target: unknown,
    onOk: Call,
    _cost?: number,
    okText?: string,
    always = false,
  ): SharedPanel | undefined {
    if (!always && isSet('refreshcomfirm')) {
      onOk?.call(target);
      return undefined;
    }
    const panel = this.showOkCancelPanel(owner, title, content, target, onOk, okText);
    panel?.setToggleClick(false);
    panel?.showRefreshMarketComfirm(
      getCommConfInt(COMMCONF_MYSTERY_FAIR_COST_ITEM),
      getCommConfInt(COMMCONF_MYSTERY_FAIR_REFRESH_COST_NUM),
    );
    return panel;
  },

  showBuyComfirmPanel(
    owner: Owner,
    title: string,
    content: string,
    target: unknown,
    onOk: Call,
    costItem: number,
    cost: number,
    tipKey?: string,
    okText?: string,
    always = false,
  ): SharedPanel | undefined {
    if (costItem === ITEMID_SHELL_MONEY)
      return this.showShellMoneyxchangeConfirm(owner, title, content, target, onOk, cost, okText, always);
    const panel = this.showOkCancelPanel(owner, title, content, target, onOk);
    panel?.showBuyComfirm(costItem, cost, tipKey);
    return panel;
  },

  // ---- items, awards and information

  showCommonWebViewPanel: valued<[url: string, titleKey?: string, okKey?: string, cancelKey?: string]>(
    boot('webviewpanel', 0, 'commonWebviewPanel', 'commonwebviewpanel'),
  ),
  showCommonPrivateViewPanel: valued<[text: string, titleKey?: string, okKey?: string, cancelKey?: string]>(
    at('common/commonprivateviewpanel', 'commonPrivateviewPanel'),
  ),
  showCommonChatSysPanel: valued<[channel?: number]>(boot('chatsys', 1, 'commonChatSysPanel', 'chatsyspanel')),

  showCommonBuyPanel(owner: Owner, buyType: number, item: unknown, onBought?: Call | null, shopAttributes?: unknown) {
    return open(at('common/commonbuypanel', 'commonBuyPanel'), owner, (panel) => {
      if (onBought) panel.setCallBack(onBought);
      panel.show(owner, buyType, item, shopAttributes);
    });
  },
  showCommonUsePanel(owner: Owner, itemId: number, onUsed?: Call | null) {
    return open(at('common/commonusepanel', 'commonUsePanel'), owner, (panel) => {
      if (onUsed) panel.setCallBack(onUsed);
      panel.show(owner, BuyType.BuyItem, itemId);
    });
  },
  showCommonAwardPanel(
    owner: Owner,
    awardType: number,
    id: number,
    target?: unknown,
    callback?: Call | null,
    buyLimit?: unknown,
    shopAttributes?: unknown,
    awardData?: unknown,
    awards?: unknown,
  ) {
    return open(boot('awardPanel', 0, 'commonAwardPanel', 'commonawardpanel'), owner, (panel) => {
      panel.setCallBack(target, callback);
      panel.show(owner, awardType, id, awards, false, awardData, buyLimit, shopAttributes);
    });
  },
  showGiftGotPanel(owner: Owner, list: unknown, listType: number = ListType.AwardList) {
    return open(giftGot, owner, (panel) => {
      panel.show(owner);
      if (listType === ListType.AwardList) panel.setAwardList(list);
      else panel.setPacketItemList(list);
    });
  },
  showAcquireWayPanel: valued<[itemId: number]>(boot('bag', 1, 'acquireWayPanel', 'acquirewaypanel')),
  showCommonBeautyInfoPanel: valued<[beauty: number | TBeautyDb]>(
    boot('commoniteminfo', 0, 'commonbeautyinfoPanel', 'commonbeautyinfopanel'),
  ),
  showCommonGeneralInfoPanel: valued<[generalId: number, quality?: number]>(generalInfo),
  showCommonGeneralDBPanel: (owner: Owner, general: TGeneralDb) =>
    open(generalInfo, owner, (panel) => panel.show(owner, undefined, undefined, general)),
  showCommonItemInfoPanel(owner: Owner, itemId: number, _unused?: unknown, acquireWay?: boolean, skill?: boolean) {
    return open(itemInfo, owner, (panel) => {
      panel.node.setPosition(0, 0);
      panel.show(owner);
      panel.setItem(itemId, acquireWay, skill);
    });
  },
  showCommonItemNotEnoughPanel: valued<[itemId: number]>(at('common/commonitemnotenoughpanel')),
  removeCommonItemNotEnoughPanel: (): boolean => hide('commonitemnotenoughpanel'),
  showHelpPanel(owner: Owner, ruleId: number, fontSize?: number) {
    return open(help, owner, (panel) => {
      panel.show(owner, true, true);
      panel.setHelpID(ruleId, fontSize);
    });
  },
  showCommonTipDialogPanel(owner: Owner, x: number, y: number, content: string) {
    return open(tipDialog, owner, (panel) => {
      panel.node.setPosition(x, y);
      panel.show(owner);
      panel.setTipContent(content);
    });
  },
  hideCommonTipDialogPanel: (): boolean => hide(tipDialog.slot),
  /** Beside the finger, on the side with more room. */
  showUpgradeSkillDesPanel(owner: Owner, skill: unknown, touch: Point) {
    return open(at('pet/upgradeskilldespanel', 'upgradeskilldesPanel'), owner, (panel) => {
      const { width } = panel.node;
      const left = touch.x > 0 ? touch.x - width : touch.x;
      panel.node.setPosition(left + width / 2 - 100, -50);
      panel.show(owner);
      panel.setData(skill);
    });
  },
  hideUpgradeSkillDesPanel: (): boolean => hide('upgradeskilldesPanel'),
  showUpgradeChoosePetPanel(owner: Owner, data: unknown) {
    return open(at('pet/upgradechoosepetpanel', 'upgradechoosepetPanel'), owner, (panel) => {
      panel.node.setPosition(0, 0);
      panel.show(owner);
      panel.setData(data);
    });
  },
  showCommonVipPanel: valued<[viewType?: number]>(boot('vip', 0, 'commonVipPanel', 'vippanel')),
  showGoldFingerPanel: plain(at('goldfinger/goldfingerpanel', 'goldFingerPanel')),
  showFairyLandAppointPanel(_owner: Owner): void {
    showErrorToast(getTips('temporarynotopen'));
  },

  // ---- lists of awards

  showPveTrophyPanel: (
    owner: Owner,
    awards: readonly TCommAward[] | null,
    onClose?: Call,
    title?: string,
    noMerge?: boolean,
    doubled?: boolean,
  ) => showAwards(at('pve/pvetrophypanel'), owner, awards, onClose, title, noMerge, doubled),
  hidePveTrophyPanel: (): boolean => hide('pvetrophypanel'),
  showDialAwardPanel: (owner: Owner, awards: readonly TCommAward[] | null, onClose?: Call, title?: string, noMerge?: boolean) =>
    showAwards(at('luckdial/dialawardpanel', 'luckdialAwardpanel'), owner, awards, onClose, title, noMerge),
  showAwardWithTipsPanel(owner: Owner, tips: string, awards: readonly TCommAward[] | null) {
    if (!awards?.length || !owner) return undefined;
    return open(at('common/commshowitemspanel', 'awardWithTipspanel'), owner, (panel) => panel.show(owner, tips, awards));
  },
  showFundAwardPanel(owner: Owner, awards: unknown, onClose?: Call, title?: string, itemSize?: number, claimedDays?: unknown) {
    return open(at('goodcharge/fundawardpanel', 'fundAwardPanel'), owner, (panel) => {
      panel.show(owner, awards, itemSize, claimedDays);
      panel.setCallBack(owner, onClose);
      if (title) panel.setTitle(title);
    });
  },

  // ---- equipment, line-ups and results

  showCommonEquipInfoPanel(owner: Owner, info: EquipQuery, target?: unknown, onAction?: Call, onStatusUpdate?: Call) {
    return open(equipInfo, owner, (panel) => {
      if (target) panel.setCallBack(target, onAction);
      const beside = info.type === EquipPanelType.EquipPutOn ? 240 : -300;
      panel.node.setPosition(stage.sceneName === 'PetMainScene' ? beside : 0, 0);
      panel.show(owner, info.equipuid, info.petid, info.type, info.searchtype);
      panel.setStatusUpdateCallBack(onStatusUpdate);
    });
  },
  showCommonEquipComparePanel(
    owner: Owner,
    one: EquipQuery,
    other: EquipQuery,
    target?: unknown,
    onAction?: Call,
    onStatusUpdate?: Call,
  ) {
    return open(equipCompare, owner, (panel) => {
      if (target) panel.setCallBack(target, onAction);
      panel.node.setPosition(0, 0);
      panel.show(owner, one, other);
      panel.setStatusUpdateCallBack(onStatusUpdate);
    });
  },
  hideCommonEquipInfoPanel: (): boolean => hide(equipInfo.slot),
  showEquipEffectivePanel: valued<unknown[]>(at('equip/equipsuiteffectivepanel', 'equipEffectivePanel', true)),
  showEquipAdviceSuitPanel: valued<unknown[]>(at('equip/equipadvicesuitpanel', 'equipAdviceSuitPanel', true)),
  showEquipMasterPanel: valued<unknown[]>(at('equip/equipmasterpanel', 'equipMasterPanel', true)),
  showPveLinePanel(owner: Owner, lineUpType: number, onDone?: Call | null, attributeType?: number, size?: number, tip?: string) {
    return open(boot('pveLinePanel', 0, 'pveLinePanel', 'pvelinepanel'), owner, (panel) => {
      if (onDone) panel.setCallBack(onDone);
      panel.show(owner, lineUpType, attributeType, size, tip);
    });
  },
  showPveResultPanel: valued<
    [
      fightType: number,
      result: unknown,
      hidePlayAgain?: boolean,
      leftAction?: Call | null,
      rightAction?: Call | null,
      bonus?: boolean,
    ]
  >({ ...boot('pveresult', 0, 'pveResult', 'pveresult'), keepsPlace: true }),

  // ---- panels of single features that are opened from several places

  showLeagueListPanel: plain(at('league/leaguelistpanel')),
  showRankingListPersonalInfoPanel(owner: Owner, zoneId: number, uin: string) {
    const origin = at('ranking/rankinglistpersonalinfopanel', 'rankingListPersonalInfoPanel', true);
    return open(origin, owner, (panel) => {
      panel.show(owner, true);
      panel.setZoneIDandUin(zoneId, uin);
    });
  },
  showSelectShareChannelPanel(owner: Owner, title: string | undefined, onSelect: Call) {
    return open(at('common/selectsharechannelpanel', 'selectShareChannelPanel', true), owner, (panel) => {
      panel.show(owner);
      panel.setCallBack(onSelect);
      if (title) panel.setTitle(title);
    });
  },
  showCareerSharePanel(owner: Owner, task: unknown) {
    return open(at('career/careersharepanel', 'careerSharePanel', true), owner, (panel) => {
      panel.show(owner);
      panel.setTaskDetail(task);
    });
  },
  /** Opens when the server has sent the friends. */
  showFriendPanel(owner: Owner): void {
    reqFriendGetList(() =>
      open(at('goodfriends/goodfriendspanel', 'goodFriendsPanel'), owner, (panel) => {
        panel.show(owner);
        panel.refreshFriendsListAndApplyFriendsList();
        (panel as SharedPanel & { requestPerPeroid(): void }).requestPerPeroid();
      }),
    );
  },
  showPvechallengePanel: challenge,
  showSiteCityPanel: (owner: Owner, _instanceType?: number) => challenge(owner),
  showSecretPanel: challenge,
  showLuckDialSelectModel: plain(at('luckdial/luckdialselectmodel', 'luckdialselectpanel')),
  showLuckDialCirclePanel: plain(at('luckdial/luckdialcirclepanel')),
  showLuckDialPanel: plain(at('luckdial/luckdialpanel')),
  showDarkBFRandomAwardPanel: plain(at('darknightbattlefield/darknightbattlefieldrandomawardpanel', 'darkBFRandomAwardpanel')),
  showDivinationPanel: plain(at('divinationroom/divinationpanel')),
  showLotteryProbabilityPanel: valued<[lotteryType: number]>(at('divinationroom/lotteryprobabilitypanel')),
  showLevelPassAwardPanel: (owner: Owner, taskType: number, guideItem?: number) =>
    open(passAward, owner, (panel) => panel.show(owner, taskType, undefined, undefined, guideItem)),
  showNightPeakDailyAwardPanel: (owner: Owner) => open(passAward, owner, (panel) => panel.show(owner, undefined, true)),
  showRankPanel: valued<[rankType: number]>(at('ghostvalley/ghostvalleyrankpanel', 'panelRank')),
  showSlayerGodPanel: valued<[taskType: number]>(at('charge/slayergodpanel', 'panelSlayerGod')),
  showWantStrongPanel: plain(at('common/wantstrongpanel')),
  showRewardSysPanel: plain(at('pve/pverewardsyspanel', 'rewardsyspanel', true)),
  showQuickKillPanel: plain(at('pve/pvequickkillpanel', undefined, true)),
  showWarTokenPanel: plain(at('mainscene/wartokenpanel', undefined, true)),
  showWarTokenUpgradeLvPanel: plain(at('mainscene/wartokenupgradelvpanel', undefined, true)),
  showSevenDayLoginPanel: plain(at('charge/sevendayloginpanel')),
  showMainActivityPanel(owner: Owner, activityType?: number, topTab?: number, activity?: number) {
    return open(at('mainactivity/mainactivitypanel'), owner, (panel) => {
      panel.show(owner, activityType);
      panel.shiftMode(topTab);
      if (activity !== undefined) panel.jumpSubMode(activity);
    });
  },
  showBeautyEmbattlePanel: plain(at('beauty/beautyembattlepanel', 'beautyEmbattlepanel')),
  showBeautySkinSalePanel: plain(at('charge/beautyskinsalepanel', 'beautyskinsalePanel')),
  showBeautyCharmPreviewPanel: plain(at('beauty/beautycharmpreviewpanel')),
  showBeautyHandbookPanel: plain(at('beauty/beautyhandbookpanel')),
  /** A beauty in the costume just won. */
  showBeautySkinAward(owner: Owner, beautyId: number, skin: number) {
    return open(at('shop/beautyskinshow', 'beautyskinshowview'), owner, (view) => {
      if (!view.node.parent) owner?.node.addChild(view.node);
      view.node.active = true;
      view.setInfo(beautyId, skin);
      (view as SharedPanel & { onBuySuccess(): void }).onBuySuccess();
    });
  },
  showBeautyCharmPackagePanel(owner: Owner, buyId?: number) {
    return open(at('beauty/beautycharmpackagepanel'), owner, (panel) => {
      if (!panel.isShowing()) panel.show(owner);
      if (buyId) panel.selectBuyItemBuyID(buyId);
    });
  },
  showNewZoneGiftPanel: plain(at('charge/newzonelimittimepanel')),
  showFirstChargePanel: valued<[chargeType?: number]>(at('charge/superfirstchargepanel', 'firstchargepanel')),
  showWorldBossPanel: plain(at('worldboss/worldbosspanel')),
  showWorldBossRankAwardPanel: valued<[rankType: number]>(at('worldboss/worldbossrankawardpanel')),
  showPetTalentPanel: plain(at('petmainscene/pettalentpanel', undefined, true)),
  showConfidantePanel(owner: Owner, beauties?: unknown, taskCounts?: unknown, beautyId?: number, beautyIndex?: number) {
    return open(at('pve/pveconfidantepanel', 'confidantefather', true), owner, (panel) => {
      panel.show(owner, beauties, taskCounts, beautyId);
      if (beautyId === undefined || beautyIndex === undefined) return;
      const chosen = panel as SharedPanel & { beautyid: number; curBeautyIndex: number; loadInfo(): void };
      chosen.beautyid = beautyId;
      chosen.curBeautyIndex = beautyIndex;
      chosen.loadInfo();
    });
  },
  showLeagueSetMessagePanel: valued<[data?: unknown]>(at('league/leaguesetmessagepanel', undefined, true)),
  showBeautyIntroducePanel: valued<[beautyId: number, owned?: boolean]>(at('beauty/beautyintroducepanel', undefined, true)),
  showBuyTimespanel: valued<[buyTimesType: number]>(at('duelmarry/buytimespanel', undefined, true)),
  showGradeFundPanel: plain(at('goodcharge/gradefundpanel', undefined, true)),
  showGhostValleySelectPanel: plain(at('ghostvalley/ghostvalleyselectpanel', undefined, true)),
  showTreasureAccessPanel: valued<[itemId: number]>(at('goodcharge/treasureaccesspanel', undefined, true)),

  /** The scene goes, and with it all panels that are not kept. */
  destroyAllPanel(): void {
    for (const slot of Object.keys(slots)) destroyPanel(slots, slot);
  },
};
