/** For tests: waits until something has happened by itself. */
export async function until(isTrue: () => boolean | Promise<boolean>) {
  for (const end = Date.now() + 20_000; !(await isTrue());) {
    if (Date.now() > end) throw new Error('It did not come.');
    await new Promise((resolve) => setTimeout(resolve, 2));
  }
}
