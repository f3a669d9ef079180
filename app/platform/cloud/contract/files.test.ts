/*
 * Uploads, reads back, replaces and deletes files through two devices, so that what one device
 * does is checked from the other. Both use one account, which the first device must have created
 * before the second can sign in. The addresses that come back are fetched over plain HTTP, so the
 * stored bytes are compared and not only the answers.
 */
import { onEachCloud, run } from './devices';

const textOf = (address: string) => fetch(address).then((answer) => answer.text());

onEachCloud((teacher, student) => {
  beforeAll(async () => {
    await teacher.accounts.signUp(`files-${run}@school.test`, 'first-password');
    await student.accounts.signIn(`files-${run}@school.test`, 'first-password');
  });

  test('an uploaded file has an address that ends in its path, until it is deleted', async () => {
    const path = `lessons/${run}/ភាសា & notes.txt`;
    const parts: number[] = [];
    const address = await teacher.files.upload(path, { uri: 'data:text/plain;base64,Zmlyc3Q=' }, (part) =>
      parts.push(part),
    );
    expect(address).toMatch(/^http/);
    // The query is cut off first. Encoding turns each slash of the path into %2F, so the split at
    // "/o/" cannot cut inside it.
    expect(address.replace(/\?.*/, '').split('/o/')[1]).toBe(encodeURIComponent(path));
    expect(address).toContain('?');
    expect(await textOf(address)).toBe('first');
    expect(parts.at(-1)).toBe(1);
    expect(parts).toEqual([...parts].sort());
    expect(await textOf(await student.files.addressOf(path))).toBe('first');

    // The same path is used again, so this replaces "first". The given type wins over the
    // text/plain of the data address.
    const second = await teacher.files.upload(path, { uri: 'data:text/plain;base64,c2Vjb25k', type: 'text/html' });
    const answer = await fetch(second);
    expect([await answer.text(), answer.headers.get('content-type')]).toEqual(['second', 'text/html']);

    await student.files.deleteFile(path);
    await expect(teacher.files.addressOf(path)).rejects.toMatchObject({ code: 'not-found' });
    await expect(teacher.files.deleteFile(path)).rejects.toMatchObject({ code: 'not-found' });
  });

  test('a path may begin with a slash, which the file is stored without', async () => {
    const path = `/answers/${run}/photo.jpg`;
    const address = await teacher.files.upload(path, { uri: 'data:image/jpeg;base64,cGhvdG8=' });
    expect(address.replace(/\?.*/, '').split('/o/')[1]).toBe(encodeURIComponent(path.slice(1)));
    expect(await textOf(await student.files.addressOf(path.slice(1)))).toBe('photo');
    await student.files.deleteFile(path);
    await expect(teacher.files.addressOf(path)).rejects.toMatchObject({ code: 'not-found' });
  });
});
