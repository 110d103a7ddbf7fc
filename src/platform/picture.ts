const quality = 0.8;
/** The longer side of a converted picture in pixels. With this size a receipt is readable. */
const maxPixels = 2400;
/** A picture is not made smaller than this, because it would be useless. */
const minPixels = 300;

/**
 * Converts a picture into a JPEG with at most `maxBytes` bytes. Rejects if the browser can't read the picture, or if it
 * would have to be made smaller than `minPixels`.
 */
export async function smallPicture(picture: Blob, maxBytes: number): Promise<Blob> {
  const bitmap = await createImageBitmap(picture);
  const longerSide = Math.max(bitmap.height, bitmap.width);
  try {
    let side = Math.min(maxPixels, longerSide);
    do {
      const small = await resizeToJpeg(bitmap, side / longerSide);
      if (small && small.size <= maxBytes) return small;
      side *= 0.75;
    } while (side >= minPixels);
  } finally {
    bitmap.close();
  }
  throw new Error('The picture does not fit.');
}

function resizeToJpeg(picture: ImageBitmap, scale: number): Promise<Blob | null> {
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { height: picture.height * scale, width: picture.width * scale });
  const context = canvas.getContext('2d')!;
  context.fillStyle = '#fff'; // transparent parts would become black
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.drawImage(picture, 0, 0, canvas.width, canvas.height);
  return new Promise((resolve) => canvas.toBlob(resolve, 'image/jpeg', quality));
}
