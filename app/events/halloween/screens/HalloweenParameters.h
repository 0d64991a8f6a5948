#pragma once

#include <cstdint>
#include <string_view>

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterHalloween2023IngameParameterController.h"

namespace Zorvan {

// What the screens show of a round's settings. One that is missing counts as 0: a screen never
// fails for it.
struct HalloweenParameters {
  static std::int32_t GetParamData(std::string_view key) {
    const MasterHalloween2023IngameParameter* row =
        MasterDataManager::Current().Halloween2023IngameParameter->GetValue(key);
    return row ? row->Value : 0;
  }
};

}  // namespace Zorvan
