/*
 * Maps enum values to label texts, and the user's stored language to a system language. The labels
 * are looked up on each call, so a caller that keeps one has to ask again after a language change.
 */
#include "app/text/EnumsExtensions.h"

#include "app/text/LocalizedTextList.h"

namespace Zorvan::EnumsExtensions {

std::string ToLabel(LiverAudioInputMode mode) {
  switch (mode) {
    case LiverAudioInputMode::Default: return Texts::DefaultText();
    case LiverAudioInputMode::External: return Texts::LiveModeText();
  }
  // Reached only by a number outside the enum, for instance one cast from stored data.
  return "";
}

std::string ToLabel(LiverInfoUserSortMode mode) {
  switch (mode) {
    case LiverInfoUserSortMode::LastVisitAtAscending: return Texts::LastVisitAtAscendingText();
    case LiverInfoUserSortMode::LastVisitAtDescending: return Texts::LastVisitAtDescendingText();
    case LiverInfoUserSortMode::GiftAtAscending: return Texts::GiftAtAscendingText();
    case LiverInfoUserSortMode::GiftAtDescending: return Texts::GiftAtDescendingText();
    case LiverInfoUserSortMode::VisitCountAtAscending: return Texts::VisitCountAtAscendingText();
    case LiverInfoUserSortMode::VisitCountAtDescending: return Texts::VisitCountAtDescendingText();
  }
  return "";
}

SystemLanguage ToSystemLanguage(std::optional<EnumSupportLanguage> language) {
  // An empty optional equals no language, so it takes the English branch, as does every language
  // other than ja.
  return language == EnumSupportLanguage::ja ? SystemLanguage::Japanese : SystemLanguage::English;
}

}  // namespace Zorvan::EnumsExtensions
