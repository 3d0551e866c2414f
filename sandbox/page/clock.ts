/** Seconds that have been skipped in the world. The page was asked for with them. */
const { src } = document.currentScript as HTMLScriptElement;
const ahead = Number(new URL(src).searchParams.get('ahead')) * 1000;

/** Lets the phone's days begin with the world's. */
export function setClock(): void {
  if (!ahead) return;
  globalThis.Date = new Proxy(Date, {
    construct: (real, given) => Reflect.construct(real, given.length > 0 ? given : [real.now() + ahead]),
    get: (real, name) => (name === 'now' ? () => real.now() + ahead : Reflect.get(real, name)),
  });
}
