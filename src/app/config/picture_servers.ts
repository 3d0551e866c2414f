/** Texts of the server may show pictures from these: whatever the deployment names, but for development. */
export const pictureServers = (deployment: Record<string, string>): string[] => {
  const servers = Object.entries(deployment).flatMap(([name, address]) =>
    /^https?:/.test(address) && !name.endsWith('_dev') ? [new URL(address).origin] : [],
  );
  return [...new Set(servers)];
};
