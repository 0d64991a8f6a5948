/*
 * Copies a font out of the app's assets into a folder of the same name under the platform's data
 * folder, and returns the path of the copy. The folder is made before anything is written into it.
 */
#include "app/karaoke/unused/KaraokeAndroidFontConfigure.h"

#include "engine/assets/AssetFolder.h"
#include "engine/core/Tasks.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"

namespace Zorvan {

Task<std::string> KaraokeAndroidFontConfigure::CopyFontsAsync(std::string fontDir,
                                                              std::string fontFile) {
  const std::string folder = GetWritableDirectoryPath() + "/" + fontDir;
  SafeCreateDirectory(folder);
  const std::string copy = folder + "/" + fontFile;
  co_await CopyFontAsync(fontDir + "/" + fontFile, copy);
  co_return copy;
}

std::string KaraokeAndroidFontConfigure::GetWritableDirectoryPath() {
  return Platform::Current().Data().Folder();
}

void KaraokeAndroidFontConfigure::SafeCreateDirectory(const std::string& path) {
  Platform::Current().Data().CreateFolder(path);
}

Task<> KaraokeAndroidFontConfigure::CopyFontAsync(std::string srcFontPath,
                                                  std::string dstFontPath) {
  // Reading happens on a worker, and the caller resumes when it is done.
  const auto font = co_await OnWorker([srcFontPath] { return ReadAssetFile(srcFontPath); });
  // When nothing could be read nothing is written, so a copy from an earlier call stays in place.
  if (font) Platform::Current().Data().Write(dstFontPath, *font);
}

}  // namespace Zorvan
