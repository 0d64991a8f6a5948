#pragma once

#include "app/karaoke/archivelists/KaraokeArchivePageBase.h"

namespace Zorvan {

// The recordings that are watched and liked most. No menu leads here; a screen can open it by its
// type.
class KaraokeArchiveSongSearchSubView : public KaraokeArchivePageBase {
 public:
  static constexpr int FirstPlaces = 3;

  KaraokeContentSubViewType ContentViewType() const override {
    return KaraokeContentSubViewType::Archive;
  }
  Task<> OnShowAsync(Param viewParam) override;

 protected:
  void OnCreate() override;

 private:
  ELEMENT(Text, _viewCountCaption);
  ELEMENT(Button, _viewCountMoreButton);
  ELEMENT(KaraokeArchiveRankingList, _viewCountSongListItems);
  ELEMENT(Text, _highlyRatedCaption);
  ELEMENT(Button, _highlyRatedCountMoreButton);
  ELEMENT(KaraokeArchiveRankingList, _highlyRatedCountSongListItems);
};

}  // namespace Zorvan
