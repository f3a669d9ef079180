import { createStorage } from '../../storage/memory';
import { createFirebaseCloud } from './client';

type Moved = { bytesTransferred: number; totalBytes: number };
const mockTask = { move: (_moved: Moved) => {}, cancel: jest.fn() };
jest.mock('./sdk', () => ({
  openProject: () => ({ auth: {} }),
  openFiles: () => ({
    startUpload: async () => ({
      task: {
        on: (_event: string, onMove: typeof mockTask.move) => (mockTask.move = onMove),
        catch: () => {},
        cancel: () => mockTask.cancel(),
      },
    }),
  }),
}));

test('an upload may take long, but ends when nothing moved for 30 seconds', async () => {
  jest.useFakeTimers();
  const { files } = createFirebaseCloud({}, createStorage());
  const ended = jest.fn();
  files.upload('film.mp4', { uri: 'blob:film' }).catch(({ code }) => ended(code));
  for (const bytesTransferred of [1, 2, 3]) {
    await jest.advanceTimersByTimeAsync(29_000);
    mockTask.move({ bytesTransferred, totalBytes: 9 });
  }
  await jest.advanceTimersByTimeAsync(29_000);
  mockTask.move({ bytesTransferred: 3, totalBytes: 9 });
  expect(ended).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1000);
  expect(ended).toHaveBeenCalledWith('offline');
  expect(mockTask.cancel).toHaveBeenCalled();
});
