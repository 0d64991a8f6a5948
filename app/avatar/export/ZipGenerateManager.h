#pragma once

#include "app/avatar/export/VRMExport.h"

namespace Zorvan {

// Takes the picture that goes with an exported avatar, of whatever stands at the origin.
struct CaptureThumbnail {
  int Width = 600;
  int Height = 800;
  // The camera's template says where it stands; nothing adds this to it.
  Vector3 CameraOffset;

  void CaptureAvatarThumbnail() const;
};

// Leaves the avatar and its picture in one archive, for the upload.
struct ZipGenerateManager {
  VRMExport Exporter;
  CaptureThumbnail Capture;

  void GeneratePostZip() const;
  // Of the files in the work folder. Without the avatar there is no archive, nor an older one.
  static void GenerateZip();
};

}  // namespace Zorvan
