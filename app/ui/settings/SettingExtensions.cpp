/*
 * Picks out the registered rows that belong in one section and that this user may see.
 */
#include "app/ui/settings/SettingExtensions.h"

#include <algorithm>

#include "engine/core/AppStatic.h"

namespace Zorvan {

SettingExtensions& SettingExtensions::Current() {
  static const AppStatic<SettingExtensions> extensions;
  return *extensions;
}

std::vector<SettingExtensions::RowToAdd> SettingExtensions::RowsOf(SettingSection section) const {
  std::vector<RowToAdd> rows;
  std::ranges::copy_if(_rows, std::back_inserter(rows), [=](const RowToAdd& row) {
    return row.Section == section && (!row.IsShown || row.IsShown());
  });
  // Stable, so rows with an equal Place keep the order in which the features added them.
  std::ranges::stable_sort(rows, {}, &RowToAdd::Place);
  return rows;
}

}  // namespace Zorvan
