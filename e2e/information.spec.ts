/*
 * Drives the pages for events, campuses and news in a browser, against a `school` fixture whose
 * documents and faults the tests can set. Two of the tests read a stored document, put it back
 * with one field changed, and only then open the page that shows it. What they check is therefore
 * how the app treats that one change. The Khmer test changes nothing and finds its way by the
 * labels of that language.
 */
import { button, expect, expectTab, minutes, tab, test, time } from './school';

const ofSchool = (path: string) => `stores/lrd_school/${path}`;

test('events: what is over leaves a note, and without a line they are there still', async ({ page, school }) => {
  await page.goto('/');
  await button(page, 'Events').click();
  await expect(page.getByText('08:00 am - 11:30 am')).toBeVisible();
  await expect(page.getByText('Jasmine Campus, yard and lab')).toBeVisible();
  await button(page, 'Back').click();

  const fair = ofSchool('apps_events/event_science_fair');
  // The spread keeps the other fields, so just the end moves, to one minute ago. The list is
  // closed meanwhile and has to work this out when it is opened again.
  await school.put({ [fair]: { ...(await school.document(fair)), to_date: time(Date.now() - minutes(1)) } });
  await button(page, 'Events').click();
  // Exactly one note: the event that was moved into the past has it, while the other one is still
  // listed.
  await expect(page.getByText('This event is empty')).toHaveCount(1);
  await expect(page.getByText('Parents’ evening')).toBeVisible();
  await button(page, 'Back').click();

  await school.faults({ offline: true });
  await button(page, 'Events').click();
  await expect(page.getByText('Parents’ evening')).toBeVisible();
  // A page that drops its content on noticing the lost line may do so a moment late. The check
  // before this wait could pass too early, so it is repeated after it.
  await page.waitForTimeout(500);
  await expect(page.getByText('Parents’ evening')).toBeVisible();
  await school.faults({ offline: false });
});

test.describe('in Khmer', () => {
  test.use({ language: 'kh' });

  test('a family finds the way to a campus', async ({ page }) => {
    await page.goto('/');
    await page.getByRole('button', { name: 'ទំនាក់ទំនងព័ត៌មានបន្ថែម' }).click();
    await expect(page.getByRole('button', { name: 'សាខាសៀមរាប' })).toHaveCount(2);
    await page.getByRole('button', { name: 'សាខាផ្កាម្លិះ' }).click();
    await expect(page.getByRole('heading', { name: 'សាខាផ្កាម្លិះ' })).toBeVisible();
    await expect(page.getByRole('link', { name: '023000 012' })).toBeVisible();
    // The map is a document of its own inside an iframe, so a locator of the page would not reach
    // into it.
    const map = page.frameLocator('iframe').getByRole('img', { name: '11.55, 104.92' });
    await expect(map).toBeInViewport();
  });
});

test('news are all there, and a film begins at once, whatever stands in its description', async ({ page, school }) => {
  const path = ofSchool('apps_videos/video_balloon');
  const film = await school.document(path);
  const picture = 'http://localhost/picture-of-somebody.png';
  // This markup leaves two traces if it is taken as it stands: loading the image adds its address
  // to `asked`, and running its handler changes the title.
  const description = `<p>Up it goes</p><img src="${picture}" onerror="document.title = 'taken'">`;
  await school.put({ [path]: { ...film, description } });
  const asked: string[] = [];
  // Listening starts before the first page is opened, so a request made early is recorded too.
  page.on('request', (request) => asked.push(request.url()));

  await page.goto('/');
  await tab(page, 'More').click();
  await button(page, 'News').click();
  await expect(page.getByRole('button', { name: /Friday is soup day/ })).toBeVisible();
  await page.getByRole('button', { name: /A balloon crosses/ }).click();
  await expect(page.getByText('Up it goes')).toBeVisible();
  const player = page.frameLocator('iframe').locator('video');
  await expect(player).toHaveJSProperty('paused', false);
  // The text of the description and the running film were awaited above, so the markup has been
  // drawn by the time these two traces are looked for.
  expect(asked).not.toContain(picture);
  expect(await page.title()).not.toBe('taken');
  await button(page, 'Back').click();
  await button(page, 'Back').click();
  await expectTab(page, 'More');
});
