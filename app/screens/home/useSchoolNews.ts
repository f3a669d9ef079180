import { useEffect } from 'react';
import { quietly } from '@/foundation/log';
import { comesFirst } from '@/services/turns';
import { useStores } from '@/stores';

/** Reads the school's news and keeps it while the app runs. `own` is the part that only this home tab shows. */
export function useSchoolNews(own: 'fetchSectionNew' | 'fetchHomeCampus') {
  const { home } = useStores();
  useEffect(() => {
    // First, since it stands above most of the others and would move them down later.
    quietly('home', comesFirst(home[own]()));
    quietly('announcements', comesFirst(home.fetchAnnouncement()));
    quietly('news', comesFirst(home.fetchNews()));
    quietly('films', comesFirst(home.fetchNewsVideo()));
    quietly('management', comesFirst(home.fetchManagementTeam()));
    quietly('programmes', comesFirst(home.fetchProgram()));
  }, [home, own]);
  return home;
}
