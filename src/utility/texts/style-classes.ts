/*
 * Lookup tables that give the CSS class for an order status, a shop type or a theme, and the MIME
 * type for a file extension.
 */
import { AppTheme, OrderStatus, ShopTypeEnum } from '../../common/enums.ts';

/**
 * The record is partial, so a status without an entry yields undefined and callers must cope with
 * that. Rejected orders share the class of cancelled ones.
 */
export const orderStatusClasses: Partial<Record<OrderStatus, string>> = {
  [OrderStatus.Complete]: 'orderstatus-delivered-color',
  [OrderStatus.Processing]: 'orderstatus-processing-color',
  [OrderStatus.Pending]: 'orderstatus-pending-color',
  [OrderStatus.Cancelled]: 'orderstatus-cancelled-color',
  [OrderStatus.Placed]: 'orderstatus-placed-color',
  [OrderStatus.ReadyForDelivery]: 'orderstatus-readyfordelivery-color',
  [OrderStatus.InTransit]: 'orderstatus-intransit-color',
  [OrderStatus.ToBeDelivered]: 'orderstatus-tobedelivered-color',
  [OrderStatus.Rejected]: 'orderstatus-cancelled-color',
};

/**
 * Unlike the table above, this record must be complete: a new ShopTypeEnum member without a class
 * here is a type error.
 */
export const shopTypeClasses: Record<ShopTypeEnum, string> = {
  [ShopTypeEnum.Restaurant]: 'restaurant-color',
  [ShopTypeEnum.Electronics]: 'electronics-color',
  [ShopTypeEnum.Pharmacy]: 'pharmacy-color',
  [ShopTypeEnum.Supermarket]: 'supermarket-color',
  [ShopTypeEnum.FlowersGifts]: 'FlowersGifts-color',
  [ShopTypeEnum.Services]: 'Services-color',
  [ShopTypeEnum.TiffinServices]: 'TiffinServices-color',
  [ShopTypeEnum.Cakeshop]: 'cake-color',
};

export const themeClasses: Record<AppTheme, string> = {
  [AppTheme.GreenTheme]: 'profile-green-bg',
  [AppTheme.RedTheme]: 'profile-red-bg',
  [AppTheme.YellowTheme]: 'profile-yellow-bg',
  [AppTheme.PwaTheme]: 'profile-pwa-bg',
};

/**
 * Keys are in lower case and have no dot, because mimeType lowers the extension before it looks
 * here.
 */
const mimeTypes: Record<string, string> = {
  txt: 'text/plain',
  doc: 'application/msword',
  docx: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  xls: 'application/vnd.ms-excel',
  xlsx: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  ppt: 'application/vnd.ms-powerpoint',
  pptx: 'application/vnd.openxmlformats-officedocument.presentationml.presentation',
  rtf: 'application/rtf',
  pdf: 'application/pdf',
  jpg: 'image/jpeg',
  png: 'image/png',
  bmp: 'image/bmp',
};
/**
 * "PDF" becomes "pdf" and gives application/pdf, while ".pdf" or an unlisted extension gives
 * undefined.
 */
export const mimeType = (extension: string): string | undefined => mimeTypes[extension.toLowerCase()];
