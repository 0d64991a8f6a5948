#include "app/masterdata/controllers/MasterTalkThemeController.h"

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
  if (themes.IsAbsent()) return {};
  std::vector<std::string> texts;
  std::string_view rest = themes;
  for (std::size_t comma; (comma = rest.find(',')) != rest.npos; rest.remove_prefix(comma + 1)) {
    texts.emplace_back(rest.substr(0, comma));
  }
  texts.emplace_back(rest);
  return texts;
}

}  // namespace Zorvan
