/** What the kit has to know when the browser plays a phone; nothing otherwise. */
export function scriptedPlatform() {
  const phone = sessionStorage.getItem('phone');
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
