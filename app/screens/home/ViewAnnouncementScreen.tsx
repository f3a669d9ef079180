import { useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { logFailure } from '@/foundation/log';
import type { Announcement } from '@/foundation/records';
import type { Routes } from '@/foundation/routes';
import { useStores } from '@/stores';
import { readDocument } from '@/stores/reads';
import { useAppNavigation } from '@/ui/navigation';
import { untilClosed } from '@/ui/untilClosed';
import { picturesOf } from './picturesOf';
import { ViewAnnouncementView } from './ViewAnnouncementView';

type Params = Partial<Routes['VIEW_ANNOUNCEMENT']>;

/** What was handed over, or stands at the place that was. No item: not known yet. Null: the school has none. */
function useItem({ data, docRef }: Params) {
  const [state, setState] = useState<{ item?: Announcement | null; failed?: boolean }>(docRef ? {} : { item: data });
  const [tries, setTries] = useState(1);
  useEffect(() => {
    if (!docRef) return;
    const outcome = readDocument(docRef).then(
      (item) => ({ item }),
      (error) => {
        logFailure('announcement', error);
        return { failed: true };
      },
    );
    return untilClosed(outcome, setState);
  }, [docRef, tries]);
  const retry = () => {
    setState({});
    setTries(tries + 1);
  };
  return { ...state, retry };
}

const Item = observer(function Item(params: Params) {
  const { auth } = useStores();
  const navigation = useAppNavigation();
  const { item, failed, retry } = useItem(params);
  return (
    <ViewAnnouncementView
      language={auth.language}
      item={item}
      failed={failed}
      onRetry={retry}
      onPicture={() => item && navigation.push('VIEW_BIG_IMAGE', { data: picturesOf(item) })}
      onBack={navigation.goBack}
    />
  );
});

export default function ViewAnnouncementScreen() {
  const params: Params = { ...useRoute().params };
  // A message that is touched while this page is open brings it another item.
  return <Item key={params.docRef?.$ref ?? params.data?.key} {...params} />;
}
