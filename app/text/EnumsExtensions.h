#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "app/api/ops/EnumSupportLanguage.h"
#include "engine/device/DeviceInfo.h"

namespace Zorvan {

enum class LiverAudioInputMode : std::int32_t { Default = 0, External = 1 };

enum class LiverInfoUserSortMode : std::int32_t {
  LastVisitAtAscending = 0,
  LastVisitAtDescending = 1,
  GiftAtAscending = 2,
  GiftAtDescending = 3,
  VisitCountAtAscending = 4,
  VisitCountAtDescending = 5
};

namespace EnumsExtensions {

// What the user reads for a value; empty for an unknown one.
std::string ToLabel(LiverAudioInputMode mode);
std::string ToLabel(LiverInfoUserSortMode mode);
// The language that the server keeps for the user; English when it keeps none.
SystemLanguage ToSystemLanguage(std::optional<EnumSupportLanguage> language);

}  // namespace EnumsExtensions

}  // namespace Zorvan
