/*
 * Reads the stores and hands plain props to the view, which knows nothing of them. Since the
 * reading happens inside the observer, a change in a store renders the view again. Announcements
 * are passed as null while they load, so that the view can tell loading from an empty list.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { holdPhoneUpright } from '@/platform/orientation';
import { useStores } from '@/stores';
import { useHomeWays } from '../useHomeWays';
import { useSchoolNews } from '../useSchoolNews';
import { HomeTabCampusView } from './HomeTabCampusView';

/** The home tab of KVT and ORVA. Its windows at the start are in `HomeWindows`. */
export default observer(function HomeTabCampusScreen() {
  const { auth, student } = useStores();
  const home = useSchoolNews('fetchHomeCampus');
  const ways = useHomeWays();
  useEffect(holdPhoneUpright, []);
  // A guardian counts as signed in with both a uid and the type PARENT; one of them is not enough.
  return (
    <HomeTabCampusView
      language={auth.language}
      loginType={student.loginType}
      announcements={home.loadingAnnouncement ? null : home.announcements}
      programs={home.programs}
      managements={home.managements}
      campuses={home.homeCampus}
      news={home.news}
      newsVideo={home.newsVideo}
      ways={ways}
      onGuardian={() => ways.onGuardian(!!student.uid && student.loginType === 'PARENT')}
    />
  );
});
