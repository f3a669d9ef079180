import { type RouteProp, useRoute } from '@react-navigation/native';
import type { Routes } from '@/foundation/routes';
import { system } from '@/platform/device';
import { openLink } from '@/platform/links';
import { openable } from '@/platform/links/openable';
import { useAppNavigation } from '@/ui/navigation';
import { shareToMessage } from '@/services/share';
import { InstitutionWebView } from './InstitutionWebView';

export default function InstitutionWebViewScreen() {
  const navigation = useAppNavigation();
  const { link, name } = useRoute<RouteProp<Routes, 'WEBVIEW_INSTITUTION'>>().params;
  const address = openable(link);
  return (
    <InstitutionWebView
      address={address && /^https?:/i.test(address) ? address : null}
      name={name}
      onClose={navigation.goBack}
      onShare={() => shareToMessage(name ?? '', link)}
      onOpenOutside={system === 'web' ? () => openLink(link) : undefined}
    />
  );
}
