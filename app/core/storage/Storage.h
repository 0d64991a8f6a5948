#pragma once

#include <cstdint>

namespace Zorvan::Storage {

// In whole megabytes. Throws std::runtime_error on an iPhone, which does not tell.
std::int64_t GetFreeDiscSpaceMB();

}  // namespace Zorvan::Storage
