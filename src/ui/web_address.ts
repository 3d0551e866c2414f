/** Addresses that servers and players send may lead to the web, and nowhere else. */
export const isWebAddress = (address: unknown): address is string => /^https?:\/\//i.test(String(address));

/** Such an address as a value for styles. */
export const styleUrl = (address: unknown): string | false =>
  isWebAddress(address) && `url("${address.replace(/["\\\s]/g, encodeURIComponent)}")`;
