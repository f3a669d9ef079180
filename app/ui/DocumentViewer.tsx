import { View } from 'react-native';
import { strings } from '@/foundation/translator';
import { WebPage, type WebPageProps } from '@/platform/webPage';
import { settings } from '@/settings';
import { Message } from './Message';
import { sharedStyles } from './sharedStyles';

const services = { google: settings.documentViewer, microsoft: settings.officeViewer };

/** The viewer of office files shows phones a reduced page, so the app claims to be a computer. */
const COMPUTER =
  'Mozilla/5.0 (Windows NT 10.0; WOW64) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/74.0.3724.8 Safari/537.36';

interface Props extends Omit<WebPageProps, 'source' | 'label'> {
  /** The address of a stored PDF or office file. */
  source?: string;
  service?: keyof typeof services;
  mode?: 'mobile' | 'pc';
}

/** Encodes only the characters that would end the file's address within that of the viewer. */
const within = (address: string) => address.replace(/[%&#+\s]/g, encodeURIComponent);

/** Shows a document in an online viewer. */
export function DocumentViewer({ source, service = 'google', mode = 'mobile', ...page }: Props) {
  return (
    <WebPage
      source={{
        uri: source ? services[service] + within(source) : '',
        userAgent: service === 'microsoft' && mode === 'pc' ? COMPUTER : undefined,
      }}
      label={strings('document')}
      failure={(retry) => (
        <View style={sharedStyles.containerWhite}>
          <Message kind="offline" onRetry={retry} />
        </View>
      )}
      {...page}
    />
  );
}
