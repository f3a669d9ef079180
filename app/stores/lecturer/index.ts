/*
 * Assembles the lecturer's store from capabilities that are written in separate modules, and gives
 * pages a hook to reach it. The methods are copied to the prototype when this module loads, so the
 * class should be imported from here.
 */
import { usePageStore } from '../pageStores';
import { chats } from '../openClass/chats';
import { discussion } from '../openClass/discussion';
import { lessonDetails } from '../openClass/lessonDetails';
import { assigning } from './assigning';
import { attendance } from './attendance';
import { classwork } from './classwork';
import { LecturerStore } from './LecturerStore';
import { lessons } from './lessons';
import { openClass } from './openClass';
import { profile } from './profile';
import { timeCard } from './timeCard';

const { fetchSelectedTopicComments, postTopicComment } = lessonDetails;
const { onCreateChat, fetchChats, fetchOlderChats, clearChat } = chats;

/**
 * If two of these modules use the same name, the later one silently wins.
 */
const capabilities = {
  ...assigning,
  ...attendance,
  ...classwork,
  ...discussion,
  ...lessons,
  ...openClass,
  ...profile,
  ...timeCard,
  fetchSelectedTopicComments,
  postTopicComment,
  onCreateChat,
  fetchChats,
  fetchOlderChats,
  clearChat,
};
type Capabilities = typeof capabilities;

/**
 * Only tells the compiler about the methods; the assignment below supplies them.
 */
declare module './LecturerStore' {
  interface LecturerStore extends Capabilities {}
}

// On the prototype, MobX binds these actions like those of the class itself.
Object.assign(LecturerStore.prototype, capabilities);

export { LecturerStore };

export const useLecturerStore = () => usePageStore('lecturer', LecturerStore);
