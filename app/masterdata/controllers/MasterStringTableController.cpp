/*
 * Turns rows of the string table into text. TryGetValue reports a missing row as nullopt, while
 * the other two return an empty string, so only it tells a missing row from a blank text.
 */
#include "app/masterdata/controllers/MasterStringTableController.h"

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicTextController.h"

namespace Zorvan {

std::optional<std::string> MasterStringTableController::TryGetValue(const String& codeName) const {
  const MasterStringTable* text = Data().FirstOrNone(&MasterStringTable::CodeName, codeName);
  if (!text) return std::nullopt;
  return Localized(text->Japanese, text->English).Str();
}

std::string MasterStringTableController::GetTextByCodeName(const String& codeName) const {
  const std::optional<std::string> text = TryGetValue(codeName);
  if (!text) return {};
  // The text found above is only the fallback for when the basic texts have no entry of this name.
  return Manager.BasicText->TryGetValue(codeName).value_or(*text);
}

std::string MasterStringTableController::GetTextById(std::int32_t id) const {
  const MasterStringTable* text = GetRecordById(id);
  return text ? text->Japanese.Str() : std::string();
}

}  // namespace Zorvan
