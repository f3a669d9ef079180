/*
 * Holds the school's public content for the home pages. Lists on the home page go through `keep`,
 * which follows a query and replaces the field at each answer. Other lists are read once, through
 * `loading`, which takes the name of the flag that belongs to the read. The announcement that pops
 * up has a path of its own: it is picked from two lists and compared with the key noted on the
 * device.
 */
import { makeAutoObservable } from 'mobx';
import { getNewAnnouncement, setNewAnnouncement } from '@/services/appStorage';
import { orderByDesc } from '@/foundation/commonUtils';
import type {
  AcademicTerm,
  Announcement,
  Campus,
  ManagementMember,
  NewsVideo,
  Partner,
  ProgramPost,
  PublicHoliday,
  SchoolEvent,
  SectionNews,
} from '@/foundation/records';
import {
  appAnnouncementRef,
  appCampusRef,
  appEventRef,
  appManagementTeamRef,
  appNewsRef,
  appOnlyNotificationRef,
  appPartnerRef,
  appProgramRef,
  appSemesterRef,
  appVideoRef,
  holidayRef,
  sectionNewRef,
} from '@/foundation/refs/cloudRefs';
import type { Query, Release } from '@/platform/cloud';
import { drop, loading, Watchers } from '../base/actions';
import { busyUntilKnown, readDocument, readList, type Watched, watchList } from '../base/reads';

/**
 * The order is set after the spread, so it replaces one that the query brings along. Without a
 * limit the whole list is asked for.
 */
const newest = <Stored>(query: Query<Stored>, limit?: number): Query<Stored> => ({
  ...query,
  orderBy: [['page_key', 'desc']],
  limit,
});
const byOrder = (): Query<Campus> => ({ ...appCampusRef(), orderBy: [['order']] });

/** News, events and other things that the school shows to everybody. Each list stays until the next answer. */
export class HomeStore {
  announcements: readonly Announcement[] = [];
  loadingAnnouncement = true;
  news: readonly Announcement[] = [];
  /**
   * Null means that no answer has come yet, which an empty list could not tell apart from a school
   * without videos.
   */
  newsVideo: readonly NewsVideo[] | null = null;
  programs: readonly ProgramPost[] = [];
  managements: readonly ManagementMember[] = [];
  homeCampus: readonly Campus[] = [];
  sectionNews: SectionNews | null = null;
  /** The announcement that opens by itself. */
  newAnnouncements: Announcement | null = null;

  allNews: readonly Announcement[] = [];
  allNewsVideo: readonly NewsVideo[] = [];
  events: readonly SchoolEvent[] = [];
  partners: readonly Partner[] = [];
  semesters: readonly AcademicTerm[] = [];
  campus: readonly Campus[] = [];
  provinceCampus: readonly Campus[] = [];
  holidays: readonly PublicHoliday[] = [];

  /**
   * Holds the open watches by name, here the name of the loading flag. It is no state to display,
   * so MobX leaves it alone.
   */
  readonly watchers = new Watchers();

  // No page reads these
  loadingNews = true;
  loadingNewsVideo = true;
  loadingProgram = true;
  loadingManagement = true;
  loadingHomeCampus = true;
  loadingSectionNew = true;
  loadingNewAnnouncement = true;
  loadingAllNews = false;
  loadingAllNewsVideo = false;
  loadingEvent = true;
  loadingPartner = true;
  loadingSemester = true;
  loadingCampus = true;
  loadingProvinceCampus = false;
  loadingHoliday = true;
  unsubscribeFetchAnnouncement: Release | null = null;
  unsubscribeFetchNews: Release | null = null;
  unsubscribeFetchNewsVideo: Release | null = null;
  unsubscribeFetchProgram: Release | null = null;
  unsubscribeFetchManagementTeam: Release | null = null;
  unsubscribeFetchHomeCampus: Release | null = null;
  unsubscribeFetchSectionNew: Release | null = null;

  constructor() {
    // With autoBind, methods can be handed on without their object. With deep off, MobX notices
    // that a field is replaced but not that a list is changed in place, so always assign a new
    // list.
    makeAutoObservable(this, { watchers: false }, { autoBind: true, deep: false });
  }

  fetchAnnouncement() {
    return this.keep('loadingAnnouncement', 'unsubscribeFetchAnnouncement', newest(appAnnouncementRef()), (list) => {
      this.announcements = list;
    });
  }

  fetchNews() {
    return this.keep('loadingNews', 'unsubscribeFetchNews', newest(appNewsRef(), 3), (list) => {
      this.news = list;
    });
  }

  fetchNewsVideo() {
    return this.keep('loadingNewsVideo', 'unsubscribeFetchNewsVideo', newest(appVideoRef(), 3), (list) => {
      this.newsVideo = list;
    });
  }

  fetchProgram() {
    return this.keep(
      'loadingProgram',
      'unsubscribeFetchProgram',
      { ...appProgramRef(), orderBy: [['created_at']] },
      (list) => {
        this.programs = list;
      },
    );
  }

  fetchManagementTeam() {
    return this.keep(
      'loadingManagement',
      'unsubscribeFetchManagementTeam',
      { ...appManagementTeamRef(), orderBy: [['page_key']] },
      (list) => {
        this.managements = list;
      },
    );
  }

