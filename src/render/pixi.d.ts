/** For pages that forbid to compile functions; importing it is all. */
declare module 'pixi.js/unsafe-eval';
