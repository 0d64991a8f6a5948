#pragma once

#include <string_view>

#include "engine/store/FileSlice.h"

namespace Zorvan {

// A file without a name that lies in memory, once for all answers that send it. Throws
// std::runtime_error when there is no room.
FileSlice MemoryFile(std::string_view bytes);

}  // namespace Zorvan
