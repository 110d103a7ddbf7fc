/** A value of type T, encrypted to a text. `holds` is never set: it only tells TypeScript the type T. */
export type Encrypted<T> = string & { readonly holds?: T };

/** Fields that every reply can have. The meaning of further one-letter fields depends on the request. */
export interface ApiReply {
  Status?: number;
  ResponseStatus?: boolean;
  /** The reason if the server refuses the request; otherwise null, missing or empty. */
  e?: string | null;
}

/**
 * A reply with a value, usually in `r`. The field is empty if there is no value, or if the server refuses the request.
 */
export type ReplyWith<T, Field extends string = 'r'> = ApiReply & { [Name in Field]?: Encrypted<T> | null };

/** A reply with a text to show, which isn't encrypted. */
export type TextReply<Field extends string = 'r'> = ApiReply & { [Name in Field]?: string | null };

export interface SelectListItem {
  Text: string;
  Value: string;
  Selected?: boolean;
}

/** A file inside a JSON request. The application sends files like this in a browser, but not on a phone. */
export interface BrowserFileUpload {
  Base64: string;
  FileName: string;
  Extension: string;
  Size: number;
}
