/** Addresses that servers and players send may lead to the web, and nowhere else. */
export const isWebAddress = (address: unknown): address is string => /^https?:\/\//i.test(String(address));
