#pragma once

#include "app/karaoke/archivelists/KaraokeArchiveListCarouselCell.h"
#include "app/karaoke/archivelists/KaraokeArchivePageBase.h"
#include "app/ui/lists/Carousel.h"
#include "app/ui/tabs/TabPages.h"
#include "app/ui/tabs/TabToggle.h"

namespace Zorvan {

// Who leads this week's rankings of recordings, and the first places of one of them.
class KaraokeArchiveTabSongSearchSubView : public KaraokeArchivePageBase {
 public:
  static constexpr int FirstPlaces = 6;

  KaraokeContentSubViewType ContentViewType() const override {
    return KaraokeContentSubViewType::ArchiveTab;
  }
  Task<> OnShowAsync(Param viewParam) override;

 protected:
  void OnCreate() override;

 private:
  Task<> SetupCarouselAsync();

  // The ranking that the user chose last stays.
  TabPages* _tabs = nullptr;

  ELEMENT(Carousel<KaraokeArchiveListCarouselCell>, _carouselView);
  ELEMENT(TabToggle, _scoreToggle);
  ELEMENT(TabToggle, _viewToggle);
  ELEMENT(TabToggle, _favoriteToggle);
  ELEMENT(KaraokeArchiveRankingList, _viewCountSongListItems);
  ELEMENT(Button, _viewCountMoreButton);
};

}  // namespace Zorvan
