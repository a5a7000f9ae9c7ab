/** For a write that an operation can do without: on a full device, sending the work is what frees the room. */
export async function ifThereIsRoom(writing: Promise<unknown>): Promise<boolean> {
  try {
    await writing;
    return true;
  } catch (failure) {
    // Browsers name a full disk differently.
    if (failure instanceof DOMException) return false;
    throw failure;
  }
}
