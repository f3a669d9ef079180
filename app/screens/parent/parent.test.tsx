import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { LeaveRequest } from '@/foundation/records';
import { pressAlert, shownAlerts } from '@/platform/alerts/memory';
import { scanner } from '@/platform/scanner/memory';
import { handedOver } from '@/platform/sharing/memory';
import { open } from '../testKit';
import ReviewPermissionScreen from './ReviewPermissionScreen';
import ScanChildrenScreen from './ScanChildrenScreen';

test('a code that is refused stays before the camera: one message, and the next when it is shown again', async () => {
  let now = performance.now();
  const clock = jest.spyOn(performance, 'now').mockImplementation(() => now);
  const wait = (ms: number) => void (now += ms);
  await open(ScanChildrenScreen);
  const look = () => act(async () => !scanner.current?.rests && scanner.current?.onCode('no code'));
  for (let looks = 0; looks < 5; looks++) await look();
  expect(shownAlerts).toMatchObject([{ title: 'Invalid QR code.' }]);
  await act(async () => pressAlert());
  for (let looks = 0; looks < 5; looks++) {
    wait(1000);
    await look();
  }
  expect(shownAlerts).toHaveLength(1);
  wait(3000);
  await look();
  expect(shownAlerts).toHaveLength(2);
  clock.mockRestore();
});

test('whoever refuses the camera reads where to allow it, and can still type the code', async () => {
  await open(ScanChildrenScreen);
  await act(async () => scanner.current?.onFailure());
  expect(screen.getByText(/You can allow it in the device’s settings/)).toBeTruthy();
  expect(screen.getByLabelText('Scan QR')).toBeTruthy();
});

test('two letters of the same name: each request opens its own', async () => {
  jest.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response('A letter'));
  const { parent } = await open(ReviewPermissionScreen);
  for (const key of ['first', 'second']) {
    const attachment = { key, fileName: 'letter.pdf', fileUrl: `https://school.example/${key}`, fileType: 'pdf' };
    await act(async () => {
      parent.selectedPermission = { key, attachment } as LeaveRequest;
    });
    await fireEvent.press(screen.getByText('letter.pdf'));
    await waitFor(() => expect(handedOver.at(-1)).toContain(key));
  }
});
