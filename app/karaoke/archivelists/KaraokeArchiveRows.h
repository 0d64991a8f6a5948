#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "app/karaoke/catalogue/KaraokeSongListDialogBase.h"
#include "engine/core/Cancel.h"
#include "engine/record/List.h"

namespace Zorvan {

struct KaraokeArchiveSearchResponseResult;
struct MasterKaraokeSong;

// Somebody's recording in a list, and what it counts there.
struct KaraokeArchiveListDialogListData {
  // 0 in what a search finds.
  int Rank = 0;
  // Views, likes or votes; a score divided by the scale.
  std::int64_t Count = 0;
  std::int32_t Scale = 0;
  std::string UserId, CharacterId, CharacterName, IconPath;
  KaraokeSongListViewType ViewType = KaraokeSongListViewType::None;
  const MasterKaraokeSong* KaraokeSong = nullptr;
  std::string KaraokeArchiveRecordId;

  bool operator==(const KaraokeArchiveListDialogListData&) const = default;
  std::string CountText() const;
};

// The rows of the lists of recordings, without those whose song the catalogue no longer has.
struct KaraokeArchiveRows {
  using Rows = std::vector<KaraokeArchiveListDialogListData>;

  // This week's first ones. None between two rankings.
  static Task<Rows> LoadRankingAsync(KaraokeSongListViewType viewType, int limit,
                                     CancelToken token);
  // The first of each ranking; without a song where nobody leads.
  static Task<Rows> LoadLeadersAsync(CancelToken token);
  static Rows Of(const List<KaraokeArchiveSearchResponseResult>& found);
};

}  // namespace Zorvan
