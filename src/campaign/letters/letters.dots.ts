import { getPveCurrentLevelData } from '../../data/datamanager';
import type { DotRules } from '../../shell/dots';
import { newsOn, Page } from './letters';

/** Once the book of letters has been explained. */
function isExplained(): boolean {
  const { chapter, level } = getPveCurrentLevelData();
  return chapter > 2 || (chapter === 2 && level >= 9);
}
const hasNews = (page: number) => () => newsOn(page).size > 0;

export const dots: DotRules = {
  // The killers' house has the name of the league's door in the city, and a point of its own.
  'pveintelligencepanel/leaguebtn': () => false,
  infobtn: () => isExplained() && Object.values(Page).some((page) => newsOn(page).size > 0),
  outOrdinary: hasNews(Page.Ordinary),
  outSecret: hasNews(Page.Secret),
  outAward: hasNews(Page.Awards),
  upOrdinarybtn: hasNews(Page.Ordinary),
  upSecretbtn: hasNews(Page.Secret),
  upAwardbtn: hasNews(Page.Awards),
};
