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
import { Talk } from './talk.ts';

const mostMegabytes = 15;
const word = 'application/msword,application/vnd.openxmlformats-officedocument.wordprocessingml.document';

interface Source {
  kind: ChatFileKind;
  type: MessageTypes;
  choose(camera: CameraService, from: FileSource): Promise<ChosenFile | undefined>;
}

const document = { kind: 'document', type: MessageTypes.wordDocument } as const;

const sources: { text: string; icon: string; data: Source }[] = [
  {
    text: 'Image',
    icon: 'image-outline',
    data: {
      kind: 'image',
      type: MessageTypes.image,
      choose: (camera, from) => from.pictureFile(camera.takePicture('gallery'), mostMegabytes),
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
    data: { ...document, choose: () => chooseFile('application/pdf,text/plain') },
  },
  { text: 'Word Document', icon: 'document-text-outline', data: { ...document, choose: () => chooseFile(word) } },
];

/** A file that has not arrived yet. */
export interface Sending {
  id: string;
  source: Source;
  file: ChosenFile;
  hasFailed: boolean;
}

/** The customer's files on their way into the conversation, side by side. */
@Injectable()
export class Attachments {
  private readonly camera = inject(CameraService);
  private readonly chatFiles = inject(ChatFileService);
  private readonly dialogs = inject(Dialogs);
  private readonly files = inject(FileService);
  private readonly fileSource = inject(FileSource);
  private readonly isInFront = inFront();
  private readonly labels = inject(AppLanguageValues);
  private readonly talk = inject(Talk);
  private readonly values = inject(AppVariables);

  private readonly all = signal<readonly Sending[]>([]);
  readonly sending = this.all.asReadonly();

  async choose(): Promise<void> {
    const name = (key: string) => this.labels.find(key) ?? key;
    const options = { header: name('Select file source'), cancel: name('Cancel') };
    const source = await this.dialogs.choose(
      sources.map((one) => ({ ...one, text: name(one.text) })),
      options,
    );
    const file = await source?.choose(this.camera, this.fileSource).catch(() => undefined);
    if (source && file && this.isInFront()) await this.send({ id: newDocumentId(), source, file, hasFailed: false });
  }

  async sendAgain(id: string): Promise<void> {
    const failed = this.all().find((one) => one.id === id);
    if (failed?.hasFailed) await this.send({ ...failed, hasFailed: false });
  }

  /** The provider sees at once that something is coming. */
  private send(sending: Sending): Promise<void> {
    return this.talk.sending.run(() => this.deliver(sending));
  }

  private async deliver(sending: Sending): Promise<void> {
    const { file, id, source } = sending;
    const fields = { type: source.type, isSelected: false, sender: null } as const;
    this.show(sending);
    const announced = this.talk
      .say(id, { ...fields, Content: null, FileUrl: null, InProgress: true })
      .catch(() => undefined);
    let canTryAgain = false;
    try {
      const { nativePath } = await this.files.resolveFileAndGetSize(file.path, mostMegabytes);
      canTryAgain = true;
      const { a } = await this.chatFiles.uploadFile(nativePath, source.kind, file.type, file.name);
      canTryAgain = !!a; // what the server does not take now, it never will
      if (!a) throw undefined;
      await announced; // or it would come after what it announces
      await this.talk.say(id, { ...fields, Content: '', FileUrl: this.values.getBaseUrl() + a });
      this.drop(id);
    } catch (failure) {
      await announced;
      await this.talk.takeBack(id).catch(() => undefined); // before another try, which takes the same place
      if (canTryAgain) this.show({ ...sending, hasFailed: true });
      else this.drop(id);
      this.talk.tellFailure(failure);
    }
  }

  private show(sending: Sending): void {
    this.all.update((all) => [...all.filter(({ id }) => id !== sending.id), sending]);
  }

  private drop(gone: string): void {
    this.all.update((all) => all.filter(({ id }) => id !== gone));
  }
}
