import { openLink } from '@/platform/links';

/** Makes a text a link that opens outside of the app. In browsers it works with keys too. */
export function linkTo(address: string) {
  const open = () => void openLink(address);
  const keys: object = { onKeyDown: ({ key }: { key: string }) => key === 'Enter' && open() };
  return { role: 'link' as const, onPress: open, ...keys };
}
