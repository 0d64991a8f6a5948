#pragma once

#include <string>
#include <string_view>

namespace Zorvan {

enum class FileAccess { Normal, OwnerOnly };

// Writes to a temporary name and renames: whoever reads, or comes back after a crash, meets the
// old content or the new one, never a part. Throws std::system_error.
void WriteFileAtomically(const std::string& path, std::string_view bytes,
                         FileAccess access = FileAccess::Normal);

// What writers have left below a folder that were killed. Nobody may be writing there.
void RemoveUnfinishedFiles(const std::string& folder);

}  // namespace Zorvan
