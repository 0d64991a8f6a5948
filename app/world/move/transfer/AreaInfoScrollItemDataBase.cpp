/*
 * Makes an area searchable by storing its id as digits and its localized name as key words. A
 * keyword matches when either contains it, so 12 finds area 120, and an empty keyword matches
 * every row.
 */
#include "app/world/move/transfer/AreaInfoScrollItemDataBase.h"

#include <algorithm>

#include "app/masterdata/controllers/MasterAreaController.h"

namespace Zorvan {

AreaInfoScrollItemDataBase::AreaInfoScrollItemDataBase(const MasterArea& area)
    : IsInteractable(area.DefaultSpawnPointId != 0),
      _area(&area),
      _keyWords{std::to_string(area.Id), MasterAreaExtensions::LocalizedName(area).Str()} {}

bool AreaInfoScrollItemDataBase::IsMatch(std::string_view keyword) const {
  return std::ranges::any_of(_keyWords, [keyword](const std::string& word) {
    return word.find(keyword) != std::string::npos;
  });
}

}  // namespace Zorvan
