/*
 * Shows the rows of a ranking, or a notice when there are none, and can scroll to the user's own
 * row.
 */
#include "app/karaoke/catalogue/KaraokeRankingListView.h"

#include <algorithm>

#include "app/core/util/StringExtensions.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/masterdata/tables/KaraokeTables.h"
#include "app/ui/lists/ListNotice.h"

namespace Zorvan {

void KaraokeRankingListView::Show(std::vector<KaraokeRankingScrollData> rankingDataList,
                                  const std::string& rankingPeriod) {
  // Asked before the rows are moved into the list, as the vector can't be relied on to tell
  // afterwards.
  const bool isEmpty = rankingDataList.empty();
  // Only a ranking that is over needs its term, and none of these is.
  _rankTermText->SetText(rankingPeriod);
  _rankTermText->SetActive(false);
  _scroll->Refill(std::move(rankingDataList));
  ListNotice::Show(_scroll->Owner(), isEmpty ? ListState::Empty : ListState::Filled,
                   {Texts::KaraokeNoRankingText, "crown"});
}

// Searches the rows that Show has put in, so it has to come after it. A user at index 5 brings the
// list to index 4; without an own row it stays where it is.
void KaraokeRankingListView::ShowOwnPlace() {
  const auto& rows = _scroll->Rows();
  const auto own = std::ranges::find(rows, true, &KaraokeRankingScrollData::IsMe);
  if (own != rows.end()) _scroll->ScrollTo(static_cast<int>(own - rows.begin()) - 1);
}

std::string KaraokeRankingListView::PeriodText(const MasterKaraokeRanking& ranking) {
  return StringExtensions::Format("{0:yyyy/MM/dd}～{1:yyyy/MM/dd}",
                                  {ranking.OpenAt, ranking.CloseAt});
}

}  // namespace Zorvan
