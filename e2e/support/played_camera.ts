import type { System } from './native_plugins.ts';

export interface PlayedCamera {
  /** Photos of the camera whose files nothing deletes, and which go into the phone's backups. */
  readonly keptFiles: readonly string[];
  /** The member has taken or chosen a photo: what `Camera.getPhoto` answers. */
  getPhoto(options: Record<string, unknown>): object;
}

/** Does with a photo and its file what `LegacyCameraFlow.java` and `CameraPlugin.swift` do. */
export function playCamera(system: System, webPath: string, base64: string): PlayedCamera {
  const keptFiles: string[] = [];
  return {
    keptFiles,
    getPhoto({ source, resultType }) {
      const isFileKept = resultType === 'uri' && source === 'CAMERA' && system === 'android';
      if (isFileKept) keptFiles.push(webPath);
      return {
        format: 'jpeg',
        ...(resultType === 'uri' && { webPath }),
        ...(resultType === 'dataUrl' && { dataUrl: `data:image/jpeg;base64,${base64}` }),
        ...(resultType === 'base64' && { base64String: base64 }),
      };
    },
  };
}
