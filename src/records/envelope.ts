/** A text that holds an enciphered T: the JSON of a record or list, or a single value as text. */
export type Encrypted<T> = string & { readonly holds?: T };

/** What every reply may carry. Further one-letter fields stand in the type of the action's own reply. */
export interface ApiReply {
  Status?: number;
  ResponseStatus?: boolean;
  /** The reason of a refusal; null, absent or empty when there is none. */
  e?: string | null;
}

/** A reply with a payload, as a rule in `r`. It is empty when there is nothing, and when the reply is a refusal. */
export type ReplyWith<T, Field extends string = 'r'> = ApiReply & { [Name in Field]?: Encrypted<T> | null };

/** A reply with a plain text to show. */
export type TextReply<Field extends string = 'r'> = ApiReply & { [Name in Field]?: string | null };

export interface SelectListItem {
  Text: string;
  Value: string;
  Selected?: boolean;
}

/** A file as the web build sends it. */
export interface BrowserFileUpload {
  Base64: string;
  FileName: string;
  Extension: string;
  Size: number;
}
