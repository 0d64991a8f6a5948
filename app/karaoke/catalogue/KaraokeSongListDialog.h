#pragma once

#include "app/karaoke/catalogue/KaraokeFilterButton.h"
#include "app/karaoke/catalogue/KaraokeSongListDialogBase.h"
#include "app/karaoke/catalogue/KaraokeSongListItem.h"

namespace Zorvan {

// The popular songs, or those that the user has sung.
class KaraokeSongListDialog
    : public KaraokeSongListDialogBase<KaraokeSongListDialog, KaraokeSongListItem> {
 public:
  static constexpr int MostSung = 100;

  struct Argument {
    KaraokeSongListViewType ViewType = KaraokeSongListViewType::Popular;
    float HorizontalNormalizedPos = 0;
    std::vector<std::int32_t> FilterIds;
  };
  // Without a song when the user chose none.
  struct Result {
    const MasterKaraokeSong* KaraokeSong = nullptr;
    float HorizontalNormalizedPos = 0;
    std::vector<std::int32_t> FilterIds;
  };

 protected:
  void Initialize(const Argument& argument);
  Task<Rows> LoadScrollDataAsync(CancelToken token) override;

 private:
  void KeepResult(const MasterKaraokeSong* song);

  KaraokeSongListViewType _viewType{};
  Rows _allDataList;

  ELEMENT(KaraokeFilterButton, _karaokeFilter);
};

}  // namespace Zorvan
