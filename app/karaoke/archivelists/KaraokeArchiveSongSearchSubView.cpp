/*
 * Shows two short rankings side by side in code, by views and by likes, each with its own button
 * to the whole list.
 */
#include "app/karaoke/archivelists/KaraokeArchiveSongSearchSubView.h"

#include "app/karaoke/KaraokeTexts.h"

namespace Zorvan {

void KaraokeArchiveSongSearchSubView::OnCreate() {
  KaraokeArchivePageBase::OnCreate();
  LocalizedText::Show(_viewCountCaption, Texts::KaraokeViewRankingText);
  LocalizedText::Show(_highlyRatedCaption, Texts::KaraokeLikeRankingText);
  SetUpList(_viewCountSongListItems, _viewCountMoreButton);
  SetUpList(_highlyRatedCountSongListItems, _highlyRatedCountMoreButton);
}

Task<> KaraokeArchiveSongSearchSubView::OnShowAsync(Param) {
  // Both lists load anew whenever the page is shown, and each request runs for its own list.
  _viewCountSongListItems->Show(KaraokeSongListViewType::ViewCount, FirstPlaces);
  _highlyRatedCountSongListItems->Show(KaraokeSongListViewType::HighlyRated, FirstPlaces);
  ShowTips();
  co_return;
}

}  // namespace Zorvan
