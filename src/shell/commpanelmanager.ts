/*
 * Opens, fills and hides the panels that several features use. An opener names a prefab path and
 * passes `openShared` a callback that shows the panel for its owner and sets what belongs to this
 * opening; `shared` builds the plain openers, which need no more than the panel's own `show`. The
 * path is the identity of a panel: openers with the same path get the same panel, and `hide` finds
 * it again by that path. Questions all run through `askPlayer`, and some of them are skipped when
 * the player has ticked them away, in which case the action runs at once. On leaving the scene,
 * its panels are released together.
 */
import type { Foe } from '../battle/lineup/foeline';
import type { pvelinepanel } from '../battle/lineup/pvelinepanel';
import type { pveresult } from '../battle/result/pveresult';
import type { beautycharmpackagepanel } from '../beauties/gifts/beautycharmpackagepanel';
import type { beautycharmpreviewpanel } from '../beauties/gifts/beautycharmpreviewpanel';
import type { beautyintroducepanel } from '../beauties/house/beautyintroducepanel';
import type { beautyhandbookpanel } from '../beauties/own/beautyhandbookpanel';
import type { beautyskinsalepanel } from '../beauties/own/beautyskinsalepanel';
import type { beautyskinshow } from '../beauties/own/beautyskinshow';
import type { beautyembattlepanel } from '../beauties/stars/beautyembattlepanel';
import type { pverewardsyspanel } from '../campaign/bounties/pverewardsyspanel';
import type { pveconfidantepanel } from '../campaign/confidantes/pveconfidantepanel';
import type { pvequickkillpanel } from '../campaign/idle/pvequickkillpanel';
import type { pvechallengepanel } from '../campaign/instances/pvechallengepanel';
import type { careersharepanel } from '../career/careersharepanel';
import type { acquirewaypanel } from '../common/acquirewaypanel';
import type { buytimespanel } from '../common/buytimespanel';
import type { commonawardpanel } from '../common/commonawardpanel';
import type { commonbeautyinfopanel } from '../common/commonbeautyinfopanel';
import type { commonbuypanel } from '../common/commonbuypanel';
import type { commongeneralinfopanel } from '../common/commongeneralinfopanel';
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
import type { levelpassawardpanel } from '../common/levelpassawardpanel';
import type { pvetrophypanel, TrophyOptions } from '../common/pvetrophypanel';
import type { rankinglistpersonalinfopanel } from '../common/rankinglistpersonalinfopanel';
import type { darknightbattlefieldrandomawardpanel } from '../contests/battlefield/darknightbattlefieldrandomawardpanel';
import type { ghostvalleyselectpanel } from '../contests/ghostvalley/ghostvalleyselectpanel';
import type { ghostvalleyrankpanel } from '../contests/rankings/ghostvalleyrankpanel';
import type { worldbosspanel } from '../contests/worldboss/worldbosspanel';
import type { worldbossrankawardpanel } from '../contests/worldboss/worldbossrankawardpanel';
import { getCommConfInt, getTips } from '../data/configdata';
import { EquipPanelType } from '../data/constants';
import { campRoom, getItemPicUrl, mirror } from '../data/datamanager';
import { getUserDb } from '../data/userdata';
import { stage } from '../engine';
import type { divinationpanel } from '../generals/draws/divinationpanel';
import type { lotteryprobabilitypanel } from '../generals/draws/lotteryprobabilitypanel';
import type { PickerQuery, upgradechoosepetpanel } from '../generals/growth/upgradechoosepetpanel';
import type { pettalentpanel } from '../generals/talents/pettalentpanel';
import type { equipadvicesuitpanel } from '../items/equipment/equipadvicesuitpanel';
import type { equipcomparepanel } from '../items/equipment/equipcomparepanel';
import type { EquipAction, equipinfopanel } from '../items/equipment/equipinfopanel';
import type { equipmasterpanel } from '../items/equipment/equipmasterpanel';
import type { equipsuiteffectivepanel } from '../items/equipment/equipsuiteffectivepanel';
import type { goldfingerpanel } from '../items/goldfinger/goldfingerpanel';
import type { wantstrongpanel } from '../items/strong/wantstrongpanel';
import type { leaguelistpanel } from '../league/leaguelistpanel';
import type { leaguesetmessagepanel } from '../league/leaguesetmessagepanel';
import { reqFriendGetList } from '../net/requestprotocol';
import type { mainactivitypanel } from '../offers/activities/hub/mainactivitypanel';
import type { slayergodpanel } from '../offers/activities/slayergodpanel';
import type { treasureaccesspanel } from '../offers/activities/treasure/treasureaccesspanel';
import type { superfirstchargepanel } from '../offers/firstcharge/superfirstchargepanel';
import type { fundawardpanel } from '../offers/funds/fundawardpanel';
import type { gradefundpanel } from '../offers/funds/gradefundpanel';
import type { newzonelimittimepanel } from '../offers/payments/gifts/newzonelimittimepanel';
import type { vippanel } from '../offers/payments/vippanel';
import type { wartokenpanel } from '../offers/wartoken/wartokenpanel';
import type { wartokenupgradelvpanel } from '../offers/wartoken/wartokenupgradelvpanel';
import type { sevendayloginpanel } from '../offers/welfare/sevendayloginpanel';
import type { luckdialcirclepanel } from '../offers/wheels/luckdialcirclepanel';
import type { luckdialpanel } from '../offers/wheels/luckdialpanel';
import type { luckdialselectmodel } from '../offers/wheels/luckdialselectmodel';
import {
  COMMCONF_MYSTERY_FAIR_COST_ITEM,
  COMMCONF_MYSTERY_FAIR_REFRESH_COST_NUM,
  ITEMID_SHELL_MONEY,
  type TCommAward,
  type TGeneralDb,
  type TTaskDetail,
} from '../proto';
import type { chatsyspanel } from '../social/chat/chatsyspanel';
import type { selectsharechannelpanel } from '../social/chat/selectsharechannelpanel';
import type { goodfriendspanel } from '../social/friends/goodfriendspanel';
import { getCanvas, leaving, showScene } from './navigation';
import { openShared, panelOf, releasePanels, type ShowValues } from './openpanel';
import type { PanelOwner, panelbase } from './panelbase';
import { resmanager } from './resmanager';
import { showToast } from './toasts';

