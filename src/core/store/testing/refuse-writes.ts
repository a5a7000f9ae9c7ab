/**
 * Makes the browser refuse every write, as it does on a full device, until the result is called.
 * End-to-end tests run this in their pages.
 */
export function refuseWrites(): () => void {
  const { put } = IDBObjectStore.prototype;
  const { setItem } = Storage.prototype;
  IDBObjectStore.prototype.put = function (...values) {
    const request = put.apply(this, values);
    request.onsuccess = () => this.transaction.abort();
    return request;
  };
  Storage.prototype.setItem = () => {
    throw new DOMException('', 'QuotaExceededError');
  };
  return () => {
    IDBObjectStore.prototype.put = put;
    Storage.prototype.setItem = setItem;
  };
}
