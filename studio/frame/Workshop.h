#pragma once

#include <filesystem>
#include <ostream>
#include <string>
#include <vector>

#include "studio/frame/Work.h"

namespace Zorvan::Studio {

struct WorkshopPlan {
  std::vector<WorkOrder> Orders;
  std::filesystem::path Sources;  // the root of the project
  std::filesystem::path Folder;
  // Only the works whose name this regular expression is found in, and what they come after.
  std::string Filter;
  // A source that is younger is not what this program was built from, and vouches for nothing.
  std::filesystem::file_time_type BuiltAt = std::filesystem::file_time_type::max();
  // See ArtCache.
  std::filesystem::path Cache = {};
};

// Makes what has changed, on all cores. A work that fails keeps its old files and stops only those
// that come after it; the answer is whether none failed.
bool RunWorkshop(const WorkshopPlan& plan, std::ostream& log);

}  // namespace Zorvan::Studio
