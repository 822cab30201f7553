/** Whether the user has blocked all cookies, and with them whatever else a page could store. */
export function isStorageForbidden(): boolean {
  try {
    Reflect.get(globalThis, 'localStorage');
    return false;
  } catch {
    return true;
  }
}

const opened = (factory: IDBFactory, name: string, create?: (database: IDBDatabase) => void) =>
  new Promise<IDBDatabase>((resolve, reject) => {
    const request = factory.open(name, 1);
    request.onupgradeneeded = () => {
      if (create) create(request.result);
      else request.transaction?.abort();
    };
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error ?? new Error('Browser storage failed'));
  });

/** Opens one of the app's databases. Without `create`, fails where there is none. */
export async function openDatabase(
  name: string,
  create?: (database: IDBDatabase) => void,
): Promise<IDBDatabase> {
  try {
    return await opened(indexedDB, name, create);
  } catch (error) {
    if ((error as Error).name !== 'UnknownError' || typeof document === 'undefined') throw error;
    // Before its version 26.4, Safari gives a page whose connections it has cut no new ones, but an empty frame gets
    // them. The frame has to stay: pictures that were read through it could not be read without it.
    const frame = document.createElement('iframe');
    frame.hidden = true;
    document.body.append(frame);
    const { indexedDB: factory } = frame.contentWindow as unknown as { indexedDB: IDBFactory };
    return opened(factory, name, create).catch(() => {
      frame.remove();
      throw error;
    });
  }
}

/** Whether the browser has cut the connection, as Safari does while the page is in the background. */
export function isConnectionLost(database: IDBDatabase): boolean {
  try {
    database.transaction(database.objectStoreNames);
    return false;
  } catch {
    return true;
  }
}
