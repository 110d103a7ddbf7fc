/** The settings with which Ionic treats the browser as a phone; empty if no phone is simulated. */
export function simulatedPhoneSettings() {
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
