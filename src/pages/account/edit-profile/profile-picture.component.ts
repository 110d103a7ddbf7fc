import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { cameraOutline } from 'ionicons/icons';
import { firstValueFrom, from } from 'rxjs';
import { LabelnamePipe } from '../../../components/pipes/labelname.pipe.ts';
import { ButtonSpinnerComponent } from '../../../components/widgets/button-spinner/button-spinner.component.ts';
import { isOnDevice } from '../../../platform/device.ts';
import type { CustomerInfo } from '../../../records/account.ts';
import type { ReplyWith } from '../../../records/envelope.ts';
import { EventsService } from '../../../services/events.service.ts';
import { FileService } from '../../../services/files/file.service.ts';
import { AccountApi } from '../../../services/server/account-api.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { uncachedPictureUrl } from '../../../utility/uncached-picture.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { inFront } from '../../../utility/pages/in-front.ts';

addIcons({ cameraOutline });

type AvatarReply = ReplyWith<{ AvatarUrl: string }>;

const placeholderPicture = '../assets/no-image.png';
const bytesPerMegabyte = 1024 ** 2;

@Component({
  selector: 'app-profile-picture',
  template: `
    <img [src]="imageUrl() || placeholderPicture" width="96" height="96" alt="" />
    @if (mayChange()) {
      <button
        type="button"
        class="round"
        [attr.aria-label]="'account.fields.image' | labelname"
        [disabled]="changing.isRunning()"
        (click)="changePicture()"
      >
        @if (changing.isRunning()) {
          <app-button-spinner />
        } @else {
          <ion-icon name="camera-outline" aria-hidden="true" />
        }
      </button>
    }
  `,
  imports: [ButtonSpinnerComponent, IonIcon, LabelnamePipe],
  host: { class: 'portrait' },
})
export class ProfilePictureComponent {
  readonly profile = input.required<CustomerInfo>();

  private readonly accountApi = inject(AccountApi);
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly events = inject(EventsService);
  private readonly files = inject(FileService);
  private readonly isInFront = inFront();
  private readonly values = inject(AppVariables);

  protected readonly placeholderPicture = placeholderPicture;
  protected readonly changing = new Busy();
  protected readonly mayChange = computed(() => this.values.AllowCustomersToUploadAvatars !== false);
  protected readonly imageUrl = linkedSignal(() => uncachedPictureUrl(this.profile().CustomerAvatarModel?.AvatarUrl));

  protected changePicture(): Promise<void> {
    return this.changing.run(() => (isOnDevice() ? this.changeProfile() : this.fileUploadForBrowser()));
  }

  /** On a phone, lets the customer choose a new picture, take one, or remove the old one. */
  private async changeProfile(): Promise<void> {
    const text = (key: string) => this.common.getLanguageResoureString(key);
    const actions = [
      { text: text('account.fields.actionsheet.fromgallery'), run: () => this.uploadProfileImage('gallery') },
      { text: text('Account.Fields.actionsheet.opencamera'), run: () => this.uploadProfileImage('camera') },
      { text: text('account.avatar.removeavatar'), run: () => this.removeProfilePicture() },
    ];
    const options = { header: text('account.fields.image'), cancel: text('Common.Cancel') };
    await this.dialogs.chooseAction(actions, options);
  }

  private async uploadProfileImage(source: 'camera' | 'gallery'): Promise<void> {
    const maxMegabytes = this.profile().AvatarMaximumSizeBytes / bytesPerMegabyte || Infinity;
    const file = await this.files.takePicture(source, { accept: ['jpg'], isLimitExact: true, maxMegabytes });
    if (!file) return;
    const picture = { ...file, name: 'file.jpeg' };
    await this.send(() => this.files.upload<AvatarReply>('Customer', 'PostAvatar', picture), uncachedPictureUrl);
  }

  private async fileUploadForBrowser(): Promise<void> {
    const maxMegabytes = (this.values.maxSizeInBytes ?? 0) / bytesPerMegabyte || Infinity;
    const file = await this.files.choose({ accept: ['jpg', 'jpeg', 'png'], maxMegabytes });
    if (!file) return;
    const oldUrl = this.imageUrl();
    this.imageUrl.set(file.path);
    const isSent = await this.send(async () =>
      firstValueFrom(this.accountApi.uploadProfileImageFroBrowser(await this.files.toUploadRecord(file))),
    );
    if (!isSent) this.imageUrl.set(oldUrl);
  }

  private async send(upload: () => Promise<AvatarReply>, toImageUrl = (url: string) => url): Promise<boolean> {
    if (!this.isInFront()) return false; // the customer has left the page, so nothing is sent
    const { common } = this;
    const reply = await this.files.runUpload(() => common.askWithStatusCheck(from(upload()), 'r'));
    if (!reply) return false;
    const imageUrl = toImageUrl(reply.AvatarUrl);
    this.imageUrl.set(imageUrl);
    this.values.profilePictureUrl = imageUrl;
    common.keep('memProfuilePictureUrl', imageUrl);
    this.events.publishProfileImageObservable(imageUrl);
    common.showSuccessToast(common.getLanguageResoureString('shoppingcart.fileuploaded'));
    return true;
  }

  private async removeProfilePicture(): Promise<void> {
    try {
      await this.common.askByStatus(this.accountApi.removeProfilePicture(), (status) => status === 1);
      this.imageUrl.set('');
      this.values.profilePictureUrl = placeholderPicture;
      this.common.forget('memProfuilePictureUrl');
    } catch (failure) {
      this.common.showFailure(failure);
    }
  }
}
