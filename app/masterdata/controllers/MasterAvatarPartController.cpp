/*
 * Holds the parts of the wearable helpers that need no template: splitting id columns and asking
 * the initial item table.
 */
#include "app/masterdata/controllers/MasterAvatarPartController.h"

#include "app/core/util/StringExtensions.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterInitialItemController.h"

namespace Zorvan {

std::vector<std::string> MasterAvatarPartExtensions::SplitIds(std::string_view column) {
  if (column.empty()) return {};
  // A column of "12#34" gives "12" and "34", still as text.
  return StringExtensions::Split(column, '#');
}

bool MasterAvatarPartExtensions::IsInitialItem(std::int32_t itemId) {
  return MasterDataManager::Current().InitialItem->IsInitialItem(itemId);
}

}  // namespace Zorvan
