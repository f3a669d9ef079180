import type { LessonComment } from '@/foundation/records';
import { classPath, createNavigation, list, openApp, put, read, schoolClass } from '../testKit';

test.each(['students', 'employees'])(
  'what somebody of the %s writes has the name that the school has corrected in the meantime',
  async (people) => {
    const key = `corrected_in_${people}`;
    await put({ [`${people}/${key}`]: { full_name: 'Sok Dara' } });
    const student = openApp({ key, full_name: 'Sok Dora' });
    student.fetchClassManager(schoolClass(people), createNavigation());
    student.selectedTopic = { key: 'lesson', page_key: 1 };

    await student.onPostDiscussion('Hello', []);
    await student.onPostComment('post', 'Hello');
    await student.postTopicComment({ key: 'a', comment: 'Hello', studentData: student.account } as LessonComment);
    student.fetchSelectedChatRoom({ key: `friend_of_${people}` }, createNavigation());
    await student.onCreateChat('Hello', []);

    const named = { key, full_name: 'Sok Dara' };
    expect(await list(`${classPath(people)}/discussion`)).toMatchObject([{ created_by: named }]);
    expect(await list(`${classPath(people)}/discussion/post/comments`)).toMatchObject([{ created_by: named }]);
    expect(await list(`${classPath(people)}/materials/lesson/comments`)).toMatchObject([{ studentData: named }]);
    expect(await read(`students/friend_of_${people}/chat_rooms/${key}`)).toMatchObject({ receiver: named });
  },
);
