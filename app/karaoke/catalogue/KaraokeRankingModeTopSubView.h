#pragma once

#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/catalogue/KaraokeRankingListView.h"
#include "app/karaoke/catalogue/KaraokeSearchSongSubViewBase.h"

namespace Zorvan {

// Songs that are sung for a score; begins with those who lead this week.
class KaraokeRankingModeTopSubView : public KaraokeSearchSongSubViewBase {
 public:
  KaraokeContentSubViewType ContentViewType() const override {
    return KaraokeContentSubViewType::RankingTop;
  }
  Task<> OnShowAsync(Param viewParam) override;

 protected:
  bool IsRankingMode() const override { return true; }
  std::string TitleName() const override { return Texts::KaraokeRankingModeText(); }
  void OnCreate() override;

 private:
  ELEMENT(Text, _rankingCaption);
  ELEMENT(KaraokeRankingListView, _karaokeRankingList);
};

}  // namespace Zorvan
