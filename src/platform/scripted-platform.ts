/** What the kit has to know when the browser plays a phone; nothing otherwise. */
export function scriptedPlatform() {
  const phone = (globalThis as { CapacitorCustomPlatform?: { name: string } }).CapacitorCustomPlatform?.name;
  if (!phone) return {};
  return {
    platform: {
      android: () => phone === 'android',
      ios: () => phone === 'ios',
      desktop: () => false,
      mobile: () => true,
    },
  };
}
