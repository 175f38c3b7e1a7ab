const setting = (value: unknown): string => (typeof value === 'string' ? value : '');

/** Addresses outside the game. They are settings of the build; without one a link leads nowhere. */
export const GB_FACEBOOK_LINK = setting(import.meta.env?.VITE_COMMUNITY_URL);
export const GB_APPLE_SUBSCRIBEN = setting(import.meta.env?.VITE_SUBSCRIPTIONS_URL);
export const PRIVACY_URL = setting(import.meta.env?.VITE_PRIVACY_URL);
export const USER_AGREEMENT_URL = setting(import.meta.env?.VITE_AGREEMENT_URL);
