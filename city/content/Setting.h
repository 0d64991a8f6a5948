#pragma once

#include <cstdint>
#include <string_view>

#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"

namespace Zorvan {

// A number that the operator tunes in masterBasic; what the app takes for it otherwise.
inline std::int64_t Setting(const CityContent& content, std::string_view name,
                            std::int64_t otherwise) {
  const auto* row = FindRow(content.Master().MasterBasic,
                            [&](const MasterBasic& row) { return row.Name == name; });
  return row ? static_cast<std::int64_t>(row->Value) : otherwise;
}

}  // namespace Zorvan