/**
 * An owner may be null or undefined and is mostly passed on to `openShared` untested. The
 * callbacks below write `owner!`, so they rely on being run only when there is an owner.
 */
type Owner = PanelOwner | null | undefined;
/** The scene has one of each. What it is about, the panel's own `show` says. */
const shared =
  <P extends panelbase>(path: string) =>
  (owner: Owner, ...values: ShowValues<P>): Promise<P | null> =>
    openShared<P>(owner, path, (panel) => panel.show(owner!, ...(values as unknown as [])));

/**
 * Looks under the current canvas and tells whether there was anything to hide, so that a caller
 * can go on to something else when the answer is false.
 */
const hide = (path: string): boolean => {
  const panel = panelOf(getCanvas(), path);
  // A panel can exist without hanging in the tree; it then counts as hidden already, and its
  // `hide` isn't called a second time.
  if (!panel?.node.parent) return false;
  panel.hide();
  return true;
};

/**
 * A flag may be stored as a number, a boolean or a string. The comparison is strict: 1, true and
 * '1' count as set, while 0, '0', 'true' and undefined do not.
 */
const isSet = (flag: string) => [1, true, '1'].includes(getUserDb(flag) as number | boolean | string);

/**
 * A path that is used in more than one place has a constant, because the opener and the hider must
 * name exactly the same panel. With two different spellings `hide` would find nothing and return
 * false.
 */
