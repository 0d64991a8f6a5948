/*
 * Shows a recording under way: song, words, guide melody, clock, and the buttons that finish or
 * resign. Init ties the view to its model, and Show sets it back for a new song. From then on
 * OnEachFrame reads the model's state anew each time; only a failed load arrives through a stream.
 * The two buttons do nothing themselves but call the owner's callbacks.
 */
#include "app/karaoke/booth/KaraokeSingleArchiveSongView.h"

#include <cmath>

#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/singview/SongClockText.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/masterdata/tables/KaraokeTables.h"
#include "app/text/LocalizedText.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Wait.h"
#include "engine/karaoke/SongPictures.h"

namespace Zorvan {

namespace {

// The first words are ready by then.
constexpr double WordsAppearAfter = 3;

}  // namespace

void KaraokeSingleArchiveSongView::OnCreate() {
  LocalizedText::Show(_recordingText, Texts::KaraokeRecordingText);
  LocalizedText::Show(_getReadyText, Texts::KaraokeGetReadyText);
  const auto name = [](Button* button, LocalizedText::CatalogueText text,
                       std::function<void()>& action) {
    LocalizedText::Show(button->Label(), text);
    // The callback is captured by reference to the member, so one that the owner sets after
    // OnCreate is still found at the click. An empty one is passed over.
    button->AddClickWithAnimation(
        [&action] {
          if (action) action();
        },
        Se::Ok);
  };
  name(_finishButton, Texts::KaraokeFinishRecordingText, OnClickFinish);
  name(_resingButton, Texts::KaraokeStopOrResingText, OnClickResing);
}

void KaraokeSingleArchiveSongView::Init(KaraokeArchiveSongModel& model,
                                        std::shared_ptr<Texture> lyricTexture) {
  _model = std::static_pointer_cast<KaraokeArchiveSongModel>(model.shared_from_this());
  _karaokeSettingView = Template::Instantiate<KaraokeSettingView>(_settingRoot);
  _karaokeSettingView->Init(*model.SongSetting(), false);
  _karaokeSettingView->ShowForRecording();
  // A song that fails to load doesn't begin to play, so OnEachFrame alone would leave the
  // get-ready text standing.
  _model->OnSongLoadFailed().Subscribe(this, [this] { _isGettingReady = false; });
  _guideMelodyView->Init(model.GuideMelodyModel());
  _guideMelodyView->SetActiveBar(true);
  _lyricFrame->Mode = AspectMode::FitInParent;
  _lyricFrame->Ratio = static_cast<float>(SongScreenWidth) / SongScreenHeight;
  _lyricImg->SetTexture(std::move(lyricTexture));
  _karaokeFinishButtonAvailableTime =
      static_cast<std::int64_t>(MasterDataManager::Current().Basic->KaraokeAvailableTime());
}

void KaraokeSingleArchiveSongView::Show(const MasterKaraokeSong* song) {
  _songText->SetPlainText(song ? song->Title.Str() + "/" + song->Singer.Str() : "");
  SetActive(true);
  ShowLyricsLaterAsync().Forget();
  _guideMelodyView->ClearNotes();
  _karaokeSettingView->ResetScrollPosition();
  // No clock shows -1, so ShowTime writes the text at the next call even if the second is the same
  // as before.
  _shownSecond = -1;
  _isGettingReady = true;
  OnEachFrame();
}

Task<> KaraokeSingleArchiveSongView::ShowLyricsLaterAsync() {
  // Show may come again within the delay. The first call then wakes with 1 while _latestLyrics is
  // 2, and leaves the picture hidden for the second to reveal.
  const int latest = ++_latestLyrics;
  _lyricImg->SetAlpha(0);
  co_await Delay(WordsAppearAfter, LifeToken());
  if (latest == _latestLyrics) _lyricImg->SetAlpha(1);
}

void KaraokeSingleArchiveSongView::OnEachFrame() {
  if (!_model) return;
  // Both are in milliseconds. With a limit of 30000 the button wakes at 30001; a retry sets the
  // time back to 0 and locks it again.
  _finishButton->SetInteractable(_karaokeFinishButtonAvailableTime < _model->CurrentTimeMS());
  const bool isPlaying = _model->IsPlaying();
  _recordingMark->SetActive(isPlaying);
  // Can only fall here: once the song has played, stopping it doesn't bring the get-ready text
  // back until the next Show.
  _isGettingReady &= !isPlaying;
  _getReadyText->SetActive(_isGettingReady);
  // Breathes.
  const double time = App::Current().Time().GameTime();
  // Swings between 0.3 and 1, once in about 1.6 seconds of game time.
  _recordingLight->Alpha = static_cast<float>(0.65 + 0.35 * std::cos(time * 4));
  ShowTime();
}

void KaraokeSingleArchiveSongView::ShowTime() {
  const int second = static_cast<int>(_model->CurrentTimeMS() / 1000);
  // Called every frame, but the text is set only when the second changes: 61500 and 61900
  // milliseconds both give 61.
  if (std::exchange(_shownSecond, second) == second) return;
  _timeText->SetText(SongClockText(second));
}

}  // namespace Zorvan
