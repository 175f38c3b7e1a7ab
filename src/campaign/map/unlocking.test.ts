import { expect, test } from 'vitest';
import { byKey, rows } from '../../../gateway/store/tables';
import { play } from '../../../tests/game';
import { saveLocalUserData } from '../../data/localrecords';

/** The player is led there by a lesson, so nothing is announced. */
const LED = ['撕榜', '雕影秘境', '弃偶城'];
/** What is tapped away on the way from a fight to what it has opened. */
const ON_THE_WAY = ['skipbtn', 'conversation', 'confirmbtn', 'clickarea', 'petals', 'cancelbtn', 'pveleveluppanel'];
/** Whoever has no league yet is shown those that he can join. */
const WELCOME: Readonly<Record<string, string>> = { 联盟: '尚未加入联盟' };

test.each(rows('t_sys_open').filter(({ sys_name }) => !LED.includes(sys_name)))(
  '$sys_name can be entered as soon as it is announced',
  async ({ sys_name, open_lvl, open_map }) => {
    const byLevel = open_map === '0';
    // Whoever collects his income diligently rises before he has come far.
    const [chapter, stage] = byLevel ? [2, 2] : open_map.split('|').map(Number);
    const lowest = Number(byKey('t_pve_lvl', 'map_id', 'lvl_id').get(1000 * chapter + stage)!.open_lv);
    const game = await play({ level: byLevel ? Number(open_lvl) - 1 : Math.max(5, lowest), chapter, stage });
    const { profile } = game.gateway.everyone(1)[0];
    if (byLevel) profile.iexp = Number(byKey('t_user_level').get(profile.shlvl)!.exp) - 1;
    game.empower();
    saveLocalUserData('lastpvewintime', 0);
    await game.go('PveMainScene');
    await game.run(2);
    game.tap(game.node('bossTip') ? 'bossTip' : 'commTip');
    for (let i = 0; i < 100 && !game.node('communlockpanel'); i++) {
      await game.run(0.5);
      const news = ON_THE_WAY.find((name) => game.node(name));
      if (news) game.tap(news);
    }
    await game.run(3);
    const announced = game.node('communlockpanel')?.text.split(' ') ?? [];
    const names = announced.filter((word) => rows('t_sys_open').some((row) => row.sys_name === word));
    expect(names).toContain(sys_name);
    await game.tap('unlockentericon/btnbg', names.indexOf(sys_name));
    expect([game.node('communlockpanel'), game.toast()]).toEqual([null, WELCOME[sys_name] ?? '']);
  },
);
