/**
 * Pairs the title of a content text with its formatted body.
 */
export interface ContentTopic {
  Title: string;
  /** HTML. */
  Body: string;
}
