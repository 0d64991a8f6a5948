/*
 * Lists sung or popular songs in a dialog that can be filtered, and returns the picked song with
 * the scroll position and filters. _allDataList keeps the full load, and a filter change picks
 * from it afresh without another request. KeepResult runs again after scrolling, filtering and
 * picking, so that the result is current when the dialog closes.
 */
#include "app/karaoke/catalogue/KaraokeSongListDialog.h"

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/ops/karaoke/KaraokeSongRecords.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/catalogue/KaraokeSongRows.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicController.h"

namespace Zorvan {

void KaraokeSongListDialog::Initialize(const Argument& argument) {
  _viewType = argument.ViewType;
  const bool isHistory = _viewType == KaraokeSongListViewType::History;
  _karaokeFilter->Init(argument.FilterIds);
  _karaokeFilter->OnChanged.AddListener([this] {
    ShowRows(KaraokeSongRows::Filter(_allDataList, _karaokeFilter->FilterIds()));
    // After ShowRows, so that the position kept is that of the new rows.
    KeepResult(nullptr);
  });
  List().Items.Template = "KaraokeSongCard";
  List().OnScrolled.AddListener([this](float) { KeepResult(nullptr); });
  List().ItemSelectObservable().Subscribe(this, [this](const auto& row) {
    // Set before Close, since the other calls keep a null song, which callers take as no choice.
    KeepResult(row.KaraokeSong);
    Close();
  });
  // Needs the filter set up above, whose ids it reads; gives a result even if nothing is touched.
  KeepResult(nullptr);
  BeginList(isHistory ? Texts::KaraokeHistoryText() : Texts::KaraokePopularSongsText(),
            // On pale ground.
            isHistory ? Color::Rgb(0x8a3fc9) : Color::Rgb(0x0a7398),
            {isHistory ? Texts::KaraokeNoHistoryText : Texts::KaraokeNoSongText, "music"},
            argument.HorizontalNormalizedPos);
}

Task<KaraokeSongListDialog::Rows> KaraokeSongListDialog::LoadScrollDataAsync(CancelToken token) {
  if (_viewType == KaraokeSongListViewType::History) {
    const auto answer =
        co_await NetworkClientKaraoke::Current().GetKaraokeSongSingingHistoryAsync(MostSung, token);
    _allDataList = KaraokeSongRows::Of(answer.History);
  } else {
    const auto answer =
        co_await NetworkClientKaraoke::Current().GetKaraokeSongPopularityRankingAsync(
            MasterDataManager::Current().Basic->KaraokePopularSongNumber(), token);
    _allDataList = KaraokeSongRows::Of(answer.Result);
  }
  // Filters carried over in the argument apply to the first rows too.
  co_return KaraokeSongRows::Filter(_allDataList, _karaokeFilter->FilterIds());
}

// However the dialog is closed, its caller can open it again where it was.
void KaraokeSongListDialog::KeepResult(const MasterKaraokeSong* song) {
  SetResult({.KaraokeSong = song,
             .HorizontalNormalizedPos = List().HorizontalPosition(),
             .FilterIds = _karaokeFilter->FilterIds()});
}

}  // namespace Zorvan
