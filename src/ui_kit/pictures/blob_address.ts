import { useEffect, useState } from 'react';

/** An address under which the page can show a picture that is only on this device. None in the first moment. */
export function useBlobAddress(picture: Blob | null | undefined): string | undefined {
  const [shown, setShown] = useState<{ picture: Blob; address: string }>();

  useEffect(() => {
    if (!picture) return;
    const address = URL.createObjectURL(picture);
    setShown({ picture, address });
    return () => URL.revokeObjectURL(address);
  }, [picture]);

  return shown?.picture === picture ? shown?.address : undefined;
}
