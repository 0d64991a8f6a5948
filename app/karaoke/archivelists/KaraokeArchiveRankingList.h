#pragma once

#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/archivelists/KaraokeArchiveListDialogListItem.h"
#include "app/ui/lists/PagedList.h"

namespace Zorvan {

// The first places of one of this week's rankings.
class KaraokeArchiveRankingList : public PagedList<KaraokeArchiveListDialogListItem> {
 public:
  // Anew each time. What another ranking has shown goes at once.
  void Show(KaraokeSongListViewType viewType, int limit) {
    _viewType = viewType;
    NothingHere = {Texts::KaraokeNoArchivesText, "music"};
    if (!Rows().empty()) Remove([](const Row&) { return true; });
    Open(WholeList, [viewType, limit](int, int, CancelToken token) {
      return KaraokeArchiveRows::LoadRankingAsync(viewType, limit, token);
    });
  }
  KaraokeSongListViewType ViewType() const { return _viewType; }

 private:
  KaraokeSongListViewType _viewType = KaraokeSongListViewType::None;
};

}  // namespace Zorvan
