#pragma once

#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/catalogue/KaraokeSearchSongSubViewBase.h"
#include "app/karaoke/catalogue/KaraokeSongPageParam.h"

namespace Zorvan {

// Any song just for fun; begins with the popular ones, or at the song of a KaraokeSongPageParam.
class KaraokeFreeModeTopSubView : public KaraokeSearchSongSubViewBase {
 public:
  static constexpr int PopularSongs = 20;

  KaraokeContentSubViewType ContentViewType() const override {
    return KaraokeContentSubViewType::FreeTop;
  }
  Task<> OnShowAsync(Param viewParam) override;
  bool GoBackWithin() override;

 protected:
  bool IsRankingMode() const override { return false; }
  std::string TitleName() const override { return Texts::KaraokeFreeModeText(); }
  void OnCreate() override;

 private:
  std::shared_ptr<const KaraokeSongPageParam> _param;

  ELEMENT(Text, _popularCaption);
  ELEMENT(LoopList<KaraokeSongListItem>, _popularSongScroll);
};

}  // namespace Zorvan
