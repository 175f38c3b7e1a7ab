/** How the local server behaves, and what a new account starts with: for trying out any part of the game at once. */
export interface Settings {
  /** Where accounts and saves live; null keeps them in memory. */
  folder: string | null;
  /** Level of a new account. */
  level: number;
  /** The campaign level that a new account fights next. */
  chapter: number;
  stage: number;
  vip: number;
  /** Things that a new account owns, by item id: money, generals, beauties, materials. */
  items: Readonly<Record<number, number>>;
  /** Kinds of events that travellers meet, one after the other; none for what chance brings. */
  events: readonly number[];
  /** The server's date; empty for today. */
  date: string;
  /** Skips the prologue: new accounts already have a role with this name. */
  nick: string;
  /** Such a role has founded a league of this name some weeks ago. */
  league: string;
}

const defaults: Settings = {
  folder: '.data',
  level: 1,
  chapter: 1,
  stage: 1,
  vip: 0,
  items: {},
  events: [],
  date: '',
  nick: '',
  league: '',
};

export const settingsWith = (changes: Partial<Settings> = {}): Settings => ({ ...defaults, ...changes });

const pairsOf = (text: string): Record<number, number> =>
  Object.fromEntries(
    text.split(',').map((entry) => {
      const [id, count] = entry.split(':');
      return [Number(id), Number(count ?? 1)];
    }),
  );

/** GAME_LEVEL=40 GAME_CHAPTER=6 GAME_ITEMS=9:50000,20035:1 GAME_DATE=2026-02-17 GAME_NICK=阿盏 GAME_LEAGUE=慢慢来 npm start */
export function settingsFrom(env: Readonly<Record<string, string | undefined>>): Settings {
  const number = (name: string, fallback: number) => Number(env[name]) || fallback;
  return {
    folder: env.GAME_DATA || defaults.folder,
    level: number('GAME_LEVEL', defaults.level),
    chapter: number('GAME_CHAPTER', defaults.chapter),
    stage: number('GAME_STAGE', defaults.stage),
    vip: number('GAME_VIP', defaults.vip),
    items: env.GAME_ITEMS ? pairsOf(env.GAME_ITEMS) : defaults.items,
    events: env.GAME_EVENTS?.split(',').map(Number) ?? defaults.events,
    date: env.GAME_DATE || defaults.date,
    nick: env.GAME_NICK || defaults.nick,
    league: env.GAME_LEAGUE || defaults.league,
  };
}
