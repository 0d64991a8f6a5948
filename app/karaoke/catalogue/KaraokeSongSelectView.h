#pragma once

#include "app/karaoke/catalogue/KaraokeSongSelectViewBase.h"

namespace Zorvan {

// Where the members of a shared room choose their songs.
class KaraokeSongSelectView : public KaraokeSongSelectViewBase {
 protected:
  KaraokeContentSubViewType DefaultSubViewType() const override {
    return KaraokeContentSubViewType::ModeSelectTop;
  }
  KaraokeContentSubViewType SongSubViewType() const override {
    return KaraokeContentSubViewType::FreeTop;
  }
  void AddPages(KaraokeSubViewPanel& panel) override;
};

}  // namespace Zorvan
