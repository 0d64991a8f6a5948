/*
 * Shows one song and turns its buttons into requests to the owner. SetKaraokeSong puts the song
 * into _song and resets the pickers; later presses read from these. Reserving and mic tests first
 * ask in a dialog and call the matching action only on OK, while lyrics and singer search call
 * theirs at once.
 */
#include "app/karaoke/catalogue/KaraokeSongInfoView.h"

#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/catalogue/KaraokeSongCover.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/RowText.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void KaraokeSongInfoView::OnCreate() {
  LocalizedText::Show(_firstWordsCaption, Texts::KaraokeFirstWordsText);
  LocalizedText::Show(_keyCaption, Texts::KaraokeKeyText);
  LocalizedText::Show(_rankingWarningText, Texts::KaraokeRankingWarningText);
  const auto prepare = [](Button* button, const std::string& label, std::function<void()> action) {
    button->SetLabel(label);
    button->AddClickWithAnimation(std::move(action), Se::Ok);
  };
  prepare(_lyricsButton, Texts::KaraokeShowLyricsText(),
          [this] { _actions.ShowLyrics(*_song.KaraokeSong); });
  prepare(_searchButton, Texts::KaraokeSongsOfSingerText(),
          [this] { _actions.SearchSinger(*_song.KaraokeSong); });
  // Reserves in key 0 whatever the picker says, while the plain reserve button below takes the
  // picked key. Both send the default speed, as the speed picker is hidden.
  prepare(_originalKeyReserveButton, Texts::KaraokeReserveOriginalKeyText(),
          [this] { ReserveSong(OriginalKeyValue, SONG_DEFAULT_SPEED); });
  prepare(_reserveButton, Texts::KaraokeReserveText(),
          [this] { ReserveSong(_songKeyController->CurrentValue(), SONG_DEFAULT_SPEED); });
  prepare(_micTestButton, Texts::KaraokeMicTestText(), [this] { TestMicAsync().Forget(); });
}

void KaraokeSongInfoView::SetKaraokeSong(const MasterKaraokeSong& karaokeSong, bool isRankingMode) {
  // Just a pointer is kept, so the song must outlive its time on this page. The pickers below
  // start anew on each call, so a picked key does not carry over to the next song.
  _song = {.KaraokeSong = &karaokeSong, .IsRankingMode = isRankingMode};
  PictureSlot::Show(_coverImage, KaraokeSongCover(karaokeSong));
  _songNameText->SetPlainText(karaokeSong.Title.Str());
  _singerNameText->SetPlainText(karaokeSong.Singer.Str());
  _songBeginText->SetPlainText(karaokeSong.FirstBars.Str());
  _songInfoText->SetPlainText(RowText("KaraokeSong", karaokeSong.Id, karaokeSong.InfoText.Str()));
  _rankingWarningTextObject->SetActive(isRankingMode);
  _songSpeedController->Init(SONG_DEFAULT_SPEED, SongSpeedMin, SongSpeedMax);
  _songKeyController->ChangeIntervalLong = 1;
  _songKeyController->Init(OriginalKeyValue, SongKeyMin, SongKeyMax);
}

void KaraokeSongInfoView::HideKeys() {
  _keyCaption->Owner()->Parent()->SetActive(false);
  // With the key row gone this button would do the same as the plain one, which reads the
  // untouched picker at 0.
  _originalKeyReserveButton->SetActive(false);
}

Task<> KaraokeSongInfoView::ReserveSongAsync(int key, int speed) {
  // A copy made before the question, so a song set while the dialog is open does not change what
  // was agreed to.
  ReserveSongParam song = _song;
  song.Key = key;
  song.Speed = speed;
  const auto question = song.IsRankingMode ? Texts::KaraokeReserveRankingQuestionText
                                           : Texts::KaraokeReserveQuestionText;
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Message =
           question({Plain(song.KaraokeSong->Title.Str()), Plain(song.KaraokeSong->Singer.Str())}),
       .OKButtonText = Texts::KaraokeReserveText(),
       .CancelButtonText = Texts::ReturnText()},
      LifeToken());
  if (answer.SelectOK && _actions.ReserveSong) _actions.ReserveSong(song);
}

Task<> KaraokeSongInfoView::TestMicAsync() {
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Message = Texts::KaraokeMicTestQuestionText({Plain(_song.KaraokeSong->Title.Str())}),
       .OKButtonText = Texts::KaraokeBeginText(),
       .CancelButtonText = Texts::ReturnText()},
      LifeToken());
  if (!answer.SelectOK || !_actions.TestMic) co_return;
  MicTestParam test{_song};
  // The picker is read after the answer, so with the picker at 2 the test is handed key 2.
  test.Key = _songKeyController->CurrentValue();
  _actions.TestMic(test);
}

}  // namespace Zorvan
