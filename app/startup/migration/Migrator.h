#pragma once

#include <cstdint>
#include <vector>

#include "engine/core/Task.h"

namespace Zorvan {

// What a release changes of what older ones have left on the device.
struct Migrator {
  // The release, as StringExtensions::GetVersionCode tells it.
  std::int32_t VersionCode;
  Task<> (*ExecuteAsync)();
};

// Every migration that the app knows, the oldest release first.
std::vector<Migrator> AllMigrators();

}  // namespace Zorvan
