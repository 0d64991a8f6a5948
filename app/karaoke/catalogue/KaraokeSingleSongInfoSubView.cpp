/*
 * Shows one song with ways to reserve it, test the microphone, and open its archives, ranking or
 * lyrics. OnShowAsync takes the song from the page param and puts it into _songInfoView, which
 * then holds the current song that the buttons and the title read. The lyrics replace _infoPage by
 * a slide, and the back button closes them before it leaves the page.
 */
#include "app/karaoke/catalogue/KaraokeSingleSongInfoSubView.h"

#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/archivelists/KaraokeArchiveSongSearchDialog.h"
#include "app/karaoke/catalogue/KaraokeSongRankingListDialog.h"
#include "app/karaoke/catalogue/KaraokeSongSearchDialog.h"
#include "app/karaoke/roomview/KaraokeSubViewPanel.h"

namespace Zorvan {

void KaraokeSingleSongInfoSubView::Init(Actions actions) {
  // The whole set is kept, as the archive and ranking buttons read SelectArchive from it when they
  // are pressed.
  _actions = std::move(actions);
  _songInfoView->Init(
      {.ReserveSong = _actions.ReserveSong,
       .TestMic = _actions.TestMic,
       .ShowLyrics =
           [this](const auto& song) {
             _songLyricView->LoadLyricsAsync(song).Forget();
             ShowLyricsAsync(true).Forget();
           },
       .SearchSinger = [this](const auto& song) { SearchSingerAsync(song).Forget(); }});
}

void KaraokeSingleSongInfoSubView::OnCreate() {
  KaraokeUIAnimationSubViewBase::OnCreate();
  _songInfoView->HideKeys();
  _backButton->AddClickWithAnimation(
      [this] {
        if (!GoBackWithin()) SubViewPanel->BackViewTypeAsync(LifeToken()).Forget();
      },
      Se::Back);
  LocalizedText::Show(_archiveButton->Label(), Texts::KaraokeSongArchivesText);
  _archiveButton->AddClickWithAnimation(
      [this] {
        KaraokeArchiveSongSearchDialog::OpenAsync(
            {.DefaultSearchWord = _songInfoView->KaraokeSong()->Title.Str(),
             .DefaultTab = KaraokeSongSearchTabType::SongName,
             .OnSelectArchive = _actions.SelectArchive},
            LifeToken())
            .Forget();
      },
      Se::Select);
  LocalizedText::Show(_rankingButton->Label(), Texts::KaraokeSongRankingText);
  _rankingButton->AddClickWithAnimation(
      [this] {
        KaraokeSongRankingListDialog::OpenAsync({.KaraokeSong = _songInfoView->KaraokeSong(),
                                                 .OnSelectArchive = _actions.SelectArchive},
                                                LifeToken())
            .Forget();
      },
      Se::Select);
}

Task<> KaraokeSingleSongInfoSubView::OnShowAsync(Param viewParam) {
  _param = std::dynamic_pointer_cast<const KaraokeSongPageParam>(viewParam);
  _infoPage->SetActive(true);
  _songLyricView->SetActive(false);
  _karaokeTitle->Show("");
  ShowSong(*_param->KaraokeSong);
  co_return;
}

void KaraokeSingleSongInfoSubView::ShowSong(const MasterKaraokeSong& song) {
  // Not ranking mode, so the song page shows no ranking warning and asks the plain question before
  // it reserves.
  _songInfoView->SetKaraokeSong(song, false);
}

// Back goes through three stages: open lyrics are closed, then a BackKeyAction of the param runs,
// and only without either does false let the panel turn back.
bool KaraokeSingleSongInfoSubView::GoBackWithin() {
  if (_songLyricView->Owner()->IsActiveSelf()) {
    ShowLyricsAsync(false).Forget();
    return true;
  }
  if (!_param || !_param->BackKeyAction) return false;
  _param->BackKeyAction();
  return true;
}

Task<> KaraokeSingleSongInfoSubView::ShowLyricsAsync(bool isShown) {
  const CancelToken token = LifeToken();
  _karaokeTitle->ChangeAsync(isShown ? _songInfoView->KaraokeSong()->Title.Str() : "", token)
      .Forget();
  co_await BottomSlideAnim()->SlideOutAsync(token);
  // The swap waits for the slide out, so the two pages do not change places in view.
  _infoPage->SetActive(!isShown);
  _songLyricView->SetActive(isShown);
  co_await BottomSlideAnim()->SlideInAsync(token);
}

Task<> KaraokeSingleSongInfoSubView::SearchSingerAsync(const MasterKaraokeSong& song) {
  const auto answer = co_await KaraokeSongSearchDialog::OpenAsync(
      {.DefaultSearchWord = song.Singer.Str(), .DefaultTab = KaraokeSongSearchTabType::SingerName},
      LifeToken());
  // The found song takes the place of the old one, while _param and its BackKeyAction stay. A
  // dialog closed without a song changes nothing.
  if (answer.KaraokeSong) ShowSong(*answer.KaraokeSong);
}

}  // namespace Zorvan
