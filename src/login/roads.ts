import { evnconf } from '../data/evnconf';
import { SDK_PLATFORM } from '../data/platforms';

const { HUAWEI_ANDROID, VARNEL_IOS, VARNEL_WEB, YAYAWAN_ANDROID } = SDK_PLATFORM;

// How the build that runs signs its players in.

export const isOneOf = (...platforms: number[]): boolean => platforms.includes(evnconf.platformid);
/** With an account at the game itself. */
export const isOwnAccount = (): boolean => evnconf.platformid === 0;
/** With an account at the maker's platform. */
export const isVarnel = (): boolean => isOneOf(VARNEL_WEB, VARNEL_IOS);
/** These channels demand that their sign-in button is always visible. */
export const keepsButton = (): boolean => isOneOf(HUAWEI_ANDROID, YAYAWAN_ANDROID);
export const isWebPlatform = (): boolean => evnconf.platformid >= 3000 && evnconf.platformid <= 3999;
