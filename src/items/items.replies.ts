/*
 * Ties item and equipment commands to what is done with their replies. The equipment handlers
 * store the general inside the power comparison and pass the reply on only afterwards, so the
 * notifications follow the stored state.
 */
import { handler, keepAwards, keeps, parseDataNotifyOnly, storeGeneral, withPowerChange } from '../net/reply';
import { ParamWrapper_SORP as cmd } from '../proto';

export const parseResponseEquipPutOnOff = handler([cmd.CMD_SET_EQUIPMENT, cmd.CMD_CANCEL_EQUIPMENT], (reply) => {
  withPowerChange(() => storeGeneral(reply.stgeneraldb));
  parseDataNotifyOnly(reply);
});

/** Only a piece that somebody wears brings its general along; by any other nobody grows. */
export const parseResponseEquipTrain = handler(
  [cmd.CMD_UP_LVL_EQUIPMENT, cmd.CMD_UP_STAR_EQUIPMENT, cmd.CMD_UP_CLASS_EQUIPMENT],
  (reply) => {
    withPowerChange(() => {
      if (reply.stgeneraldb?.igeneralinsid) storeGeneral(reply.stgeneraldb);
    });
    // Outside the condition above, so awards are kept also for a piece that nobody wears.
    keepAwards(reply);
    parseDataNotifyOnly(reply);
  },
);

/**
 * These commands need no steps of their own; each just pairs names with fields of its reply.
 */
export const slots = [
  keeps(cmd.CMD_COMPOSE_ITEM, { commawardList: 'vawardlist', vectorTItemChangeLog: 'vitemchangelist' }),
  keeps(cmd.CMD_OPEN_GIFT, { awardList: 'vawardlist' }),
  keeps(cmd.CMD_GIFT_MULTISELECT_ONE, { awardList: 'vawardlist' }),
  keeps(cmd.CMD_ITEM_EXCHANGE, { commawardList: 'vawardlist' }),
  keeps(cmd.CMD_USE_ACTIVE_CODE, { commawardList: 'vawardlist' }),
];
