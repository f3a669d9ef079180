import { openLink } from '@/platform/links';

/** Makes a text a link that opens outside the app, in a browser also by its keys. */
export function linkTo(address: string) {
  const open = () => void openLink(address);
  const keys: object = { onKeyDown: ({ key }: { key: string }) => key === 'Enter' && open() };
  return { role: 'link' as const, onPress: open, ...keys };
}
