const jpegQuality = 0.8;
/** The limits for the longer side of the converted picture. */
const [maxPixels, minPixels] = [2400, 300];

/**
 * Converts a picture into a JPEG with at most `maxBytes` bytes. Rejects if the browser can't read the picture, or if
 * the longer side of the JPEG would be less than `minPixels`.
 */
export async function toSmallJpeg(picture: Blob, maxBytes: number): Promise<Blob> {
  const bitmap = await createImageBitmap(picture);
  const { height, width } = bitmap;
  try {
    for (let longerSide = Math.min(maxPixels, Math.max(height, width)); longerSide >= minPixels; longerSide *= 0.75) {
      const jpeg = await resizeToJpeg(bitmap, longerSide / Math.max(height, width));
      if (jpeg && jpeg.size <= maxBytes) return jpeg;
    }
  } finally {
    bitmap.close();
  }
  throw new Error('The picture does not fit.');
}

function resizeToJpeg(picture: ImageBitmap, scale: number): Promise<Blob | null> {
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { height: picture.height * scale, width: picture.width * scale });
  const context = canvas.getContext('2d')!;
  context.fillStyle = '#fff'; // otherwise transparent parts would become black
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.drawImage(picture, 0, 0, canvas.width, canvas.height);
  return new Promise((resolve) => canvas.toBlob(resolve, 'image/jpeg', jpegQuality));
}
