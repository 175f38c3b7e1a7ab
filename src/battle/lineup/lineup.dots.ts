import { getAllEmbattleData } from '../../data/datamanager';
import { LINEUP_GENERAL_TEAM_PVE } from '../../proto';
import type { DotRules } from '../../shell/dots';
import { hasBetterLine } from './places';

const campaign = () => hasBetterLine(LINEUP_GENERAL_TEAM_PVE);

export const dots: DotRules = {
  'pvelevelinfopanel/linebtn': campaign,
  'pvelevelinfonewpanel/linebtn': campaign,
  // A book lies ready that teaches another formation.
  'pvelinepanel/linebtn': () =>
    (getAllEmbattleData(0) ?? []).some(({ auraDB, aura_id, itemAmount }) => !auraDB && aura_id !== '0' && Boolean(itemAmount)),
};