  fetchHomeCampus() {
    // The home page takes the first five campuses; `fetchCampus` reads them all in the same order.
    return this.keep('loadingHomeCampus', 'unsubscribeFetchHomeCampus', { ...byOrder(), limit: 5 }, (list) => {
      this.homeCampus = list;
    });
  }

  fetchSectionNew() {
    const enabled = { ...sectionNewRef(), where: [['isEnable', '==', true]], limit: 1 } as const;
    // An empty answer falls back to null, so the section disappears once none is enabled.
    return this.keep('loadingSectionNew', 'unsubscribeFetchSectionNew', enabled, ([first = null]) => {
      this.sectionNews = first;
    });
  }

  /**
   * The common path of the followed lists. The type parameters accept only names of loading and
   * release fields, so a misspelt flag fails to compile. The result lets a caller wait for the
   * first answer or hear its failure.
   */
  private keep<Stored extends object, Flag extends keyof HomeStore & `loading${string}`>(
    flag: Flag,
    release: keyof HomeStore & `unsubscribe${string}`,
    query: Query<Stored>,
    show: (list: readonly Stored[]) => void,
  ): Watched {
    // The flag doubles as the watch's name. Calling the same fetch again therefore replaces its
    // watch instead of adding a second; two lists that shared a flag would end each other.
    const list = watchList(this.watchers, flag, query, show);
    this[release] = list.release;
    return busyUntilKnown<Flag>(this, flag, list);
  }

  fetchAllNews() {
    return loading(this, 'loadingAllNews', async (isCurrent) => {
      const news = await readList(newest(appNewsRef()));
      // `removeNews` or a newer read makes this one outdated, and its answer is then discarded.
      if (isCurrent()) this.allNews = news;
    });
  }

  fetchAllNewsVideo() {
    return loading(this, 'loadingAllNewsVideo', async (isCurrent) => {
      const films = await readList(newest(appVideoRef()));
      if (isCurrent()) this.allNewsVideo = films;
    });
  }

  /** For when the news page closes: an answer that is still on its way would otherwise show on the next one. */
  removeNews() {
    // The reads are dropped before the lists are emptied, so an answer under way can't fill them
    // again.
    drop(this, 'loadingAllNews');
    drop(this, 'loadingAllNewsVideo');
    this.allNews = [];
    this.allNewsVideo = [];
  }

  fetchEvent() {
    // The field is assigned only after the read has succeeded, so a failure leaves the former list
    // in place. `void` keeps the list out of the promise's result.
    return loading(this, 'loadingEvent', async () => void (this.events = await readList(newest(appEventRef()))));
  }

  fetchPartner() {
    return loading(this, 'loadingPartner', async () => void (this.partners = await readList(newest(appPartnerRef()))));
  }

  fetchCampus() {
    return loading(this, 'loadingCampus', async () => void (this.campus = await readList(byOrder())));
  }

  fetchCampusProvince() {
    const provincial = { ...byOrder(), where: [['isProvince', '==', true]] } as const;
    return loading(this, 'loadingProvinceCampus', async () => void (this.provinceCampus = await readList(provincial)));
  }

  /** If the school has not set its year, the former one stays. */
  fetchSemester() {
    return loading(this, 'loadingSemester', async () => {
      const environment = await readDocument(appSemesterRef());
      // Year and term may each be unset. With a year and no term the list has one entry.
      if (environment) this.semesters = [environment.year, environment.term].filter((term) => !!term);
    });
  }

  /**
   * Unlike its neighbours it also returns the list, for callers that need the holidays at once.
   */
  fetchHoliday(): Promise<readonly PublicHoliday[]> {
    return loading(
      this,
      'loadingHoliday',
      async () => (this.holidays = await readList({ ...holidayRef(), orderBy: [['from_date_key']] })),
    );
  }

  /** The school's latest announcement opens by itself, once on each device. */
  async fetchNewAnnouncement() {
    this.loadingNewAnnouncement = true;
    // If the device's note can't be read, nothing counts as shown. An announcement may then open
    // twice, which is better than not at all.
    const shown = await getNewAnnouncement().catch(() => null);
    this.loadingNewAnnouncement = false;
    // The five created last are taken from each list, so at most ten compete. An older item
    // doesn't come back into the choice by being changed.
    const latest = (query: Query<Announcement>) => readList({ ...query, orderBy: [['created_at', 'desc']], limit: 5 });
    // Both lists must be read before anything is decided. If one fails, the method rejects here,
    // with the shown announcement and the device's note unchanged.
    const candidates = [...(await latest(appAnnouncementRef())), ...(await latest(appOnlyNotificationRef()))];
    // Creation date chose the candidates, but the last change picks the winner. An item created on
    // day 1 and changed on day 6 beats one changed on day 5.
    const [first = null] = orderByDesc(
      candidates.filter(({ isShow, files }) => isShow && files?.length),
      'updated_at',
    );
    // The comparison is by key alone, so an announcement that was shown and then edited does not
    // open again while it is the latest.
    if (first && first.key === shown) {
      this.newAnnouncements = null;
      return;
    }
    // Noted before it is shown: if the note can't be written, the method rejects and nothing
    // opens, so it can't pop up at every start.
    await setNewAnnouncement(first?.key ?? '');
    this.newAnnouncements = first;
  }
  /** Until the school has answered, the announcement would otherwise open again with the home tab. */
  closeNewAnnouncement() {
    this.newAnnouncements = null;
  }
}
