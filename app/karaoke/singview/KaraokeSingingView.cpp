/*
 * Shows the song being sung: its words on a texture, the guide melody, the singer, and the
 * steppers for key and lyric timing. SetView sets up the controls for one's own song, another's
 * song or a microphone test, while SetUserNameAndIcon brings the singer and the kind of
 * reservation; both end in SetButtons, so they may come in either order. Clicks leave through
 * subjects and key changes through KeyObservable, for the owner to act on. ShowNotices alone
 * decides between the retry warning and the note that nobody sings.
 */
#include "app/karaoke/singview/KaraokeSingingView.h"

#include <cmath>

#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/sing/KaraokeSongModelBase.h"
#include "app/masterdata/tables/KaraokeTables.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/UserLanguage.h"
#include "app/ui/pictures/PictureSlot.h"
#include "engine/core/Wait.h"
#include "engine/karaoke/SongPictures.h"

namespace Zorvan {

namespace {

constexpr int LyricTimingLimit = 10'000;
constexpr float StepperSize = 88;
// A faded button would let the dark stage through, and nobody could read what it says.
const Color ButtonAtRest = Color::Rgb(0xd8d6e4);
// The song's title has come by then.
constexpr double LyricsSeconds = 1.5;

}  // namespace

void KaraokeSingingView::Init(KaraokeSongModelBase& songModel,
                              std::shared_ptr<Texture> lyricTexture) {
  NameControls();
  // The button is disabled during other people's songs but stays in view, hence a solid colour for
  // that state.
  _skipButton->Colors.Disabled = ButtonAtRest;
  _keyStepper->SetButtonSize(StepperSize);
  _keyStepper->SetActiveTextColor(Color::White());
  _keyStepper->ChangeIntervalLong = 1;
  _keyStepper->Init(0, SONG_KEY_MIN, SONG_KEY_MAX);
  _guideMelodyView->Init(songModel.GuideMelodyModel());
  InitLyricTiming(songModel);
  _lyricFrame->Mode = AspectMode::FitInParent;
  _lyricFrame->Ratio = static_cast<float>(SongScreenWidth) / SongScreenHeight;
  _lyricImage->SetTexture(std::move(lyricTexture));
  HideLyricLoadRetry();
  HideRecordPlayButton();
  SetActiveMicTestPlayButton(false);
  // Has to follow the Init of the guide melody view, which it calls into.
  HideSingingUI();
}

void KaraokeSingingView::NameControls() {
  // The click handler refers to the member subject itself and not to the parameter, so it stays
  // valid after this method returns.
  const auto name = [](Button* button, LocalizedText::CatalogueText text, Subject<>& clicks,
                       const char* sound) {
    LocalizedText::Show(button->Label(), text);
    button->AddClickWithAnimation([&clicks] { clicks.Publish(); }, sound);
  };
  name(_skipButton, Texts::KaraokeSkipText, _onClickSkip, Se::Ok);
  name(_songInfoButton, Texts::KaraokeSongInfoText, _onClickSongInfo, Se::Select);
  name(_recordPlayButton, Texts::KaraokeListenText, _onClickRecordPlay, Se::Ok);
  name(_micTestPlayButton, Texts::KaraokePlayTestText, _onClickMicTestPlay, Se::Ok);
  name(_lyricLoadRetryButton, Texts::RetryText, _onClickRetry, Se::Ok);
  ShowSongState();
  LocalizedText::Show(_lyricLoadFailedText, Texts::KaraokeLyricsFailedText);
  LocalizedText::Show(_keyCaption, Texts::KaraokeKeyText);
  LocalizedText::Show(_lyricTimingCaption, Texts::KaraokeLyricTimingText);
}

void KaraokeSingingView::InitLyricTiming(KaraokeSongModelBase& songModel) {
  LyricSyncSetting& timing = songModel.SongSetting()->LyricSyncSetting;
  _lyricTimingStepper->SetButtonSize(StepperSize);
  _lyricTimingStepper->SetActiveTextColor(Color::White());
  // Hundredths of a second, as they are shown.
  _lyricTimingStepper->ChangeIntervalShort = 10;
  _lyricTimingStepper->ChangeIntervalLong = 100;
  // The setting holds a float and the stepper an int. Both places that convert use floor, so that
  // they agree below zero too: -12.5 gives -13, where a cast would give -12.
  _lyricTimingStepper->Init(static_cast<int>(std::floor(timing.Number())), -LyricTimingLimit,
                            LyricTimingLimit);
  // The handler shares ownership of the model, so the model can't go away while the subscription
  // lasts.
  _lyricTimingStepper->CurrentValueObservable().Subscribe(
      this, [this, model = songModel.shared_from_this()](int milliseconds) {
        model->SongSetting()->LyricSyncSetting.SetNumber(static_cast<float>(milliseconds));
        ShowLyricTiming();
      });
  UserLanguage().Subscribe(this, [this] { ShowLyricTiming(); });
  // Another view of the same song changes it too.
  timing.NumberObservable().Subscribe(this, [this](float milliseconds) {
    // Skips a value the stepper already has, otherwise the stepper and the setting could go on
    // answering each other.
    const int value = static_cast<int>(std::floor(milliseconds));
    if (value != _lyricTimingStepper->CurrentValue()) _lyricTimingStepper->SetCurrentValue(value);
  });
}

// Fills both texts, as SetView shows one or the other without writing it anew.
void KaraokeSingingView::ShowLyricTiming() {
  const std::string seconds =
      Texts::KaraokeSecondsText({_lyricTimingStepper->CurrentValue() * 0.001f});
  _selfLyricTimingText->SetText(seconds);
  _othersLyricTimingText->SetText(seconds);
}

void KaraokeSingingView::SetView(const KaraokeSongViewParam& param) {
  // A microphone test counts as one's own song, so its key can be changed outside ranking mode.
  const bool isOwn = param.IsMySong || param.IsMicTesting;
  _skipButton->SetInteractable(isOwn);
  _selfLyricTimingText->SetActive(isOwn);
  _othersLyricTimingText->SetActive(!isOwn);
  // Must be set before the calls below, which read it in ShowNotices and SetButtons.
  _isMicTesting = param.IsMicTesting;
  ShowLyricsLaterAsync().Forget();
  _skipButton->SetActive(!param.IsMicTesting);
  _singingUserSection->SetActive(!param.IsMicTesting);
  SetButtons();
  _keyStepper->SetCurrentValue(param.Key);
  // Kept in a field because SetKeyValueWithoutNotify has to lock the buttons again after a new
  // value.
  _isKeyFixed = param.IsRankingMode || !isOwn;
  if (_isKeyFixed) _keyStepper->ForceDisableButton();
}

Task<> KaraokeSingingView::ShowLyricsLaterAsync() {
  // Each call takes a number, and only the newest may reveal the words. With calls at 0 s and 1 s,
  // the first wakes at 1.5 s, finds 2 instead of its 1 and does nothing; the second reveals them
  // at 2.5 s.
  const int latest = ++_latestLyrics;
  _lyricImage->SetAlpha(0);
  // Comes before ShowNotices, which looks at whether this object is active.
  _singingUI->SetActive(true);
  ShowNotices();
  co_await Delay(LyricsSeconds, LifeToken());
  if (latest == _latestLyrics) _lyricImage->SetAlpha(1);
}

void KaraokeSingingView::SetButtons() {
  // During a test _reservationType still belongs to the room's last song, so the test flag goes
  // first.
  const bool isArchive = !_isMicTesting && _reservationType == ReservationType::Archived;
  _lyricTimingRoot->SetActive(_isMicTesting || _reservationType == ReservationType::Karaoke);
  _songInfoRoot->SetActive(isArchive);
  // What has been sung keeps its key.
  _steppers->SetActive(!isArchive);
}

// Without a reservation the former singer stays on show.
void KaraokeSingingView::SetUserNameAndIcon(const ReservationInfo& reservation) {
  if (!HasReservation(reservation)) return;
  _reservationType = reservation.Type;
  SetButtons();
  const MasterKaraokeSong* song = GetSongData(reservation);
  _songNameText->SetPlainText(song ? song->Title.Str() + "/" + song->Singer.Str() : "");
  // Ends the subscriptions to the former singer, whose late name or picture would otherwise
  // overwrite the new one.
  _disposable.Clear();
  PictureSlot::Clear(_userIcon);
  reservation.CharacterName->Subscribe(
      _disposable, [this](const std::string& name) { _userName->SetPlainText(name); });
  reservation.UserIconUrl->Subscribe(_disposable, [this](const std::string& url) {
    PictureSlot::Show(_userIcon, PictureSource::UserIcon(url));
  });
}

// For a key that comes from the model: KeyObservable stays silent, so the value isn't sent back to
// where it came from.
void KaraokeSingingView::SetKeyValueWithoutNotify(int value) {
  if (value == _keyStepper->CurrentValue()) return;
  _keyStepper->SetValueWithoutNotify(value);
  if (_isKeyFixed) _keyStepper->ForceDisableButton();
}

void KaraokeSingingView::SetSongLoading(bool isLoading) {
  // Cheap enough to be called on each frame, since the texts are touched only when the state
  // flips.
  if (std::exchange(_isSongLoading, isLoading) != isLoading) ShowSongState();
}

void KaraokeSingingView::ShowSongState() {
  const LocalizedText::CatalogueText loading = Texts::KaraokeSongLoadingText;
  LocalizedText::Show(_nobodySingsText, _isSongLoading ? loading : Texts::KaraokeNobodySingsText);
  LocalizedText::Show(_nowSingingText, _isSongLoading ? loading : Texts::KaraokeNowSingingText);
}

void KaraokeSingingView::SetLyricLoadFailed(bool hasFailed) {
  _hasLyricLoadFailed = hasFailed;
  ShowNotices();
}

// The retry warning wins over the note that nobody sings. A test hides the warning but keeps
// _hasLyricLoadFailed, so it returns once the test flag is cleared.
void KaraokeSingingView::ShowNotices() {
  const bool canRetry = _hasLyricLoadFailed && !_isMicTesting;
  _lyricLoadFailedWarningRoot->SetActive(canRetry);
  _nobodySings->SetActive(!canRetry && !_singingUI->IsActiveSelf());
}

void KaraokeSingingView::HideSingingUI() {
  // Both this flag and the active state must be settled before ShowNotices reads them.
  _isMicTesting = false;
  _singingUI->SetActive(false);
  ShowNotices();
  _guideMelodyView->OnFinishKaraokePlayer();
}

}  // namespace Zorvan
