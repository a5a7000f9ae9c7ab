export interface TableCell {
  value?: string | number | null;
  action?: () => void;
  /** URLs of images, shown below the value. */
  files?: string[];
}

/** One cell for each displayed column, besides what the row says about itself. */
export interface TableRow {
  [column: string]: TableCell | boolean | number | undefined;
  isUnread?: boolean;
  position?: number;
}
