/** Width of the page frame's content column on wide windows, as its style classes. */
export enum ContentColumnWidth {
  LARGE = 'content-column-large max-width-large',
  NORMAL = 'content-column-normal max-width-normal',
  PORTRAIT = 'content-column max-width',
}
