const quality = 0.8;
/** On the longer side, in pixels: a receipt can be read, and no picture is worth less. */
const [mostPixels, fewestPixels] = [2400, 300];

/** A picture as a JPEG of at most so many bytes. Rejects when it can't be shown here, or not in so little. */
export async function smallPicture(picture: Blob, mostBytes: number): Promise<Blob> {
  const drawn = await createImageBitmap(picture);
  const { height, width } = drawn;
  try {
    for (let side = Math.min(mostPixels, Math.max(height, width)); side >= fewestPixels; side *= 0.75) {
      const small = await draw(drawn, side / Math.max(height, width));
      if (small && small.size <= mostBytes) return small;
    }
  } finally {
    drawn.close();
  }
  throw new Error('The picture does not fit.');
}

function draw(picture: ImageBitmap, size: number): Promise<Blob | null> {
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { height: picture.height * size, width: picture.width * size });
  const pen = canvas.getContext('2d')!;
  pen.fillStyle = '#fff'; // what can be seen through would turn black
  pen.fillRect(0, 0, canvas.width, canvas.height);
  pen.drawImage(picture, 0, 0, canvas.width, canvas.height);
  return new Promise((resolve) => canvas.toBlob(resolve, 'image/jpeg', quality));
}
