import { Component, computed, inject, model } from '@angular/core';
import { addIcons } from 'ionicons';
import { add, cloudUploadOutline, play } from 'ionicons/icons';
import { from } from 'rxjs';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ChosenFile } from '../../../platform/files.ts';
import type { OrderPicture, OrderVideo, ServiceCartOverview } from '../../../records/booking.ts';
import type { ReplyWith } from '../../../records/envelope.ts';
import { FileService } from '../../../services/files/file.service.ts';
import { VendorService } from '../../../services/server/vendor.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { uncachedPictureUrl } from '../../../utility/uncached-picture.ts';
import { inFront } from '../../../utility/pages/in-front.ts';

addIcons({ add, cloudUploadOutline, play });

const maxMegabytes = 15;
const chooserTitle = 'account.fields.image';

type UploadReply<Stored> = ReplyWith<Stored & { SuccessMessage: string }, 'a'>;

const addOrReplace = <Stored extends { Id: number }>(list: readonly Stored[], file: Stored): Stored[] =>
  list.some(({ Id }) => Id === file.Id) ? list.map((old) => (old.Id === file.Id ? file : old)) : [...list, file];

const freeSpaces = (max: number, { length }: readonly unknown[]) => Array.from({ length: Math.max(0, max - length) });

/**
 * Lets the customer attach pictures and videos to the booking, for the provider. A file is uploaded as soon as it is
 * chosen. A tap on a file lets the customer replace it.
 */
@Component({
  selector: 'app-cart-attachments',
  templateUrl: './cart-attachments.component.html',
  imports: [IONIC, SHARED],
  host: { class: 'panel', '[style.display]': 'albums().length ? null : "none"' },
})
export class CartAttachmentsComponent {
  readonly cart = model.required<ServiceCartOverview>();

  private readonly common = inject(CommonUtility);
  private readonly files = inject(FileService);
  private readonly isInFront = inFront();
  private readonly sending = new Busy();
  private readonly values = inject(AppVariables);
  private readonly vendorService = inject(VendorService);

  private readonly baseUrl = this.values.getBaseUrl();
  /**
   * An album of photos and an album of videos. The free spaces show how many more files can be added. An album with
   * neither files nor free spaces is left out.
   */
  protected readonly albums = computed(() => {
    const { OrderAttachmentPhotographsList: photos, OrderAttachmentVideosList: videos } = this.cart();
    return [
      {
        title: 'booking.cart.orderattach.photos',
        add: 'name.addphoto',
        change: 'name.changephoto',
        icon: 'cloud-upload-outline',
        files: photos.map((photo) => ({
          id: photo.Id,
          picture: photo.ImageUrl,
          replace: () => this.uploadImage(photo),
        })),
        free: freeSpaces(this.values.CustomerAppOrderAttachmentImagesLimit, photos),
        upload: () => this.uploadImage(),
      },
      {
        title: 'booking.cart.orderattach.videos',
        add: 'name.addvideo',
        change: 'name.changevideo',
        icon: 'play',
        files: videos.map((video) => ({
          id: video.Id,
          picture: this.baseUrl + video.VideoThumbnailUrl,
          replace: () => this.uploadVideo(video),
        })),
        free: freeSpaces(this.values.CustomerAppOrderAttachmentVideosLimit, videos),
        upload: () => this.uploadVideo(),
      },
    ].filter((album) => album.files.length + album.free.length > 0);
  });

  private uploadImage(oldPhoto?: OrderPicture): Promise<void> {
    return this.sending.run(async () => {
      const photo = await this.files.choose({ accept: ['jpg', 'png'], maxMegabytes, title: chooserTitle });
      const record = photo && (await this.sendFile('image', () => this.uploadImageToServer(photo, oldPhoto)));
      if (!record) return;
      const { Id, ImageUrl, PictureId } = record;
      const newPhoto = { Id: oldPhoto?.Id ?? Id, ImageUrl: uncachedPictureUrl(ImageUrl), PictureId };
      const OrderAttachmentPhotographsList = addOrReplace(this.cart().OrderAttachmentPhotographsList, newPhoto);
      this.cart.update((cart) => ({ ...cart, OrderAttachmentPhotographsList }));
    });
  }

  private uploadVideo(oldVideo?: OrderVideo): Promise<void> {
    return this.sending.run(async () => {
      const video = await this.files.choose({ accept: ['mp4', 'mov', 'webm'], maxMegabytes, title: chooserTitle });
      const record = video && (await this.sendFile('video', () => this.uploadVideoToServer(video, oldVideo)));
      if (!record) return;
      const { FileUrl, Id, VideoThumbnailUrl } = record;
      const newVideo = { Id: oldVideo?.Id ?? Id, FileUrl, VideoThumbnailUrl };
      const OrderAttachmentVideosList = addOrReplace(this.cart().OrderAttachmentVideosList, newVideo);
      this.cart.update((cart) => ({ ...cart, OrderAttachmentVideosList }));
    });
  }

  private uploadImageToServer({ name, path }: ChosenFile, { Id, PictureId }: Partial<OrderPicture> = {}) {
    return this.vendorService.uploadOrderAttachment(path, this.cart().TempOrderNo, name, Id, PictureId);
  }

  private async uploadVideoToServer({ name, path }: ChosenFile, { FileUrl = '', Id = 0 }: Partial<OrderVideo> = {}) {
    const thumbnail = await this.files.createThumbnail(path);
    return this.vendorService.uploadOrderVideosAttachment(path, this.cart().TempOrderNo, name, Id, FileUrl, thumbnail);
  }

  /** Uploads a file. Returns the server's record of the file, or undefined if it wasn't uploaded. */
  private async sendFile<Stored>(kind: 'image' | 'video', send: () => Promise<UploadReply<Stored>>) {
    const { common, files } = this;
    if (!this.isInFront()) return undefined;
    const label = `booking.cart.attachment.${kind}.message`;
    const record = await files.runUpload(() => common.require(from(send()), 'a'), label);
    if (record) common.showSuccessToast(record.SuccessMessage);
    return record;
  }
}
