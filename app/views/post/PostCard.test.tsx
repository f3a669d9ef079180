import { fireEvent, render, screen } from '@testing-library/react-native';
import type { DiscussionPost } from '@/foundation/records';
import { cloud, createDevice, documentRef, school } from '@/platform/cloud/memory';
import { handedOver } from '@/platform/sharing/memory';
import { PostCard } from './PostCard';

const author = createDevice(school);
const maths = { key: 'maths', term: { key: 'year' } };
const postOf = (key: string, discussion: string) =>
  ({
    key,
    discussion,
    created_by: { key: 'dara', displayName: 'Sok Dara' },
    created_date: new Date(),
  }) as DiscussionPost;

/** Another person's files, which this device does not know yet. */
async function attach(postKey: string, ...files: readonly (readonly [type: string, name: string])[]) {
  const folder = `academic_year/year/schedules/maths/discussion/${postKey}/files`;
  await author.write(
    ...files.map(([type, filename], index) => ({
      set: documentRef(`${folder}/${index}`),
      fields: { key: String(index), type, filename, name: filename, downloadUrl: `file:///${filename}` },
    })),
  );
}

const card = (post: DiscussionPost, more: object = {}) => (
  <PostCard data={post} selectedClass={maths} onComment={() => {}} onAndroidVideo={() => {}} {...more} />
);

test('two photos of five show, with the number of the others; unknown files are left out', async () => {
  const photos = [1, 2, 3, 4, 5].map((count) => ['image', `${count}.jpg`] as const);
  await attach('holiday', ...photos, ['application/pdf', 'secret.pdf'], ['application', 'plan.pdf']);
  await render(card(postOf('holiday', '')));
  expect(await screen.findByText('+3')).toBeTruthy();
  expect(screen.getByText('Sok Dara')).toBeTruthy();
  expect(screen.queryByText('secret.pdf')).toBeNull();
  await fireEvent.press(screen.getByRole('button', { name: /plan.pdf/ }));
  expect(handedOver).toEqual(['file:///plan.pdf']);
});

test('a post is opened from its words, which are no markup', async () => {
  const post = postOf('question', 'If x<y\n\nthen?');
  const open = jest.fn();
  await render(card(post, { onComment: open }));
  await fireEvent.press(await screen.findByText('If x<y\nthen?'));
  await fireEvent.press(screen.getByRole('button', { name: 'Comment' }));
  expect(open.mock.calls).toEqual([[post], [post]]);
});

test('a post whose files can’t be read shows without them, until the line is back', async () => {
  await attach('offline', ['application', 'plan.pdf']);
  const post = postOf('offline', 'Our plan');
  await cloud.setLine(false);
  await render(card(post));
  expect(await screen.findByText('Our plan')).toBeTruthy();
  expect(screen.queryByText('plan.pdf')).toBeNull();

  await cloud.setLine(true);
  expect(await screen.findByText('plan.pdf', {}, { timeout: 5000 })).toBeTruthy();
});
