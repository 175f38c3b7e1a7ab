/*
 * Lists the open applications of the player's league and sends the officer's decisions. The league
 * is fetched first, then the applicants' cards, and `refresh` joins the two into rows; after a
 * decision the same method runs again.
 */
import { postEvent } from '../data/notification';
import { getUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import type { Node } from '../engine';
import { ask, whenOvertaken } from '../net/ask';
import { reqGetHotData, reqLeagueMine } from '../net/requestprotocol';
import { ParamWrapper_SORP as cmd } from '../proto';
import { zoneIDuin } from '../shell/gamerules';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { Taps } from '../shell/taps';
import type { listview } from '../shell/widgets/listview';
import { leagueapplylistitem } from './leagueapplylistitem';

/** Those who stand at the league's door: an officer lets them in, or doesn't. */
export class leagueapplylistpanel extends panelbase {
  applicants!: listview;
  nobody!: Node;

  override show(father: PanelOwner | null): void {
    super.show(father);
    // Hidden until the answer is in, so an empty list isn't announced too early.
    this.nobody.active = false;
    // Others have come since the hall was entered.
    reqLeagueMine(() => this.refresh());
  }
  override hide(): void {
    super.hide(true);
    // The hall listens for this and fetches its members again, since somebody may have been let
    // in.
    postEvent(userEvent.leaguememberupdate);
  }

  private refresh(): void {
    const applications = getUserDb('leagueDataDB')?.vapplyplayers ?? [];
    const showAll = () => {
      const cards = applications.length ? (getUserDb('leaguehotData') ?? []) : [];
      const waiting = applications.flatMap((application) => {
        // Zone and number have to match together. An application without a card gets no row, so
        // `nobody` can appear although applications are stored.
        const card = cards.find(({ izoneid, suin }) => izoneid === application.izoneid && suin === application.suin);
        return card ? [{ application, card }] : [];
      });
      this.applicants.show(waiting);
      this.nobody.active = !waiting.length;
    };
    // With no applications there are no cards to ask for, and the empty list is shown at once.
    if (applications.length)
      reqGetHotData(
        applications.map(({ izoneid, suin }) => zoneIDuin(izoneid, suin)!),
        showAll,
      );
    else showAll();
  }
  private decide({ application: { izoneid, suin } }: leagueapplylistitem, bagree: boolean): void {
    const done = () => this.refresh();
    // `done` is handed over for the plain answer and through `whenOvertaken`, so the list is
    // redrawn on either path.
    ask(cmd.CMD_ADDPLAYER_LEAGUE, { iapplyzoneid: izoneid, sapplyuin: suin, bagree }, done, whenOvertaken(done));
  }

  protected override readonly taps: Taps = {
    approvebtn: ({ target }) => this.decide(target.parent!.getComponent(leagueapplylistitem)!, true),
    refusebtn: ({ target }) => this.decide(target.parent!.getComponent(leagueapplylistitem)!, false),
  };
}
