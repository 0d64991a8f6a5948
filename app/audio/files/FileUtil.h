#pragma once

#include <string>

#include "app/audio/files/HashUtil.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"

namespace Zorvan::FileUtil {

// A folder of the app's data that holds temporary files, by the text that it is named after.
inline std::string TemporaryFolder(std::string_view seed) {
  return Platform::Current().Data().FullPath(HashUtil::SimpleFNV1aHash(seed));
}

inline std::string FileIn(const std::string& folder, std::string_view seed) {
  return folder + "/" + HashUtil::SimpleFNV1aHash(seed);
}

// The folder with all that is in it.
inline void CleanUpDirectoryAndFiles(const std::string& folderPath) {
  Platform::Current().Data().Delete(folderPath);
}

}  // namespace Zorvan::FileUtil
