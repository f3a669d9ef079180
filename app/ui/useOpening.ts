import { useState } from 'react';

/** Opens files one at a time. `opened` is the file that is loading, so that the page can mark it. */
export function useOpening<File>() {
  const [opened, setOpened] = useState<File | null>(null);
  return {
    opened,
    async open<Result>(file: File, work: (file: File) => Promise<Result>): Promise<Result | undefined> {
      if (opened) return undefined;
      setOpened(file);
      try {
        return await work(file);
      } finally {
        setOpened(null);
      }
    },
  };
}
