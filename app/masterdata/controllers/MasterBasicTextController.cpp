/*
 * Looks up named texts in the user's language and reads some of them as dates or terms.
 * TryGetValue is the base of the single lookups, and a failed parse is treated like a missing row.
 * Only the prefix search walks the table by itself.
 */
#include "app/masterdata/controllers/MasterBasicTextController.h"

#include "app/masterdata/Localized.h"

namespace Zorvan {

std::optional<std::string> MasterBasicTextController::TryGetValue(const String& key) const {
  const MasterBasicText* text = Data().FirstOrNone(&MasterBasicText::Name, key);
  if (!text) return std::nullopt;
  return Localized(text->Value, text->ValueEn).Str();
}

DateTime MasterBasicTextController::GetDateTime(const String& key, DateTime defaultValue) const {
  const std::optional<std::string> text = TryGetValue(key);
  const std::optional<DateTime> value = text ? DateTime::Parse(*text) : std::nullopt;
  // Cuts the default down to its second, so 12:00:05.700 becomes 12:00:05. A date from the table
  // is not cut.
  return value.value_or(
      DateTime(defaultValue.Ticks() - defaultValue.Ticks() % TimeSpan::PerSecond));
}

Term MasterBasicTextController::GetTerm(const String& openKey, const String& closeKey) const {
  const std::optional<DateTime> openAt = DateTime::Parse(GetText(openKey, ""));
  const std::optional<DateTime> closeAt = DateTime::Parse(GetText(closeKey, ""));
  // Both ends must parse; one good date alone is dropped, and the term lies at the far end of
  // time.
  if (openAt && closeAt) return {*openAt, *closeAt};
  return {DateTime::MaxValue(), DateTime::MaxValue()};
}

Rows<String> MasterBasicTextController::GetRecordsByPrefix(const std::string& prefix) const {
  // Captures the prefix by value, so the walk does not depend on the caller's string. The language
  // is chosen inside, when the walk runs.
  return Rows<String>([this, prefix](const Rows<String>::Visitor& visitor) {
    const auto column = IsJapaneseChosen() ? &MasterBasicText::Value : &MasterBasicText::ValueEn;
    Data()
        .Where([&](const MasterBasicText* text) { return text->Name.View().starts_with(prefix); })
        .Select(column)
        .Walk(visitor);
  });
}

// The built-in question is Japanese whatever the language, and shows only where the row is
// missing.
std::string MasterBasicTextController::KaraokeSingleRoomMoveText() const {
  return GetText("KARAOKE_RECORDINGROOM_MOVE_TEXT",
                 "ひとりで歌う用のカラオケルームに\n移動しますか？");
}

}  // namespace Zorvan
