/*
 * Lets the customer pick a file for the chat, uploads it and writes a message with its URL. The
 * upload gets an id that is shared by its entry in `uploads`, the "uploading" message and the
 * final message, so each later write replaces the earlier one. The work runs through the
 * conversation, which remembers the id until the upload is forgotten or its message is removed.
 * After a failure, the entry either stays in the list for another try or disappears.
 */
import { Injectable, inject, signal } from '@angular/core';
import { MessageTypes } from '../../../common/enums.ts';
import { newDocumentId } from '../../../platform/document-store.ts';
import { chooseFile, type ChosenFile } from '../../../platform/files.ts';
import { CameraService } from '../../../services/files/camera.service.ts';
import { FileSource } from '../../../services/files/file-source.ts';
import { FileService } from '../../../services/files/file.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { AppLanguageValues } from '../../../utility/texts/app-language-values.ts';
import { ChatFileService, type ChatFileKind } from '../chat-file.service.ts';
import { Conversation } from './conversation.ts';

/**
 * Passed along when a picture is picked, and again for every kind of file just before its upload.
 */
const maxMegabytes = 15;
const wordTypes = 'application/msword,application/vnd.openxmlformats-officedocument.wordprocessingml.document';

/** One of the choices in the menu for attachments. */
interface AttachmentSource {
  kind: ChatFileKind;
  type: MessageTypes;
  choose(camera: CameraService, fileSource: FileSource): Promise<ChosenFile | undefined>;
}

/**
 * Shared by the last two menu entries, so a PDF or plain text file is also sent with the type
 * `wordDocument`.
 */
const documentSource = { kind: 'document', type: MessageTypes.wordDocument } as const;

const sources: { text: string; icon: string; data: AttachmentSource }[] = [
  {
    text: 'Image',
    icon: 'image-outline',
    data: {
      kind: 'image',
      type: MessageTypes.image,
      choose: (camera, fileSource) => fileSource.getPictureFile(camera.takePicture('gallery'), maxMegabytes),
    },
  },
  {
    text: 'Video',
    icon: 'videocam-outline',
    data: {
      kind: 'video',
      type: MessageTypes.video,
      choose: async (camera) => ({ path: await camera.takeVideo(), name: '', type: 'video' }),
    },
  },
  {
    text: 'PDF',
    icon: 'document-outline',
    data: { ...documentSource, choose: () => chooseFile('application/pdf,text/plain') },
  },
  {
    text: 'Word Document',
    icon: 'document-text-outline',
    data: { ...documentSource, choose: () => chooseFile(wordTypes) },
  },
];

export interface ChatUpload {
  id: string;
  source: AttachmentSource;
  file: ChosenFile;
  /**
   * True only after a failure that a second try might mend. After other failures the upload is
   * removed.
   */
  hasFailed: boolean;
}

@Injectable()
export class Attachments {
  private readonly camera = inject(CameraService);
  private readonly chatFiles = inject(ChatFileService);
  private readonly dialogs = inject(Dialogs);
  private readonly files = inject(FileService);
  private readonly fileSource = inject(FileSource);
  private readonly isInFront = inFront();
  private readonly labels = inject(AppLanguageValues);
  private readonly conversation = inject(Conversation);
  private readonly values = inject(AppVariables);

  private readonly writableUploads = signal<readonly ChatUpload[]>([]);
  readonly uploads = this.writableUploads.asReadonly();

  async choose(): Promise<void> {
    const label = (key: string) => this.labels.find(key) ?? key;
    const options = { header: label('Select file source'), cancel: label('Cancel') };
    const actions = sources.map(({ data, icon, text }) => ({
      icon,
      text: label(text),
      run: () => this.sendFrom(data),
    }));
    await this.dialogs.chooseAction(actions, options);
  }

  private async sendFrom(source: AttachmentSource): Promise<void> {
    const file = await source.choose(this.camera, this.fileSource).catch(() => undefined);
    // The customer may leave the page while choosing, and then the file is dropped. A choice that
    // was rejected counts as no file.
    if (file && this.isInFront()) await this.send({ id: newDocumentId(), source, file, hasFailed: false });
  }

  async sendAgain(id: string): Promise<void> {
    const failed = this.writableUploads().find((item) => item.id === id);
    // The id is kept, so the new try writes to the same message. Once it has started, the entry's
    // flag is false and another tap does nothing.
    if (failed?.hasFailed) await this.send({ ...failed, hasFailed: false });
  }

  /** Sends a file. The provider sees at once that a file is being uploaded. */
  private send(upload: ChatUpload): Promise<void> {
    const { conversation } = this;
    // `runUpload` stores the id before the upload starts, so that an upload cut off by closing the
    // application can be recognised later.
    return conversation.sending.run(() => conversation.runUpload(upload.id, () => this.uploadAndSend(upload)));
  }

  private async uploadAndSend(upload: ChatUpload): Promise<void> {
    const { file, id, source } = upload;
    const fields = { type: source.type, isSelected: false, sender: null } as const;
    this.showUpload(upload);
    // Not awaited yet, so the upload doesn't wait for this write. The `catch` keeps a failed write
    // from ending the upload, and means that awaiting it below can't throw.
    const uploadingMessage = this.conversation
      .writeMessage(id, { ...fields, Content: null, FileUrl: null, InProgress: true })
      .catch(() => undefined);
    // Stays false while the file is being resolved, because a file rejected in that step would be
    // rejected again.
    let canTryAgain = false;
    try {
      const { nativePath } = await this.files.resolveFileAndGetSize(file.path, maxMegabytes);
      canTryAgain = true;
      const { a } = await this.chatFiles.uploadFile(nativePath, source.kind, file.type, file.name);
      canTryAgain = !!a; // without a path in the reply, a second try would fail as well
      if (!a) throw undefined;
      await uploadingMessage; // otherwise the "uploading" message could replace the message with the file
      // `InProgress` is left out and defaults to false, so this write notifies the provider, which
      // the first one didn't.
      await this.conversation.writeMessage(id, { ...fields, Content: '', FileUrl: this.values.getBaseUrl() + a });
      this.conversation.forgetUpload(id);
      this.removeUpload(id);
    } catch (failure) {
      // If the first write were still under way, it could land after the removal and bring the
      // message back.
      await uploadingMessage;
      // Removes the "uploading" message, so that the provider doesn't wait for the file.
      await this.conversation.removeMessage(id).catch(() => undefined);
      if (canTryAgain) this.showUpload({ ...upload, hasFailed: true });
      else this.removeUpload(id);
      this.conversation.showSendFailure(failure);
    }
  }

  private showUpload(upload: ChatUpload): void {
    // An entry with the same id is dropped first, so a retry moves to the end: [A, B] with A shown
    // again becomes [B, A].
    this.writableUploads.update((uploads) => [...uploads.filter(({ id }) => id !== upload.id), upload]);
  }

  private removeUpload(removedId: string): void {
    this.writableUploads.update((uploads) => uploads.filter(({ id }) => id !== removedId));
  }
}
