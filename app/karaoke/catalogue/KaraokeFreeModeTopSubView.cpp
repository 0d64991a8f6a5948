/*
 * Offers popular songs on top of the common song search, and can open straight at one song that
 * the caller hands over. In that case the caller may also decide where the back key leads.
 */
#include "app/karaoke/catalogue/KaraokeFreeModeTopSubView.h"

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/ops/karaoke/KaraokeSongRecords.h"
#include "app/karaoke/catalogue/KaraokeSongRows.h"

namespace Zorvan {

void KaraokeFreeModeTopSubView::OnCreate() {
  KaraokeSearchSongSubViewBase::OnCreate();
  LocalizedText::Show(_popularCaption, Texts::KaraokePopularSongsText);
  _popularSongScroll->ItemSelectObservable().Subscribe(
      this, [this](const auto& row) { ShowSongInfo(*row.KaraokeSong); });
}

Task<> KaraokeFreeModeTopSubView::OnShowAsync(Param viewParam) {
  co_await KaraokeSearchSongSubViewBase::OnShowAsync(viewParam);
  // Another kind of param, or none, gives null, which also drops the param of an earlier showing.
  _param = std::dynamic_pointer_cast<const KaraokeSongPageParam>(viewParam);
  // Comes before the request, so the song needn't wait for the popular ones.
  if (_param) BeginAtSongInfo(*_param->KaraokeSong);
  const auto popular =
      co_await NetworkClientKaraoke::Current().GetKaraokeSongPopularityRankingAsync(PopularSongs,
                                                                                    LifeToken());
  _popularSongScroll->Refill(KaraokeSongRows::Of(popular.Result));
}

bool KaraokeFreeModeTopSubView::GoBackWithin() {
  if (!_param || !_param->BackKeyAction) return KaraokeSearchSongSubViewBase::GoBackWithin();
  _param->BackKeyAction();
  return true;
}

}  // namespace Zorvan
