#pragma once

#include "app/karaoke/catalogue/KaraokeSongSelectViewBase.h"

namespace Zorvan {

// Where the songs of the room for one are chosen.
class KaraokeSingleSongSelectView : public KaraokeSongSelectViewBase {
 protected:
  KaraokeContentSubViewType DefaultSubViewType() const override {
    return KaraokeContentSubViewType::SingleModeSelectTop;
  }
  KaraokeContentSubViewType SongSubViewType() const override {
    return KaraokeContentSubViewType::SingleSongInfo;
  }
  void AddPages(KaraokeSubViewPanel& panel) override;
};

}  // namespace Zorvan
