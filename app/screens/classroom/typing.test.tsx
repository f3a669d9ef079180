import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ChatMessage, DiscussionComment, LessonComment } from '@/foundation/records';
import { open } from '../testKit';
import ChatRoomScreen from './chat/ChatRoomScreen';
import PostCommentScreen from './discussion/PostCommentScreen';
import ViewLessonScreen from './lessons/ViewLessonScreen';

const mockDrawn = jest.fn(() => null);
jest.mock('@/views/chat/ChatBubble', () => ({ OwnChatBubble: () => mockDrawn(), PeerChatBubble: () => mockDrawn() }));
jest.mock('@/views/CommentBubble', () => ({ CommentBubble: () => mockDrawn() }));

const entry = { key: 'a', page_key: 1 };
const post = { key: 'post', created_by: {} };

test.each([
  ['a chat', ChatRoomScreen, 'Write message...', { chats: [entry as ChatMessage] }],
  ['a post', PostCommentScreen, 'Write a comment...', { comments: [entry as DiscussionComment] }],
  ['a lesson', ViewLessonScreen, 'Write a comment...', { topicComments: [entry as LessonComment] }],
])('%s: a letter that is typed draws nothing of the list anew', async (_what, Screen, place, list) => {
  const { student } = await open(Screen, { post });
  await act(async () => void Object.assign(student, list));
  expect(mockDrawn).toHaveBeenCalled();
  mockDrawn.mockClear();

  const field = screen.getByPlaceholderText(place);
  await fireEvent.changeText(field, 'H');
  expect(field.props.value).toBe('H');
  expect(mockDrawn).not.toHaveBeenCalled();
});
