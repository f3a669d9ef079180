import { useEffect } from 'react';
import { useStores } from '@/stores';

/** What the school has to say, kept as it is while the app runs. `own` is what only this home tab shows. */
export function useSchoolNews(own: 'fetchSectionNew' | 'fetchHomeCampus') {
  const { home } = useStores();
  useEffect(() => {
    home.fetchAnnouncement();
    home.fetchNews();
    home.fetchNewsVideo();
    home.fetchManagementTeam();
    home.fetchProgram();
    home[own]();
  }, [home, own]);
  return home;
}
