#pragma once

#include <cstdint>
#include <string>

#include "engine/core/Callback.h"

namespace Zorvan {

// A row of the city's list of groups.
struct CityGroupScrollData {
  std::int32_t Id = 0;
  std::string GroupName;
  Callback<void(const CityGroupScrollData&)> OnSelect;

  bool operator==(const CityGroupScrollData&) const = default;
};

}  // namespace Zorvan
