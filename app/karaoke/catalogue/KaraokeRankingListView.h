#pragma once

#include "app/karaoke/catalogue/KaraokeRankingListItem.h"
#include "app/ui/lists/LoopList.h"

namespace Zorvan {

struct MasterKaraokeRanking;

// Places of a ranking with the songs that were sung for them.
class KaraokeRankingListView : public Component {
 public:
  void Show(std::vector<KaraokeRankingScrollData> rankingDataList,
            const std::string& rankingPeriod);
  // Brings the user's own place into view, with the one above it.
  void ShowOwnPlace();
  // The rows that are tapped; without a listener they are none to tap.
  Stream<KaraokeRankingScrollData>& OnSelect() { return _scroll->ItemSelectObservable(); }

  // "2026/12/21～2026/12/27"
  static std::string PeriodText(const MasterKaraokeRanking& ranking);

 private:
  ELEMENT(Text, _rankTermText);
  ELEMENT(LoopList<KaraokeRankingListItem>, _scroll);
};

}  // namespace Zorvan
