#pragma once

namespace Zorvan {

// What the export leaves for the upload, below the app's data folder.
namespace ExportFiles {

inline constexpr const char* ZIP_FILE_NAME = "avatar.zip";
inline constexpr const char* VRM_NAME = "avatar.vrm";
inline constexpr const char* THUMBNAIL_NAME = "thumbnail.png";

inline constexpr const char* Folder = "Assets/UploadZip";
inline constexpr const char* Zip = "Assets/UploadZip/avatar.zip";
inline constexpr const char* Vrm = "Assets/UploadZip/avatar.vrm";
inline constexpr const char* Thumbnail = "Assets/UploadZip/thumbnail.png";

}  // namespace ExportFiles

}  // namespace Zorvan
