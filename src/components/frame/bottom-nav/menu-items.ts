/** An entry of the two main menus. */
export interface MenuItem {
  label: string;
  /** Icon name without its colour. */
  icon: string;
  /**
   * Both menus compare it whole with the current route, so it needs its leading slash.
   */
  target: string;
}

/**
 * "More" has to stay last, because the desktop menu is cut just before the final entry.
 */
export const bottomMenuItems: readonly MenuItem[] = [
  { label: 'Dashboard', icon: 'grid-outline', target: '/dashboard' },
  { label: 'Jobs', icon: 'calendar-outline', target: '/jobs' },
  { label: 'Add', icon: 'add-circle-outline', target: '/add' },
  { label: 'Messages', icon: 'messages', target: '/messages' },
  { label: 'More', icon: 'menu-outline', target: '/more' },
];

/**
 * Gives Dashboard, Jobs, Add, Messages, Concierge, More.
 */
export const desktopMenuItems: readonly MenuItem[] = [
  ...bottomMenuItems.slice(0, -1),
  { label: 'Concierge', icon: 'concierge', target: '/concierge' },
  ...bottomMenuItems.slice(-1),
];
