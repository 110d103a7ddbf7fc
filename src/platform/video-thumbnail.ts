const maxPixels = 120;
const timeoutMs = 4000;
/** The time in the video from which the picture is taken. The first frame is often black. */
const secondsToSkip = 0.5;

/** Creates a small picture from a video, as a "data:" URL. Rejects if the browser can't play the video in time. */
export async function videoThumbnail(file: Blob): Promise<string> {
  const url = URL.createObjectURL(file);
  const video = document.createElement('video');
  try {
    Object.assign(video, { muted: true, playsInline: true, preload: 'auto' });
    await waitForEvent(video, 'loadeddata', () => (video.src = url));
    await waitForEvent(video, 'seeked', () => (video.currentTime = Math.min(secondsToSkip, video.duration / 2 || 0)));
    return drawThumbnail(video);
  } finally {
    video.removeAttribute('src');
    video.load();
    URL.revokeObjectURL(url);
  }
}

function waitForEvent(video: HTMLVideoElement, event: string, begin: () => void): Promise<void> {
  return new Promise((resolve, reject) => {
    const fail = () => reject(new Error('The video could not be read.'));
    const timer = setTimeout(fail, timeoutMs);
    video.addEventListener('error', fail, { once: true });
    video.addEventListener(event, () => (clearTimeout(timer), resolve()), { once: true });
    begin();
  });
}

function drawThumbnail(video: HTMLVideoElement): string {
  const { videoHeight, videoWidth } = video;
  const scale = maxPixels / Math.max(videoHeight, videoWidth);
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { height: videoHeight * scale, width: videoWidth * scale });
  canvas.getContext('2d')!.drawImage(video, 0, 0, canvas.width, canvas.height);
  return canvas.toDataURL('image/jpeg', 0.7);
}
