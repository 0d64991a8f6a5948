#pragma once

#include <string>

#include "engine/core/Task.h"

namespace Zorvan {

// Copies a font that comes with the app to where the karaoke engine may read it.
class KaraokeAndroidFontConfigure {
 public:
  // The path of the copy, also when there is no such font.
  static Task<std::string> CopyFontsAsync(std::string fontDir, std::string fontFile);
  static std::string GetWritableDirectoryPath();
  static void SafeCreateDirectory(const std::string& path);
  static Task<> CopyFontAsync(std::string srcFontPath, std::string dstFontPath);
};

}  // namespace Zorvan
