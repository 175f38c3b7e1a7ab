/*
 * Serves two questions with one panel, founding a league and confirming a nomination, and `matter`
 * decides which half is visible and what okbtn sends. `show` has to store the matter before a tap
 * can act on it.
 */
import { getCommConfInt, getTips } from '../data/configdata';
import { postEvent } from '../data/notification';
import { userEvent } from '../data/userevent';
import type { EditBox, Label, Node } from '../engine';
import { ask, whenOvertaken } from '../net/ask';
import { COMMCONF_LEAGUE_CREATE_MONEY, ParamWrapper_SORP as cmd } from '../proto';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { Taps } from '../shell/taps';
import { showToast } from '../shell/toasts';
import { checkWord } from '../shell/webpage';
import { reqQueryMyLeague } from './leagueentrance';
import { nameOfPost } from './posts';
import { goWhereLetIn } from './terms';

/** A member and the office that is meant for them. */
interface Nomination {
  readonly zoneid: number;
  readonly uin: string;
  readonly namestr: string;
  readonly type: number;
}
/**
 * The two kinds are told apart by which key is present, not by its value, so a matter must never
 * carry both keys.
 */
type Matter = { readonly isLeagueCreate: true } | ({ readonly isLeagueNominate: true } & Nomination);

/** A question of the league: a name for a new one, or yes to a new office. */
export class leaguecommonpanel extends panelbase {
  lblTitle!: Label;
  create!: Node;
  nominate!: Node;
  edtName!: EditBox;
  lblCost!: Label;
  lblNominate!: Label;
  private matter: Matter = { isLeagueCreate: true };

  override show(father: PanelOwner | null, matter: Matter): void {
    super.show(father);
    this.matter = matter;
    const isNew = 'isLeagueCreate' in matter;
    this.create.active = isNew;
    this.nominate.active = !isNew;
    this.lblTitle.text = getTips(isNew ? 'leaguecreatetitle' : 'leaguenominatetitle');
    // After the check on `isNew` the compiler knows the matter is a nomination in the other
    // branch, so its name and post can be read there.
    if (isNew) this.lblCost.text = String(getCommConfInt(COMMCONF_LEAGUE_CREATE_MONEY));
    else this.lblNominate.text = getTips('nominatetip', matter.namestr, nameOfPost(matter.type));
  }

  private found(): void {
    // Read once before the check, so the name that is sent is the one that was checked, even if
    // the field is edited meanwhile.
    const sleaguename = this.edtName.text;
    checkWord(sleaguename, (accepted) => {
      // A refused name leaves the panel open for another try.
      if (!accepted) return showToast(getTips('notvalidstring'));
      ask(cmd.CMD_CREATE_LEAGUE, { sleaguename }, () => reqQueryMyLeague(this.father!), { onFail: goWhereLetIn });
    });
  }
  private appoint({ zoneid, uin, type }: Nomination): void {
    // Tells the hall to fetch its members again, announces the confirmed nomination and closes the
    // panel; it is handed over for the plain answer and through `whenOvertaken`.
    const done = () => {
      postEvent(userEvent.leaguememberupdate);
      postEvent(userEvent.leaguenominateconfirm);
      this.hide();
    };
    const request = { inominatezoneid: zoneid, snominateuin: uin, iofficaltype: type };
    ask(cmd.CMD_NOMINATEPLAYER_LEAGUE, request, done, whenOvertaken(done));
  }

  protected override readonly taps: Taps = {
    cancelbtn: () => this.hide(),
    okbtn: () => ('isLeagueCreate' in this.matter ? this.found() : this.appoint(this.matter)),
  };
}
