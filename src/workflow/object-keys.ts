import type { Id } from '@/api/job-records';
import type { ToDoContext } from './to-do-context';

// Where the object store keeps a job's media. The uploader puts a name of its own in place of the last segment's.

const TO_DO_FOLDERS = {
  MWToDosPage: ['mw-job-to-dos', 'address-task'],
  PrivateJobPage: ['privateJobToDos', 'addressTask'],
  SharedJobPage: ['sharedJobToDos', 'addressTask'],
  SharedToDoListPage: ['sharedJobToDos', 'addressTask'],
};

/** Of a before or after medium; its kind is "photo", "video" or one of the card's types, such as "after_photos". */
export function mountS3ObjectUrl(context: ToDoContext, kind: string): string {
  const file = kind.includes('photo') ? 'medium.jpeg' : 'medium.mp4';
  return `${mediaFolder(context)}/${kind}/${file}`;
}

/** Of a photo in a custom field. */
export function getMediaUrlPath({ page, uuid }: ToDoContext, fieldId: Id, index: number): string {
  const [folder, task] = TO_DO_FOLDERS[page];
  return `${folder}/${uuid}/${task}/${fieldId}/${index}.jpeg`;
}

/** What tells the address of a field's photo from all others, also where the server has moved or signed it. */
export function objectName(address: string): string {
  const [path] = address.split('?');
  const isUploaded = Object.values(TO_DO_FOLDERS).some(([folder]) => path.includes(`/${folder}/`));
  // Other sizes of a photo go by its name and an addition.
  return isUploaded ? path.slice(path.lastIndexOf('/') + 1).replace(/[.]\w+$/, '') : path;
}

function mediaFolder({ page, uuid, jobId, customerId, ruzurozoroJobId }: ToDoContext): string {
  switch (page) {
    case 'MWToDosPage':
      return `before-after-photos/customers/${customerId}/jobs/${jobId}/ruzurozoro-jobs/${ruzurozoroJobId}`;
    case 'PrivateJobPage':
      return `private-job-before-after-photos/${uuid}`;
    default:
      return `shared-link-before-after-photos/${uuid}/${page}`;
  }
}
