import {
  COMMCONF_INSTANCE_BUY_CHALLENGE_MONEY,
  INSTANCE_LUBAN_A,
  INSTANCE_LUBAN_B,
  INSTANCE_LUBAN_C,
  INSTANCE_LUBAN_D,
  INSTANCE_MECHANIC_CITY,
  ITEMID_SHELL_MONEY,
  VIP_PRIVILEGE_CATEGORY_INSTACE_BUY_LIMIT,
  VIP_PRIVILEGE_CATEGORY_LUBAN_BUY_LIMIT,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import { everyMorning } from '../daily';
import { byKey, pairs } from '../tables';

/** The privilege that says how many tries a day can be bought. */
const allowances: Readonly<Record<number, number>> = {
  [INSTANCE_MECHANIC_CITY]: VIP_PRIVILEGE_CATEGORY_INSTACE_BUY_LIMIT,
  [INSTANCE_LUBAN_A]: VIP_PRIVILEGE_CATEGORY_LUBAN_BUY_LIMIT,
  [INSTANCE_LUBAN_B]: VIP_PRIVILEGE_CATEGORY_LUBAN_BUY_LIMIT,
  [INSTANCE_LUBAN_C]: VIP_PRIVILEGE_CATEGORY_LUBAN_BUY_LIMIT,
  [INSTANCE_LUBAN_D]: VIP_PRIVILEGE_CATEGORY_LUBAN_BUY_LIMIT,
};

everyMorning((player) => {
  for (const type of Object.keys(player.profile.minstancedb)) player.touch('minstancedb', Number(type)).ibuypktimes = 0;
});

commands({
  CMD_INSTANCE_BUY_PK_TIMES(player, { itype, itimes }) {
    const category = allowances[itype] ?? fail('RET_INVALIDPARAM');
    if (itimes < 1) fail('RET_INVALIDPARAM');
    const vip = byKey('t_vip').get(player.profile.stvipdb?.iviplvl ?? 0);
    const allowed = new Map(pairs(vip?.mprivilege)).get(category) ?? 0;
    const instance = player.touch('minstancedb', itype);
    if (instance.ibuypktimes + itimes > allowed) fail('LIMIT_REACHED');
    player.charge(ITEMID_SHELL_MONEY, itimes * commonNumber(COMMCONF_INSTANCE_BUY_CHALLENGE_MONEY));
    instance.ibuypktimes += itimes;
    instance.istillpktimes += itimes;
    return {};
  },
});
