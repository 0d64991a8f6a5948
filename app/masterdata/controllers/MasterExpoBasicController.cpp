/*
 * Reads the Expo's settings from a table of names and text values. GetText does each lookup, and
 * the other methods turn its text into a number, a term or a choice by language.
 */
#include "app/masterdata/controllers/MasterExpoBasicController.h"

#include "app/core/util/StringExtensions.h"
#include "app/masterdata/Localized.h"

namespace Zorvan {

std::string MasterExpoBasicController::GetText(std::string_view key) const {
  const MasterExpoBasic* row =
      Data().Where([&](const MasterExpoBasic* one) { return one->Key == key; }).FirstOrNone();
  return row ? row->Value.Str() : "";
}

std::int32_t MasterExpoBasicController::GetNumber(std::string_view key) const {
  // The 0 is what unreadable text falls back to, which includes the empty text of a missing row.
  return StringExtensions::ToInt32(GetText(key), 0);
}

Term MasterExpoBasicController::GetOpenTerm() const {
  const auto openAt = DateTime::Parse(GetText("expo_open_at"));
  const auto closeAt = DateTime::Parse(GetText("expo_close_at"));
  // One missing or unreadable end is enough: a term from the highest date to the highest date
  // stays closed.
  if (!openAt || !closeAt) return Term(DateTime::MaxValue(), DateTime::MaxValue());
  return Term(*openAt, *closeAt);
}

std::string MasterExpoBasicController::GetTutorialMovieAssetId() const {
  // Both rows are read so that Localized can choose between them. The strings live only in this
  // method, so the result is a string of its own.
  const String japanese = GetText("expo_tutorial_movie_asset");
  const String english = GetText("expo_tutorial_movie_asset_en");
  return Localized(japanese, english).Str();
}

std::string MasterExpoBasicController::GetDeepLinkDialogMessage() const {
  return GetText(IsJapaneseChosen() ? "expo_deeplink_dialog_message"
                                    : "expo_deeplink_dialog_message_en");
}

}  // namespace Zorvan
