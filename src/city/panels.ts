import { getTips } from '../data/configdata';
import { hasPrefab } from '../resources';
import { destroyPanel, showErrorToast } from '../shell/commonutils';
import type { panelbase } from '../shell/panelbase';
import { resmanager } from '../shell/resmanager';
import type { mainscene } from './mainscene';

/** A panel of the city: `show` gets the city and whatever else the panel wants to know. */
export type CityPanel = panelbase & {
  show(owner: mainscene, ...values: unknown[]): void;
  loadInfo?(): void;
  buildList?(): void;
};

/** Panels that the city opens itself; each is made once and kept until the city goes. */
const paths = {
  goodFriendsPanel: 'goodfriends/goodfriendspanel',
  sevendaychargepanel: 'charge/sevendaychargepanel',
  carnivaltaskpanel: 'carnivaltask/carnivaltaskpanel',
  mainactivitypanel: 'mainactivity/mainactivitypanel',
  mainrankactivitypanel: 'mainactivity/mainactivitypanel',
  sevendayloginpanel: 'charge/sevendayloginpanel',
  dailyfirstchargepanel: 'charge/dailyfirstchargepanel',
  newzonelimittimepanel: 'charge/newzonelimittimepanel',
  luckdialpanel: 'luckdial/luckdialpanel',
  levelReachCharge: 'charge/levelreachchargepanel',
  monthCardPanelCom: 'goodcharge/goodchargepanel',
  signInPanelCom: 'signin/signinpanel',
  mysteryMarketPanel: 'notice/noticecontentmysterymarket',
  petNoticePanelCom: 'notice/noticecontentpet',
  drawHighNoticePanelCom: 'notice/noticecontentdrawhigh',
  noticePanelCom: 'notice/noticepanel',
  mailPanel: 'mail/mailpanel',
  maintaskpanel: 'mainscene/maintaskpanel',
  personalInfoPanel: 'mainscene/personalinfopanel',
  leaguelistpanel: 'league/leaguelistpanel',
  leaguecreatepanel: 'league/leaguecommonpanel',
  onlinegiftPanel: 'mainscene/onlinegiftlistpanel',
  pveleveluppanel: 'pve/pveleveluppanel',
  careerDragonTigerListPanel: 'charge/careerdragontigerlistpanel',
  allianceRankingListPanel: 'darknightbattlefield/darknightbattlefieldalliancerankinglistpanel',
  newguidePanel: 'common/newguide',
  plottalk: 'common/conversation',
} as const;
export type PanelField = keyof typeof paths;

/** Components that are not called like their prefab. */
const components: Partial<Record<PanelField, string>> = { plottalk: 'plottalk' };

/** Whether a player can see the panel at all. */
export const isPanelBuilt = hasPrefab;

export class citypanels {
  readonly shown: Partial<Record<PanelField, CityPanel | null>> = {};

  constructor(private readonly city: mainscene) {}

  get(field: PanelField): CityPanel | null {
    const panel = this.shown[field];
    return panel?.isValid ? panel : null;
  }
  isShowing(field: PanelField): boolean {
    return this.get(field)?.isShowing() ?? false;
  }

  /** Hands the panel over to `use`, once it is loaded. What doesn't exist yet says so. */
  with(field: PanelField, use: (panel: CityPanel) => void): void {
    const known = this.get(field);
    if (known) return use(known);
    const path = paths[field];
    if (!isPanelBuilt(path)) return showErrorToast(getTips('temporarynotopen'));
    const prefab = resmanager.loadPrefab(path, () => {
      if (this.city.isValid) this.with(field, use);
    });
    if (!prefab) return;
    const node = prefab();
    const panel = node.getComponent<CityPanel>(components[field] ?? path.split('/').at(-1)!);
    if (!panel) return;
    node.setPosition(0, 0);
    this.shown[field] = panel;
    use(panel);
  }
  show(field: PanelField, ...values: unknown[]): void {
    this.with(field, (panel) => panel.show(this.city, ...values));
  }

  /** The next time a new one is made. */
  forget(field: PanelField): void {
    destroyPanel(this.shown, field);
  }

  destroy(): void {
    for (const field of Object.keys(this.shown)) destroyPanel(this.shown, field);
  }
}
