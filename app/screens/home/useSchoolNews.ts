import { useEffect } from 'react';
import { quietly } from '@/foundation/log';
import { useStores } from '@/stores';

/** Reads the school's news and keeps it while the app runs. `own` is the part that only this home tab shows. */
export function useSchoolNews(own: 'fetchSectionNew' | 'fetchHomeCampus') {
  const { home } = useStores();
  useEffect(() => {
    quietly('announcements', home.fetchAnnouncement());
    quietly('news', home.fetchNews());
    quietly('films', home.fetchNewsVideo());
    quietly('management', home.fetchManagementTeam());
    quietly('programmes', home.fetchProgram());
    quietly('home', home[own]());
  }, [home, own]);
  return home;
}
