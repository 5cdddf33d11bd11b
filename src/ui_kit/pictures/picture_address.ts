import { useEffect, useState } from 'react';

/**
 * Where the page can show a picture: an address as it is, and one made for a picture that is only on this device.
 * That one is not there yet in the first moment.
 */
export function usePictureAddress(picture: Blob | string | null | undefined): string | undefined {
  const [shown, setShown] = useState<{ picture: Blob; address: string }>();

  useEffect(() => {
    if (!(picture instanceof Blob)) return;
    const address = URL.createObjectURL(picture);
    setShown({ picture, address });
    return () => URL.revokeObjectURL(address);
  }, [picture]);

  if (typeof picture === 'string') return picture;
  return shown?.picture === picture ? shown?.address : undefined;
}