const GENERAL = 'common/commongeneralinfopanel';
const NOT_ENOUGH = 'common/commonitemnotenoughpanel';
const TIP = 'common/commontipdialogpanel';
const EQUIP = 'common/commonequipinfopanel';
const COVERED_CARDS = 'darknightbattlefield/darknightbattlefieldrandomawardpanel';
const TROPHIES = 'pve/pvetrophypanel';
const PASS_AWARDS = 'ghostvalley/levelpassawardpanel';
/**
 * One opener for two entries, `showPvechallengePanel` and `showSiteCityPanel`, which differ in the
 * values they hand to the panel's `show`.
 */
const trials = shared<pvechallengepanel>('pvefb/pvechallengepanel');

/** Nothing opens for nobody or for nothing. */
async function showAwards<P extends dialawardpanel | pvetrophypanel>(
  path: string,
  owner: Owner,
  awards: readonly TCommAward[] | null | undefined,
  options?: TrophyOptions,
): Promise<P | null> {
  // Null, undefined and an empty list are all turned away before `openShared` is called, so no
  // panel is loaded for them and the caller gets null.
  if (!awards?.length || !owner) return null;
  return openShared<P>(owner, path, (panel) => panel.show(owner, awards, options));
}

/**
 * All questions share this path, and with it one panel. Whatever one question changes on the panel
 * can still be there for the next, which is why the tick is cleared again and again below.
 */
const QUESTION = 'common/yesnocommonpanel';
/** The panel with two buttons; a second question takes the place of the first. */
const askPlayer = (owner: Owner, content: string, question: Question, more?: (panel: commontipspanel) => void) =>
  openShared<commontipspanel>(owner, QUESTION, (panel) => {
    // `show` comes first and `more` second, so that the special forms of a question are laid over
    // a panel that already has its text and buttons.
    panel.show(owner!, content, question);
    more?.(panel);
  });

/** A question before something is spent; `always` asks also those who don't want to be asked. */
type PriceQuestion = Pick<Question, 'title' | 'okText'> & { readonly always?: boolean };

/** What to show of a piece of equipment. */
export interface EquipQuery {
  /**
   * Only this one is required; the others go on to the panel as undefined when they are left out.
   */
  readonly equipuid: number;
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

  /** The same, with a tick for those who want no more such questions until the next log-in. */
  async showReminder(owner: Owner, flag: keyof typeof mirror.localSettings, content: string, onOk: () => void): Promise<void> {
    const { localSettings } = mirror;
    // Whoever has ticked this question away gets the action at once, without a panel. The flag
    // lives in `mirror.localSettings`, unlike those of the price questions, which `isSet` reads
    // from the user data.
    if (localSettings[flag]) return onOk();
    // `panel` gets its value only when the await below is over. The function may therefore be
    // written here but must not run before that, since reading the constant earlier would throw.
    const agree = () => {
      // The tick is stored only on consent and before the action runs, so a question asked from
      // within `onOk` already sees it. Whoever declines is asked again next time, ticked or not.
      localSettings[flag] = panel?.toggle.checked ?? false;
      onOk();
    };
    const panel = await askPlayer(owner, content, { onOk: agree }, (question) => {
      // Takes away a tick that an earlier question may have left on the shared panel; otherwise
      // consent here would silence this question without the player having chosen it.
      question.setToggleClick(false);
      question.setToggleActive(true);
    });
  },

