/*
 * Uploads a chat attachment. Its kind selects a table entry that supplies the action, the type and
 * any headers, which then go to the file service with the path and name.
 */
import { Service, inject } from '@angular/core';
import type { ActionName } from '../../common/app-constant.ts';
import { FileService, type Upload } from '../../services/files/file.service.ts';

export type ChatFileKind = 'image' | 'video' | 'document';

/**
 * Images and videos have fixed types; only a document uses the arguments, so "a.pdf" becomes its
 * `fileName` header.
 */
const uploadRequests: Record<
  ChatFileKind,
  (type: string, name: string) => [ActionName, type: string, Upload['headers']?]
> = {
  image: () => ['UploadChatImageAttachment', 'image/jpeg'],
  video: () => ['UploadChatVideoAttachment', 'video', { fileName: '.mp4' }],
  document: (type, fileName) => ['UploadChatFilesAttachment', type, { fileName }],
};

@Service()
export class ChatFileService {
  private readonly files = inject(FileService);

  /** Uploads a file. In the reply, `a` is the file's path, relative to the URL of the operator's site. */
  uploadFile(path: string, kind: ChatFileKind, mimeType: string, name: string): Promise<{ a?: string | null }> {
    const [action, type, headers] = uploadRequests[kind](mimeType, name);
    return this.files.upload('BookingChat', action, { path, name, key: kind, type, headers });
  }
}
