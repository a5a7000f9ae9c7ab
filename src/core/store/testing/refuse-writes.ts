/**
 * Makes the browser refuse every write, as it does on a full device, until the result is called. On a disk without
 * any room it also closes the connection (`closing`), and opens no other.
 * End-to-end tests run this in their pages.
 */
export function refuseWrites(closing = false): () => void {
  const { put, delete: remove } = IDBObjectStore.prototype;
  const { open } = IDBFactory.prototype;
  const { setItem } = Storage.prototype;
  const frames = HTMLIFrameElement.prototype;
  const contentWindow = Object.getOwnPropertyDescriptor(frames, 'contentWindow')!;
  const refuse = (store: IDBObjectStore, request: IDBRequest) => {
    request.onsuccess = () => {
      store.transaction.abort();
      if (closing) store.transaction.db.close();
    };
    return request;
  };
  IDBObjectStore.prototype.put = function (...values) {
    return refuse(this, put.apply(this, values));
  };
  if (closing) {
    IDBObjectStore.prototype.delete = function (key) {
      return refuse(this, remove.call(this, key));
    };
    IDBFactory.prototype.open = function () {
      const request = open.call(this, 'none');
      request.addEventListener('upgradeneeded', (event) => {
        event.stopImmediatePropagation();
        request.transaction!.abort();
      });
      return request;
    };
    // Frames are on the same disk, but have prototypes of their own.
    Object.defineProperty(frames, 'contentWindow', { ...contentWindow, get: () => window });
  }
  Storage.prototype.setItem = () => {
    throw new DOMException('', 'QuotaExceededError');
  };
  return () => {
    Object.assign(IDBObjectStore.prototype, { put, delete: remove });
    IDBFactory.prototype.open = open;
    Object.defineProperty(frames, 'contentWindow', contentWindow);
    Storage.prototype.setItem = setItem;
  };
}