  /** Asks before jade is spent, unless the player no longer wants to be asked. */
  async showShellMoneyxchangeConfirm(
    owner: Owner,
    content: string,
    cost: number,
    onOk: () => void,
    { always = false, ...question }: PriceQuestion = {},
  ): Promise<commontipspanel | null> {
    // `always` is tested first and outweighs the stored wish. When the question is skipped, `onOk`
    // has already run by the time null comes back, so null must not be read as a refusal.
    if (!always && isSet('shellexchangedontshowdoubleconfirm')) {
      onOk();
      return null;
    }
    // `onOk` stands after the spread and so wins over an entry of the same name in `question`. The
    // price and the icon are set in the callback, after the plain text.
    return askPlayer(owner, content, { ...question, onOk }, (panel) => {
      const icon = resmanager.picture('items', getItemPicUrl(ITEMID_SHELL_MONEY));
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
    // Has a flag of its own, so silencing the jade question doesn't silence this one, nor the
    // other way round. Here too, null can mean that the action has already run.
    if (!always && isSet('refreshcomfirm')) {
      onOk();
      return null;
    }
    // The text is empty because `showRefreshMarketComfirm` words the question from the item and
    // its count. Both are read from the configuration when the panel opens, so the caller passes
    // no price.
    return askPlayer(owner, '', { ...question, onOk }, (panel) => {
      panel.setToggleClick(false);
      panel.showRefreshMarketComfirm(
        getCommConfInt(COMMCONF_MYSTERY_FAIR_COST_ITEM),
        getCommConfInt(COMMCONF_MYSTERY_FAIR_REFRESH_COST_NUM),
      );
    });
  },

  /** Asks about all that something takes. */
  showCostsPanel: (owner: Owner, costs: readonly (readonly [item: number, count: number])[], what: string, onOk: () => void) =>
    askPlayer(owner, '', { onOk }, (panel) => panel.showCosts(costs, what)),

  /** What is bought is told by `content`; what costs no jade may have a text key in its place. */
  showBuyComfirmPanel(
    owner: Owner,
    [costItem, cost]: readonly [item: number, count: number],
    onOk: () => void,
    { content = '', tipKey, ...question }: PriceQuestion & { readonly content?: string; readonly tipKey?: string } = {},
  ): Promise<commontipspanel | null> {
    // Jade takes the other question, which can be ticked away: a cost of [ITEMID_SHELL_MONEY, 50]
    // becomes a jade question over 50 with `content` as its text, and `tipKey` is not used. The
    // call goes through `this`, so the method must be called on the manager and not torn off.
    if (costItem === ITEMID_SHELL_MONEY) return this.showShellMoneyxchangeConfirm(owner, content, cost, onOk, question);
    // For other items the player is asked each time, whatever `always` says. An empty `content` is
    // handed over as undefined, so that the panel can tell it from a real text.
    return askPlayer(owner, '', { ...question, onOk }, (panel) =>
      panel.showBuyComfirm(costItem, cost, tipKey, content || undefined),
    );
  },

  // ---- items, awards and information

  showCommonWebViewPanel: shared<commonwebviewpanel>('common/commonwebviewpanel'),
  showCommonPrivateViewPanel: shared<commonprivateviewpanel>('common/commonprivateviewpanel'),
  showCommonChatSysPanel: shared<chatsyspanel>('chatsystem/chatsyspanel'),

  showCommonBuyPanel: shared<commonbuypanel>('common/commonbuypanel'),
  showCommonUsePanel: shared<commonusepanel>('common/commonusepanel'),
  showCommonAwardPanel: shared<commonawardpanel>('common/commonawardpanel'),
  showGiftGotPanel: shared<giftgotpanel>('bag/giftgotpanel'),
  showAcquireWayPanel: shared<acquirewaypanel>('bag/acquirewaypanel'),
  showCommonBeautyInfoPanel: shared<commonbeautyinfopanel>('common/commonbeautyinfopanel'),
  showCommonGeneralInfoPanel: shared<commongeneralinfopanel>(GENERAL),
  // Shows a general from a record in hand. It uses the same panel as `showCommonGeneralInfoPanel`,
  // but leaves the first two values undefined and passes the record as the third.
  showCommonGeneralDBPanel: (owner: Owner, general: TGeneralDb) =>
    openShared<commongeneralinfopanel>(owner, GENERAL, (panel) => panel.show(owner!, undefined, undefined, general)),
  showCommonItemInfoPanel: shared<commoniteminfopanel>('common/commoniteminfopanel'),
  showCommonItemNotEnoughPanel: shared<commonitemnotenoughpanel>(NOT_ENOUGH),
  // Gives true if the panel was on show and has now been hidden, false if there was nothing to do.
  removeCommonItemNotEnoughPanel: (): boolean => hide(NOT_ENOUGH),
  showHelpPanel: shared<commonhelppanel>('common/commonhelppanel'),
  showCommonTipDialogPanel: (owner: Owner, x: number, y: number, content: string) =>
    openShared<commontipdialogpanel>(owner, TIP, (panel) => {
      // The shared panel keeps its last position, so the place is set at each opening, before it
      // is shown; the text follows once it is up.
      panel.node.setPosition(x, y);
      panel.show(owner!);
      panel.setTipContent(content);
    }),
  hideCommonTipDialogPanel: (): boolean => hide(TIP),
  showUpgradeChoosePetPanel: (owner: Owner, query: PickerQuery) =>
    openShared<upgradechoosepetpanel>(owner, 'pet/upgradechoosepetpanel', (panel) => {
      // The query is handed over after `show`, in a call of its own, because `show` is given
      // nothing but the owner.
      panel.show(owner!);
      panel.setData(query);
    }),
  showCommonVipPanel: shared<vippanel>('vip/vippanel'),
  showGoldFingerPanel: shared<goldfingerpanel>('goldfinger/goldfingerpanel'),
  // Opens nothing and leaves the owner unused: the player gets a toast with the text for things
  // not yet open.
  showFairyLandAppointPanel: (_owner: Owner): void => showToast(getTips('temporarynotopen')),

  // ---- lists of awards

  showPveTrophyPanel: (owner: Owner, awards: readonly TCommAward[] | null | undefined, options?: TrophyOptions) =>
    showAwards<pvetrophypanel>(TROPHIES, owner, awards, options),
  // Finds the panel by the path that `showPveTrophyPanel` opens it with; the list opened by
  // `showDialAwardPanel` has another path and stays.
  hidePveTrophyPanel: (): boolean => hide(TROPHIES),
  showDialAwardPanel: (owner: Owner, awards: readonly TCommAward[] | null | undefined, options?: AwardListOptions) =>
    showAwards<dialawardpanel>('luckdial/dialawardpanel', owner, awards, options),
  // An empty or absent list gives null without opening anything. The owner is not tested here but
  // left to `openShared`, whereas `showAwards` tests both.
  showAwardWithTipsPanel: async (owner: Owner, tips: string, awards: readonly TCommAward[] | null) =>
    awards?.length ? shared<commshowitemspanel>('common/commshowitemspanel')(owner, tips, awards) : null,
  showFundAwardPanel: shared<fundawardpanel>('goodcharge/fundawardpanel'),

  // ---- equipment, line-ups and results

  showCommonEquipInfoPanel: (owner: Owner, info: EquipQuery, onAction?: EquipAction, onStatusUpdate?: () => void) =>
    openShared<equipinfopanel>(owner, EQUIP, (panel) => {
      // In PetMainScene the panel stands to one side: at 240 for a piece opened with the type
      // EquipPutOn, at -300 for other types and for none. In other scenes it stands at 0.
      const beside = info.type === EquipPanelType.EquipPutOn ? 240 : -300;
      // Set at every opening, and to 0 as well, because the same panel may still stand at the side
      // from the time before.
      panel.node.x = stage.sceneName === 'PetMainScene' ? beside : 0;
      panel.show(owner!, info.equipuid, info.petid, info.type, info.searchtype);
      // Both callbacks are handed over even when undefined; otherwise a panel that is used again
      // could be left with those of its previous opener.
      panel.setCallBack(onAction);
      panel.setStatusUpdateCallBack(onStatusUpdate);
    }),
  showCommonEquipComparePanel: (owner: Owner, one: EquipQuery, other: EquipQuery, onStatusUpdate?: () => void) =>
    openShared<equipcomparepanel>(owner, 'common/commonequipcomparepanel', (panel) => {
      // Both pieces go to the panel whole, as queries, whereas the single panel above gets its
      // query taken apart into separate values.
      panel.show(owner!, one, other);
      panel.setStatusUpdateCallBack(onStatusUpdate);
    }),
  hideCommonEquipInfoPanel: (): boolean => hide(EQUIP),
  showEquipEffectivePanel: shared<equipsuiteffectivepanel>('equip/equipsuiteffectivepanel'),
  showEquipAdviceSuitPanel: shared<equipadvicesuitpanel>('equip/equipadvicesuitpanel'),
  showEquipMasterPanel: shared<equipmasterpanel>('equip/equipmasterpanel'),
  /** `onDone` runs once the line-up has been confirmed and the panel has gone. */
  showPveLinePanel: (
    owner: Owner,
    lineUpType: number,
    onDone?: ((skip: boolean) => void) | null,
    attributeType?: number,
    size?: number,
    tip?: string,
  ) =>
    openShared<pvelinepanel>(owner, 'pve/pvelinepanel', (panel) => {
      // Here the callback is set before `show`, so it is already in place while the panel is being
      // shown.
      panel.setCallBack(onDone);
      panel.show(owner!, lineUpType, attributeType, size, tip);
    }),
  /** The same with the foe's team in sight. */
  async lineUpAgainst(
    foe: Foe,
    owner: Owner,
    lineUpType: number,
    onDone?: ((skip: boolean) => void) | null,
  ): Promise<pvelinepanel | null> {
    // The foe is added once the promise has settled, when `show` has already run. If no panel
    // came, nothing is added and the caller gets null.
    const panel = await this.showPveLinePanel(owner, lineUpType, onDone);
    panel?.showFoe(foe);
    return panel;
  },
  showPveResultPanel: shared<pveresult>('pve/pveresult'),

  // ---- panels of single features that are opened from several places

  /** Not so many more can move in: the ways to further places, and to the clinic, from where people go home. */
  showCampIsFull(owner: Owner, fromscene: string): void {
    // Both ways out carry `fromscene`, so the scene that opens is told where the player came from.
    const go = (scene: string, data?: object) => showScene(scene, { fromscene, data });
    // The promise is dropped on purpose with `void`; what follows depends on the buttons alone.
    // Consent leads to PetMainScene.
    void this.showOkCancelPanel(owner, getTips('notenoughpetgridtip', campRoom()), () => go('PetMainScene'), {
      okText: getTips('buy'),
      cancelText: '去医馆',
      // Runs on closing and acts only if the player declined. After consent it does nothing, so
      // the two ways never open two scenes. `dismissing` tells PetSamsaraScene what the player has
      // come for.
      onClose: (declined) => declined && go('PetSamsaraScene', { dismissing: true }),
    });
  },

  showLeagueListPanel: shared<leaguelistpanel>('league/leaguelistpanel'),
  // The panel is shown first and then told whose data it is about; zone and uin together name that
  // player.
  showRankingListPersonalInfoPanel: (owner: Owner, zoneId: number, uin: string) =>
    openShared<rankinglistpersonalinfopanel>(owner, 'ranking/rankinglistpersonalinfopanel', (panel) => {
      panel.show(owner!, true);
      panel.setZoneIDandUin(zoneId, uin);
    }),
  showSelectShareChannelPanel: (owner: Owner, title: string | undefined, onSelect: (channel: number) => void) =>
    openShared<selectsharechannelpanel>(owner, 'common/selectsharechannelpanel', (panel) => {
      panel.show(owner!);
      panel.setCallBack(onSelect);
      // Without a title, or with an empty one, the panel is left with the title it has.
      if (title) panel.setTitle(title);
    }),
  showCareerSharePanel: (owner: Owner, task: TTaskDetail | undefined) =>
    openShared<careersharepanel>(owner, 'career/careersharepanel', (panel) => {
      // The task comes after `show` and may be undefined; it is passed on untested.
      panel.show(owner!);
      panel.setTaskDetail(task);
    }),
  /** Opens when the server has sent the friends. */
  showFriendPanel(owner: Owner): void {
    // Kept apart as a function because it runs late: first the reply with the friends, then the
    // loading of the panel. The lists are refreshed after `show`, when that reply has already
    // come.
    const show = (panel: goodfriendspanel) => {
      panel.show(owner!);
      panel.refreshFriendsListAndApplyFriendsList();
      panel.requestPerPeroid();
    };
    // The panel is opened from the callback of the request, so without a reply nothing appears.
    // The method itself returns nothing, and a caller can't wait for the panel.
    reqFriendGetList(() => openShared<goodfriendspanel>(owner, 'goodfriends/goodfriendspanel', show), { waiting: true });
  },
  // Passes the owner alone, so that further arguments of a caller don't reach the panel's `show`.
  showPvechallengePanel: (owner: Owner) => trials(owner),
  /** The same panel at the page of one instance. */
  showSiteCityPanel: (owner: Owner, instanceType?: number) => trials(owner, false, instanceType),
  showLuckDialSelectModel: shared<luckdialselectmodel>('luckdial/luckdialselectmodel'),
  showLuckDialCirclePanel: shared<luckdialcirclepanel>('luckdial/luckdialcirclepanel'),
  showLuckDialPanel: shared<luckdialpanel>('luckdial/luckdialpanel'),
  /** The covered cards after a fight in the dark, of which the player turns one. */
  showDarkBFRandomAwardPanel: (owner: Owner) =>
    openShared<darknightbattlefieldrandomawardpanel>(owner, COVERED_CARDS, (cards) => {
      // This panel's `show` takes a node in place of the owner, and the cards are hung under that
      // node here beforehand. The comparison spares a panel that already hangs there from being
      // added again.
      if (cards.node.parent !== owner!.node) owner!.node.addChild(cards.node);
      cards.show(owner!.node);
    }),
  showDivinationPanel: shared<divinationpanel>('divinationroom/divinationpanel'),
  showLotteryProbabilityPanel: shared<lotteryprobabilitypanel>('divinationroom/lotteryprobabilitypanel'),
  // The same panel as for the night peak below; this form gives the kind of task and, if there is
  // one, the item to guide to, and leaves the two values between them undefined.
  showLevelPassAwardPanel: (owner: Owner, taskType: number, guideItem?: number) =>
    openShared<levelpassawardpanel>(owner, PASS_AWARDS, (panel) => panel.show(owner!, taskType, undefined, undefined, guideItem)),
  // Leaves the kind of task undefined and sets the next value to true, which is how the shared
  // panel tells the daily awards from those of a task.
  showNightPeakDailyAwardPanel: (owner: Owner) =>
    openShared<levelpassawardpanel>(owner, PASS_AWARDS, (panel) => panel.show(owner!, undefined, true)),
  showRankPanel: shared<ghostvalleyrankpanel>('ghostvalley/ghostvalleyrankpanel'),
  showSlayerGodPanel: shared<slayergodpanel>('charge/slayergodpanel'),
  showWantStrongPanel: shared<wantstrongpanel>('common/wantstrongpanel'),
  showRewardSysPanel: shared<pverewardsyspanel>('pve/pverewardsyspanel'),
  showQuickKillPanel: shared<pvequickkillpanel>('pve/pvequickkillpanel'),
  showWarTokenPanel: shared<wartokenpanel>('mainscene/wartokenpanel'),
  showWarTokenUpgradeLvPanel: shared<wartokenupgradelvpanel>('mainscene/wartokenupgradelvpanel'),
  showSevenDayLoginPanel: shared<sevendayloginpanel>('charge/sevendayloginpanel'),
  showMainActivityPanel: (owner: Owner, activityType?: number, topTab?: number, activity?: number) =>
    openShared<mainactivitypanel>(owner, 'mainactivity/mainactivitypanel', (panel) => {
      // The order goes from the whole to the part: the type of activity, then the tab, then the
      // page within it. A jump made before `shiftMode` could be undone by it.
      panel.show(owner!, activityType);
      panel.shiftMode(topTab);
      // Compared with undefined and not merely tested for truth, so that an activity numbered 0 is
      // jumped to as well. `shiftMode` above is called even without a tab.
      if (activity !== undefined) panel.jumpSubMode(activity);
    }),
  showBeautyEmbattlePanel: shared<beautyembattlepanel>('beauty/beautyembattlepanel'),
  showBeautySkinSalePanel: shared<beautyskinsalepanel>('charge/beautyskinsalepanel'),
  showBeautyCharmPreviewPanel: shared<beautycharmpreviewpanel>('beauty/beautycharmpreviewpanel'),
  showBeautyHandbookPanel: shared<beautyhandbookpanel>('beauty/beautyhandbookpanel'),
  /** A beauty in the costume just won. */
  showBeautySkinAward: (owner: Owner, beautyId: number, skin: number) =>
    openShared<beautyskinshow>(owner, 'shop/beautyskinshow', (view) => {
      // The view has no `show` call here, so it is hung under the owner and switched on by hand.
      // If it already hangs there, it isn't added again.
      if (view.node.parent !== owner?.node) owner?.node.addChild(view.node);
      view.node.active = true;
      // Beauty and costume must be known before `onBuySuccess` is called, since that call is given
      // neither.
      view.setInfo(beautyId, skin);
      view.onBuySuccess();
    }),
  showBeautyCharmPackagePanel: (owner: Owner, buyId?: number) =>
    openShared<beautycharmpackagepanel>(owner, 'beauty/beautycharmpackagepanel', (panel) => {
      // A panel that is already open isn't shown a second time; such a call merely changes what is
      // selected in it.
      if (!panel.isShowing()) panel.show(owner!);
      // An id of 0 counts as none and leaves the selection alone.
      if (buyId) panel.selectBuyItemBuyID(buyId);
    }),
  showNewZoneGiftPanel: shared<newzonelimittimepanel>('charge/newzonelimittimepanel'),
  showFirstChargePanel: shared<superfirstchargepanel>('charge/superfirstchargepanel'),
  showWorldBossPanel: shared<worldbosspanel>('worldboss/worldbosspanel'),
  showWorldBossRankAwardPanel: shared<worldbossrankawardpanel>('worldboss/worldbossrankawardpanel'),
  showPetTalentPanel: shared<pettalentpanel>('petmainscene/pettalentpanel'),
  showConfidantePanel: shared<pveconfidantepanel>('pve/pveconfidantepanel'),
  showLeagueSetMessagePanel: shared<leaguesetmessagepanel>('league/leaguesetmessagepanel'),
  showBeautyIntroducePanel: shared<beautyintroducepanel>('beauty/beautyintroducepanel'),
  showBuyTimespanel: shared<buytimespanel>('duelmarry/buytimespanel'),
  showGradeFundPanel: shared<gradefundpanel>('goodcharge/gradefundpanel'),
  showGhostValleySelectPanel: shared<ghostvalleyselectpanel>('ghostvalley/ghostvalleyselectpanel'),
  showTreasureAccessPanel: shared<treasureaccesspanel>('goodcharge/treasureaccesspanel'),

  /** The scene goes, and its panels before it. */
  destroyAllPanel(): void {
    // Without a scene there is nothing to release. The scene is read from the stage when this
    // runs, so it must run while the scene being left is still the current one.
    if (stage.scene) releasePanels(stage.scene);
  },
};
// The method is passed bare and so loses its `this`. That works because `destroyAllPanel` doesn't
// use it; should it ever do so, it has to be wrapped in a function here.
leaving.add(commpanelmanager.destroyAllPanel);
