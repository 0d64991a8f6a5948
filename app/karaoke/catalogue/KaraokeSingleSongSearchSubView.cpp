/*
 * Offers a short list of popular songs, one of songs the user has sung, and dialogs to find more.
 * A chosen song ends in SelectSong, which opens its page. The dialogs first store their state in
 * _dialogCache, and OnShowAsync hands the cached type to OpenDialog after the lists have loaded,
 * so a return from the song reopens the dialog. A dialog closed without a song clears the cache.
 */
#include "app/karaoke/catalogue/KaraokeSingleSongSearchSubView.h"

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/ops/karaoke/KaraokeSongRecords.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/catalogue/KaraokeSongPageParam.h"
#include "app/karaoke/catalogue/KaraokeSongRows.h"
#include "app/karaoke/catalogue/KaraokeSongSearchDialog.h"
#include "app/karaoke/roomview/KaraokeSubViewPanel.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

void KaraokeSingleSongSearchSubView::OnCreate() {
  KaraokeUIAnimationSubViewBase::OnCreate();
  LocalizedText::Show(_popularCaption, Texts::KaraokePopularSongsText);
  LocalizedText::Show(_historyCaption, Texts::KaraokeHistoryText);
  LocalizedText::Show(_noHistoryView, Texts::KaraokeNoHistoryText);
  _backButton->AddClickWithAnimation(
      [this] { SubViewPanel->BackViewTypeAsync(LifeToken()).Forget(); }, Se::Back);
  // Ties a button to a dialog; type is captured by value, as the handler runs long after this call
  // has ended.
  const auto leadTo = [this](Button* button, LocalizedText::CatalogueText label,
                             SongListDialogType type) {
    LocalizedText::Show(button->Label(), label);
    button->AddClickWithAnimation([this, type] { OpenDialog(type); }, Se::Select);
  };
  leadTo(_searchSongButton, Texts::KaraokeSearchSongText, SongListDialogType::SearchWord);
  leadTo(_popularSongsMoreButton, Texts::KaraokeMoreText, SongListDialogType::Popular);
  leadTo(_historySongsMoreButton, Texts::KaraokeMoreText, SongListDialogType::History);
  for (auto* list : {_popularSongListItems.Get(), _historySongListItems.Get()}) {
    list->Items.OnClickRow.AddListener(
        [this](const KaraokeSongListScrollData& row) { SelectSong(*row.KaraokeSong); });
  }
}

Task<> KaraokeSingleSongSearchSubView::OnShowAsync(Param) {
  const CancelToken token = LifeToken();
  NetworkClientKaraoke& network = NetworkClientKaraoke::Current();
  const auto popular = co_await network.GetKaraokeSongPopularityRankingAsync(SongsOfAKind, token);
  const auto sung = co_await network.GetKaraokeSongSingingHistoryAsync(SongsOfAKind, token);
  // Both answers are in before either list changes.
  _popularSongListItems->SetRows(KaraokeSongRows::Of(popular.Result));
  _historySongListItems->SetRows(KaraokeSongRows::Of(sung.History));
  const bool hasHistory = !_historySongListItems->Rows().empty();
  _noHistoryView->SetActive(!hasHistory);
  // Without history there is no fuller list to open, so the button is disabled and its label takes
  // the line color.
  _historySongsMoreButton->SetInteractable(hasHistory);
  const Theme& theme = Theme::Current();
  _historySongsMoreButton->Label()->SetColor(hasHistory ? theme.Accent : theme.Line);
  // The panel may have closed meanwhile.
  if (IsActiveAndEnabled()) OpenDialog(_dialogCache.Type);
}

// None is the type in a cleared cache, so on a first showing this opens nothing.
void KaraokeSingleSongSearchSubView::OpenDialog(SongListDialogType type) {
  if (type == SongListDialogType::SearchWord)
    SearchAsync().Forget();
  else if (type != SongListDialogType::None)
    ChooseFromListAsync(type).Forget();
}

Task<> KaraokeSingleSongSearchSubView::SearchAsync() {
  const auto answer = co_await KaraokeSongSearchDialog::OpenAsync(
      {.DefaultSearchWord = _dialogCache.SearchWord,
       .DefaultTab = _dialogCache.Tab,
       .HorizontalNormalizedPosition = _dialogCache.HorizontalNormalizedPosition,
       .FilterIds = _dialogCache.FilterIds},
      LifeToken());
  // Cleared once the dialog has read it, so that closing without a song leaves nothing to reopen.
  ClearDialogCache();
  if (!answer.KaraokeSong) co_return;
  // Stored before the page changes: a search for a word on the SingerName tab at position 0.4
  // comes back with all three.
  _dialogCache = {SongListDialogType::SearchWord, answer.HorizontalNormalizedPosition,
                  answer.SearchWord, answer.FilterIds, answer.Tab};
  SelectSong(*answer.KaraokeSong);
}

Task<> KaraokeSingleSongSearchSubView::ChooseFromListAsync(SongListDialogType type) {
  // Type is History or Popular here, as OpenDialog has taken out the other two.
  const bool isHistory = type == SongListDialogType::History;
  const auto answer = co_await KaraokeSongListDialog::OpenAsync(
      {.ViewType = isHistory ? KaraokeSongListViewType::History : KaraokeSongListViewType::Popular,
       .HorizontalNormalizedPos = isHistory ? _dialogCache.HorizontalNormalizedPosition : 0,
       .FilterIds = _dialogCache.FilterIds},
      LifeToken());
  if (!answer.KaraokeSong) {
    ClearDialogCache();
    co_return;
  }
  // Set field by field, as these dialogs have no search word or tab to store.
  _dialogCache.Type = type;
  _dialogCache.HorizontalNormalizedPosition = answer.HorizontalNormalizedPos;
  _dialogCache.FilterIds = answer.FilterIds;
  SelectSong(*answer.KaraokeSong);
}

// The song travels in a shared param, which the song page casts back to KaraokeSongPageParam in
// its OnShowAsync.
void KaraokeSingleSongSearchSubView::SelectSong(const MasterKaraokeSong& song) {
  SubViewPanel
      ->ShowViewTypeAsync(KaraokeContentSubViewType::SingleSongInfo,
                          std::make_shared<KaraokeSongPageParam>(song), LifeToken())
      .Forget();
}

}  // namespace Zorvan
