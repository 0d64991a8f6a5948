/*
 * Shows the leaders of all rankings in a carousel and, below one set of tabs, the first places of
 * the chosen ranking. The tabs share a single list, which each tab's action reloads with its own
 * type.
 */
#include "app/karaoke/archivelists/KaraokeArchiveTabSongSearchSubView.h"

#include "app/karaoke/KaraokeTexts.h"

namespace Zorvan {

void KaraokeArchiveTabSongSearchSubView::OnCreate() {
  KaraokeArchivePageBase::OnCreate();
  const auto choose = [this](KaraokeSongListViewType viewType) {
    return [this, viewType] { _viewCountSongListItems->Show(viewType, FirstPlaces); };
  };
  _tabs = TabPages::Create(
      _viewCountSongListItems->Owner(),
      {{_scoreToggle, Texts::KaraokeScoreText, nullptr, choose(KaraokeSongListViewType::Score)},
       {_viewToggle, Texts::KaraokeViewsText, nullptr, choose(KaraokeSongListViewType::View)},
       {_favoriteToggle, Texts::KaraokeSupportText, nullptr,
        choose(KaraokeSongListViewType::Favorite)}},
      0);
  _carouselView->Items.OnClickRow.AddListener([this](const auto& leader) {
    // A placeholder row has no recording to offer, so a tap on it makes no sound and opens
    // nothing.
    if (!leader.KaraokeSong) return;
    PlaySe(Se::Ok);
    OnClickListItem(leader);
  });
  SetUpList(_viewCountSongListItems, _viewCountMoreButton);
}

Task<> KaraokeArchiveTabSongSearchSubView::OnShowAsync(Param) {
  // Not awaited, so the list below need not wait for the leaders.
  SetupCarouselAsync().Forget();
  // Selecting the tab is what loads the list. A negative index becomes 0, the score tab; 2 stays
  // 2.
  _tabs->Select(std::max(_tabs->Selected(), 0));
  ShowTips();
  co_return;
}

Task<> KaraokeArchiveTabSongSearchSubView::SetupCarouselAsync() {
  _carouselView->SetRows(co_await KaraokeArchiveRows::LoadLeadersAsync(LifeToken()));
}

}  // namespace Zorvan
