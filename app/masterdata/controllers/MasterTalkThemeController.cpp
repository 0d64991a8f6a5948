/*
 * Follows a talk theme to the open row of its group and splits that row's localized,
 * comma-separated text into single entries.
 */
#include "app/masterdata/controllers/MasterTalkThemeController.h"

#include "app/core/util/StringExtensions.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterTalkThemeGroupController.h"

namespace Zorvan {

const MasterTalkThemeGroup* MasterTalkThemeExtensions::TalkThemeGroups(
    const MasterTalkTheme& theme) {
  return MasterDataManager::Current().TalkThemeGroup->GetRecordByGroupIdWhereOpen(
      theme.ThemeGroupId);
}

std::vector<std::string> MasterTalkThemeExtensions::TalkThemeTexts(const MasterTalkTheme& theme) {
  const MasterTalkThemeGroup* group = TalkThemeGroups(theme);
  if (!group) return {};
  const String& themes = MasterTalkThemeGroupExtensions::LocalizedTalkTheme(*group);
  // A group without text in the chosen language yields no entries and never reaches Split.
  if (themes.IsAbsent()) return {};
  return StringExtensions::Split(themes, ',');
}

}  // namespace Zorvan
