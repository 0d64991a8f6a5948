#include "app/karaoke/catalogue/KaraokeSongSelectView.h"

#include "app/karaoke/catalogue/KaraokeFreeModeTopSubView.h"
#include "app/karaoke/catalogue/KaraokeModeSelectSubView.h"
#include "app/karaoke/catalogue/KaraokeRankingModeTopSubView.h"

namespace Zorvan {

void KaraokeSongSelectView::AddPages(KaraokeSubViewPanel& panel) {
  panel.AddPage<KaraokeModeSelectSubView>();
  const auto add = [&](KaraokeSearchSongSubViewBase* page) {
    page->Init([this](const auto& song) { ReserveSong(song); },
               [this](const auto& test) { TestMic(test); });
  };
  add(panel.AddPage<KaraokeFreeModeTopSubView>());
  add(panel.AddPage<KaraokeRankingModeTopSubView>());
  AddArchivePages(panel);
}

}  // namespace Zorvan
