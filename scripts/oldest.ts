/**
 * The oldest iOS and Android web view that the game is made for. A higher `lib` in `tsconfig.json` needs newer ones: then
 * raise these, and let `src/page/too_old.js` ask for what came with them. Only new apps bring that to phones.
 */
export const oldest = { ios: 15.6, webView: 105 };
