import { Component, computed, inject, model } from '@angular/core';
import { addIcons } from 'ionicons';
import { add, cloudUploadOutline, play } from 'ionicons/icons';
import { from } from 'rxjs';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ChosenFile } from '../../../platform/files.ts';
import type { OrderPicture, OrderVideo, ServiceCartOverview } from '../../../records/booking.ts';
import type { ReplyWith } from '../../../records/envelope.ts';
import { FileService } from '../../../services/files/file.service.ts';
import { VendorService } from '../../../services/server/vendor.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { freshPicture } from '../../../utility/fresh-picture.ts';
import { inFront } from '../../../utility/pages/in-front.ts';

addIcons({ add, cloudUploadOutline, play });

const mostMegabytes = 15;
const title = 'account.fields.image';

type Arrived<Stored> = ReplyWith<Stored & { SuccessMessage: string }, 'a'>;

/** The new one at the end of the list, or in the place of the one with its id. */
const put = <Stored extends { Id: number }>(list: readonly Stored[], file: Stored): Stored[] =>
  list.some(({ Id }) => Id === file.Id) ? list.map((one) => (one.Id === file.Id ? file : one)) : [...list, file];

const free = (most: number, { length }: readonly unknown[]) => Array.from({ length: Math.max(0, most - length) });

/** Pictures and videos for the provider. Each goes to the server at once; a tap on one replaces it. */
@Component({
  selector: 'app-cart-attachments',
  templateUrl: './cart-attachments.component.html',
  imports: [KIT, SHARED],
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

  private readonly site = this.values.getBaseUrl();
  /** Photos and videos, those that there is room for. */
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
        free: free(this.values.CustomerAppOrderAttachmentImagesLimit, photos),
        upload: () => this.uploadImage(),
      },
      {
        title: 'booking.cart.orderattach.videos',
        add: 'name.addvideo',
        change: 'name.changevideo',
        icon: 'play',
        files: videos.map((video) => ({
          id: video.Id,
          picture: this.site + video.VideoThumbnailUrl,
          replace: () => this.uploadVideo(video),
        })),
        free: free(this.values.CustomerAppOrderAttachmentVideosLimit, videos),
        upload: () => this.uploadVideo(),
      },
    ].filter((album) => album.files.length + album.free.length > 0);
  });

  private uploadImage(replaced?: OrderPicture): Promise<void> {
    return this.sending.run(async () => {
      const photo = await this.files.choose({ accept: ['jpg', 'png'], mostMegabytes, title });
      const stored = photo && (await this.deliver('image', () => this.uploadImageToServer(photo, replaced)));
      if (!stored) return;
      const { Id, ImageUrl, PictureId } = stored;
      const shown = { Id: replaced?.Id ?? Id, ImageUrl: freshPicture(ImageUrl), PictureId };
      const OrderAttachmentPhotographsList = put(this.cart().OrderAttachmentPhotographsList, shown);
      this.cart.update((cart) => ({ ...cart, OrderAttachmentPhotographsList }));
    });
  }

  private uploadVideo(replaced?: OrderVideo): Promise<void> {
    return this.sending.run(async () => {
      const video = await this.files.choose({ accept: ['mp4', 'mov', 'webm'], mostMegabytes, title });
      const stored = video && (await this.deliver('video', () => this.uploadVideoToServer(video, replaced)));
      if (!stored) return;
      const { FileUrl, Id, VideoThumbnailUrl } = stored;
      const shown = { Id: replaced?.Id ?? Id, FileUrl, VideoThumbnailUrl };
      const OrderAttachmentVideosList = put(this.cart().OrderAttachmentVideosList, shown);
      this.cart.update((cart) => ({ ...cart, OrderAttachmentVideosList }));
    });
  }

  private uploadImageToServer({ name, path }: ChosenFile, { Id, PictureId }: Partial<OrderPicture> = {}) {
    return this.vendorService.uploadOrderAttachment(path, this.cart().TempOrderNo, name, Id, PictureId);
  }

  private async uploadVideoToServer({ name, path }: ChosenFile, { FileUrl = '', Id = 0 }: Partial<OrderVideo> = {}) {
    const still = await this.files.createThumbnail(path);
    return this.vendorService.uploadOrderVideosAttachment(path, this.cart().TempOrderNo, name, Id, FileUrl, still);
  }

  /** What the server has stored; undefined when nothing has arrived, and the customer has read why. */
  private async deliver<Stored>(kind: 'image' | 'video', send: () => Promise<Arrived<Stored>>) {
    const { common, files } = this;
    if (!this.isInFront()) return undefined;
    const label = `booking.cart.attachment.${kind}.message`;
    const stored = await files.deliver(() => common.require(from(send()), 'a'), label);
    if (stored) common.showSuccessToast(stored.SuccessMessage);
    return stored;
  }
}
