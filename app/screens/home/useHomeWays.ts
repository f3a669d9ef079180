import type { Announcement, Campus, ManagementMember, NewsVideo } from '@/foundation/records';
import { useAppNavigation } from '@/ui/navigation';

/** The pages that open from the home tabs. */
export function useHomeWays() {
  const { push } = useAppNavigation();
  return {
    onNotifications: () => push('NOTIFICATION'),
    onSemester: () => push('SEMESTER'),
    onEvents: () => push('EVENT'),
    onPartners: () => push('PARTNER'),
    onHoliday: () => push('HOLIDAY'),
    onCalender: () => push('CALENDER'),
    onFeedback: () => push('FEEDBACK'),
    onRegisterTest: () => push('TESTING'),
    /** Also for news and programmes. */
    onAnnouncement: (data: Announcement) => push('VIEW_ANNOUNCEMENT', { data }),
    onMember: (data: ManagementMember) => push('VIEW_PARTNER', { data, isPeople: true }),
    onCampus: (data: Campus) => push('VIEW_CAMPUS', { data }),
    onVideo: (data: NewsVideo) => push('NEWS_VIDEO', { data }),
    onMoreNews: (type: 'news' | 'video') => push('LIST_NEWS', { type }),
    onContact: () => push('LIST_CAMPUS'),
    /** A person who has a parent account already goes to the children. */
    onGuardian: (isGuardian: boolean) => push(isGuardian ? 'ADD_CHILDREN' : 'REGISTER_PARENT'),
  };
}

export type HomeWays = ReturnType<typeof useHomeWays>;
