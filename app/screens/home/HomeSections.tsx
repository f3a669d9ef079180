/*
 * Groups the home page's cards into two blocks that a page can place where it likes. Neither block
 * loads or keeps data: lists come in as props, and presses go out through the shared ways object.
 * Programmes and news both open through ways.onAnnouncement, while videos and members have
 * handlers of their own.
 */
import type { Announcement, ManagementMember, NewsVideo, ProgramPost } from '@/foundation/records';
import type { Language } from '@/foundation/translator';
import { GradientBackground } from '@/ui/GradientBackground';
import { SchoolCreditsFooter } from '@/ui/SchoolCreditsFooter';
import { ManagementTeamCard } from './cards/ManagementTeamCard';
import { NewsListCard } from './cards/NewsListCard';
import { ProgramCarousel } from './cards/ProgramCarousel';
import { VideoNewsListCard } from './cards/VideoNewsListCard';
import type { HomeWays } from './useHomeWays';

interface About {
  language: Language;
  programs: readonly ProgramPost[];
  managements: readonly ManagementMember[];
  ways: HomeWays;
}

/** The school's programmes and its management. */
export const AboutSchool = ({ language, programs, managements, ways }: About) => (
  <>
    <GradientBackground>
      <ProgramCarousel language={language} items={programs} onPress={ways.onAnnouncement} />
    </GradientBackground>
    <ManagementTeamCard language={language} data={managements} onPress={ways.onMember} />
  </>
);

interface News {
  language: Language;
  news: readonly Announcement[];
  /**
   * May be null, unlike the news, and is passed on as it is, so the video card has to tell null
   * from an empty list.
   */
  newsVideo: readonly NewsVideo[] | null;
  hideKnownBy?: boolean;
  /**
   * onMoreNews serves both lists and is told by 'news' or 'video' which one was asked for.
   */
  ways: HomeWays;
}

/** The latest news, and the school's partners. */
export const LatestNews = ({ language, news, newsVideo, hideKnownBy, ways }: News) => (
  <>
    <NewsListCard data={news} onPress={ways.onAnnouncement} onMore={() => ways.onMoreNews('news')} />
    <VideoNewsListCard data={newsVideo} onPress={ways.onVideo} onMore={() => ways.onMoreNews('video')} />
    <SchoolCreditsFooter language={language} hideKnownBy={hideKnownBy} showPoweredBy onContact={ways.onContact} />
  </>
);
