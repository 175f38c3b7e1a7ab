/*
 * Decides for each button, named alone or by its panel, whether a dot belongs on it. The rules
 * take no arguments and read the present data at each call, so they keep no state.
 */
import { getAuraBase, getConfigStruct } from '../../data/configdata';
import { getAuraDbMap, getItemsByType } from '../../data/datamanager';
import { ITEMTYPE_AURABOOK, LINEUP_GENERAL_TEAM_PVE } from '../../proto';
import type { DotRules } from '../../shell/dots';
import { hasBetterLine, hasFreePlace } from './places';

const campaign = () => hasBetterLine(LINEUP_GENERAL_TEAM_PVE);

/** A book lies ready that teaches another formation. */
function canLearnFormation(): boolean {
  const learned = getAuraDbMap();
  // Without the map nobody can tell what is still unlearned, so there is no dot.
  if (!learned) return false;
  return Object.values(getItemsByType(ITEMTYPE_AURABOOK) ?? {}).some(({ iitemid, iitemcount }) => {
    const formation = getConfigStruct('mitemcfMap', iitemid)?.shsubitemtype;
    // The book must be in stock, name a formation, and that formation must be unlearned and in the
    // tables.
    return iitemcount > 0 && formation && !learned[formation] && getAuraBase(formation);
  });
}

export const dots: DotRules = {
  lookbtn: () => hasFreePlace(LINEUP_GENERAL_TEAM_PVE),
  'pvelevelinfopanel/linebtn': campaign,
  'pvelevelinfonewpanel/linebtn': campaign,
  'pvelinepanel/linebtn': canLearnFormation,
};
