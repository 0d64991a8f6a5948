/*
 * Finds texts by key in the master data, or picks between a Japanese and an English text given by
 * the caller.
 */
#include "app/text/LocalizeUtil.h"

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicTextController.h"
#include "app/masterdata/controllers/MasterStringTableController.h"

namespace Zorvan::LocalizeUtil {

std::string GetTextByMasterData(std::string_view key, std::string_view defaultText) {
  // Texts may be asked for before the master data is loaded; the default serves until then.
  if (!MasterDataManager::HasCurrent()) return std::string(defaultText);
  const MasterDataManager& master = MasterDataManager::Current();
  const String name = String::Borrow(key);
  // The basic texts win when both tables have the key.
  if (auto text = master.BasicText->TryGetValue(name)) return *text;
  if (auto text = master.StringTable->TryGetValue(name)) return *text;
  return std::string(defaultText);
}

std::string GetLocalizeText(std::string_view japanese, std::string_view english) {
  return Localized(String::Borrow(japanese), String::Borrow(english)).Str();
}

}  // namespace Zorvan::LocalizeUtil
