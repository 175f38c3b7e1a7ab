import { FightType } from '../../data/constants';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd } from '../../proto';
import { showScene } from '../../shell/navigation';

/** Somebody fights the travel boss: the player, or a friend in his place. */
export const fightTravelBoss = (ipkzoneid: number, spkuin: string): void =>
  ask(cmd.CMD_PK_TRAVEL_BOSS, { ipkzoneid, spkuin, ipknums: 1 }, () =>
    showScene('FightScene', { fromscene: 'PveMainScene', data: { fighttype: FightType.PveBOSS } }, true),
  );
