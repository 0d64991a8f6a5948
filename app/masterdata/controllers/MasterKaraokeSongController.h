#pragma once

#include <string_view>
#include <vector>

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/KaraokeTables.h"

namespace Zorvan {

// The tabs of a song search. SubmitterName is only that of recordings.
enum class KaraokeSongSearchTabType : std::int32_t {
  None = 0,
  Anything = 1,
  SingerName = 2,
  SongName = 3,
  SubmitterName = 4
};

class MasterKaraokeSongController : public MasterController<MasterKaraokeSong> {
 public:
  using MasterController::MasterController;
  using Songs = std::vector<const MasterKaraokeSong*>;

  // What can be sung today, by its reading and then by the singer's.
  Songs GetOpenSongs() const;

  struct Matches {
    Songs Songs;
    // One song for each singer that was found, only for Anything.
    MasterKaraokeSongController::Songs Singers;
  };
  // What a word finds among the songs that can be sung today, in the order of GetOpenSongs; singers
  // by their own reading. Case, width and the kind of kana make no difference.
  Matches GetDataList(KaraokeSongSearchTabType type, std::string_view inputWord) const;
};

struct KaraokeSongUtility {
  // Whether any of the filters fits.
  static bool IsContainsFilter(const MasterKaraokeSong& song,
                               const std::vector<int32_t>& filterIds);
};

}  // namespace Zorvan
