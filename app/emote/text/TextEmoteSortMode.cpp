/*
 * Orders a list of phrases by up to three passes, each of which keeps the order of the one before
 * among equals. Text order is the base, recent use may override it, and new phrases go to the
 * front last of all.
 */
#include "app/emote/text/TextEmoteSortMode.h"

#include <algorithm>

#include "app/api/ops/textemote/Text2EmoteRecords.h"
#include "app/emote/EmoteTexts.h"
#include "app/user/TextEmoteUtil.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

std::string TextEmoteSortModeExtensions::GetName(TextEmoteSortMode mode) {
  return mode == TextEmoteSortMode::Default ? Texts::DefaultOrderText()
                                            : Texts::MostRecentlyUsedText();
}

std::vector<Text2EmoteDetail> TextEmoteSortModeExtensions::Sort(
    TextEmoteSortMode mode, std::vector<Text2EmoteDetail> dataList) {
  std::ranges::stable_sort(dataList, [](const Text2EmoteDetail& a, const Text2EmoteDetail& b) {
    return Utf8::Compare(std::string(a.Value), std::string(b.Value)) < 0;
  });
  if (mode == TextEmoteSortMode::RecentUsed) {
    const std::vector<std::string> recent = TextEmoteUtil::recentUsedTemoteIds();
    // The key is the distance from the end of the recent ids, so the last one leads. With recent
    // ids 3 and 7, phrase 7 gets 0, phrase 3 gets 1, and all others get 2, staying in text order
    // behind them.
    std::ranges::stable_sort(dataList, {}, [&](const Text2EmoteDetail& detail) {
      return std::find(recent.rbegin(), recent.rend(), detail.Id.ToString()) - recent.rbegin();
    });
  }
  // This must come last, or the pass by recent use would scatter the new phrases again.
  std::ranges::stable_partition(dataList, Text2EmoteDetailExtensions::IsNew);
  return dataList;
}

}  // namespace Zorvan
