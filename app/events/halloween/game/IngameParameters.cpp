/*
 * Looks up a setting of the round in the current master data, and treats a missing key as an error
 * instead of falling back to a default.
 */
#include "app/events/halloween/game/IngameParameters.h"

#include <stdexcept>
#include <string>

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterHalloween2023IngameParameterController.h"

namespace Zorvan {

std::int32_t IngameParameters::Get(std::string_view key) {
  const auto* row = MasterDataManager::Current().Halloween2023IngameParameter->GetValue(key);
  if (!row) throw std::runtime_error("no setting of the round is called " + std::string(key));
  return row->Value;
}

}  // namespace Zorvan
