/*
 * Plays a take back with its words and leads on to uploading it or giving it up. Init ties the
 * view to its model and has to come before Show, which fills in the song and starts it. Buttons
 * and slider only call the model; its streams come back to redraw the time and the buttons. While
 * StartPlayAsync runs, _isStarting holds back the ways to play.
 */
#include "app/karaoke/booth/KaraokeSingleArchiveEditView.h"

#include "app/core/util/StringExtensions.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/singview/SongClockText.h"
#include "app/masterdata/tables/KaraokeTables.h"
#include "app/text/LocalizedText.h"
#include "app/text/UserLanguage.h"
#include "app/ui/sound/Se.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"
#include "engine/karaoke/SongPictures.h"
#include "engine/ui/TakesBack.h"

namespace Zorvan {

namespace {

// The song's title has come by then.
constexpr double TakeWordsAfter = 1.5;

}  // namespace

void KaraokeSingleArchiveEditView::OnCreate() {
  LocalizedText::Show(_takeText, Texts::KaraokeTakeText);
  LocalizedText::Show(_resingButton->Label(), Texts::KaraokeStopOrResingText);
  LocalizedText::Show(_uploadButton->Label(), Texts::KaraokeUploadText);
  // The score line is put together from a number and a translated word, so it has to be built anew
  // when the language changes.
  UserLanguage().SubscribeChanges(this, [this] { ShowScore(); });
  _largePlayButton->AddClickWithAnimation([this] { Play(); }, Se::Ok);
  _playPauseButton->Owner()->Add<TakesBack>();
  _playPauseButton->AddClickWithAnimation([this] { TogglePlay(); }, Se::Ok);
  _restartButton->AddClickWithAnimation([this] { PlayAgain(); }, Se::Ok);
  _uploadButton->AddClickWithAnimation([this] { Upload(); }, Se::Ok);
  _resingButton->AddClickWithAnimation(
      [this] {
        if (OnClickResing) OnClickResing();
      },
      Se::Ok);
}

void KaraokeSingleArchiveEditView::Init(KaraokeArchiveEditModel& model,
                                        std::shared_ptr<Texture> lyricTexture) {
  _model = std::static_pointer_cast<KaraokeArchiveEditModel>(model.shared_from_this());
  _karaokeSettingView = Template::Instantiate<KaraokeSettingView>(_settingRoot);
  _karaokeSettingView->Init(*model.SongSetting(), true);
  _karaokeSettingView->ShowForTake();
  // The clapping is to be heard.
  _karaokeSettingView->OnStartTimingMeasurement().Subscribe(this, [this] { _model->Pause(); });
  _guideMelodyView->Init(model.GuideMelodyModel());
  _guideMelodyView->SetActiveBar(true);
  _lyricFrame->Mode = AspectMode::FitInParent;
  _lyricFrame->Ratio = static_cast<float>(SongScreenWidth) / SongScreenHeight;
  _lyricImg->SetTexture(std::move(lyricTexture));
  BindModel();
  BindSlider();
  UpdatePlayButtons();
}

void KaraokeSingleArchiveEditView::BindModel() {
  // During a drag the slider belongs to the user; updating it from the model would pull the handle
  // back under the finger.
  _model->OnUpdatedCurrentTime().Subscribe(this, [this] {
    if (!_playtimeSlider->IsDragging()) UpdateTime();
  });
  _model->OnPlayStatusChanged().Subscribe(this, [this] { UpdatePlayButtons(); });
  // The setting counts in milliseconds, the model in seconds: 250 becomes 0.25.
  _model->SongSetting()->MicTimingSetting.NumberObservable().Subscribe(
      this, [this](int milliseconds) { _model->SetMicDelay(milliseconds / 1000.f); });
}

void KaraokeSingleArchiveEditView::BindSlider() {
  // The slider holds a share of the whole: 0.25 in a take of 200 seconds plays from second 50.
  const auto seek = [this] {
    _model->PlayAsync(_playtimeSlider->Value() * _model->Duration()).Forget();
  };
  _playtimeSlider->OnDragEnded.AddListener(seek);
  // A tap on the bar.
  _playtimeSlider->OnValueChanged.AddListener([this, seek](float) {
    if (!_playtimeSlider->IsDragging()) seek();
  });
}

void KaraokeSingleArchiveEditView::Show(float score, const MasterKaraokeSong* karaokeSong) {
  SetActive(true);
  _songNameText->SetPlainText(karaokeSong ? karaokeSong->Title.Str() : "");
  _singerNameText->SetPlainText(karaokeSong ? karaokeSong->Singer.Str() : "");
  // Has to be set before ShowScore reads it. Upload reads it later too, to tell whether there is a
  // score.
  _score = score;
  ShowScore();
  _karaokeSettingView->ResetScrollPosition();
  UpdateTime();
  UpdatePlayButtons();
  StartPlayAsync().Forget();
}

void KaraokeSingleArchiveEditView::ShowScore() {
  // Always three decimals, so 87.5 reads 87.500; 0 gives dashes, as it means that there is no
  // score.
  const std::string number =
      _score != 0 ? StringExtensions::Format("{0:F3}", {_score}) : std::string("ーーー ");
  _scoreText->SetText(number + "<b>" + Texts::KaraokePointsText() + "</b>");
}

Task<> KaraokeSingleArchiveEditView::StartPlayAsync() {
  // A second call while the first still waits returns at once, so one start at a time loads and
  // plays.
  if (std::exchange(_isStarting, true)) co_return;
  const AtEnd started([this] {
    // The guard also runs when LifeToken cancels a wait because the view goes away; then its
    // elements must not be touched any more.
    if (IsDestroyed()) return;
    _isStarting = false;
    UpdatePlayButtons();
  });
  UpdatePlayButtons();
  _lyricImg->SetAlpha(0);
  co_await _model->StartSongAsync(LifeToken());
  // Counted from the return of StartSongAsync, so slow loading doesn't shorten the time the
  // picture stays hidden.
  co_await Delay(TakeWordsAfter, LifeToken());
  _lyricImg->SetAlpha(1);
}

// --- Playing.

void KaraokeSingleArchiveEditView::TogglePlay() {
  _model->IsPlaying() ? _model->Pause() : Play();
}

void KaraokeSingleArchiveEditView::Play() {
  // At the end there is nothing left to resume, so 200 of 200 seconds begins again at 0.
  if (_model->CurrentTime() >= _model->Duration()) {
    _model->PlayAsync(0).Forget();
  } else {
    _model->Resume();
  }
}

// With another try to load the words that are missing.
void KaraokeSingleArchiveEditView::PlayAgain() {
  // Words that are there need no loading, so seeking to the beginning is enough.
  if (_model->HasWords()) return _model->PlayAsync(0).Forget();
  _model->Stop();
  StartPlayAsync().Forget();
}

void KaraokeSingleArchiveEditView::Upload() {
  // Paused before the owner is called, so the take doesn't go on sounding while the upload is
  // prepared.
  _model->Pause();
  if (OnClickUpload) OnClickUpload(_score != 0);
}

void KaraokeSingleArchiveEditView::UpdatePlayButtons() {
  const bool isPlaying = _model->IsPlaying();
  _playPauseButton->SetIcon(isPlaying ? "pause" : "play");
  // Pausing is possible even during the start, as soon as the take plays; playing has to wait
  // until the start is over.
  _playPauseButton->SetInteractable(isPlaying || !_isStarting);
  _largePlayButton->SetActive(!isPlaying && !_isStarting);
}

void KaraokeSingleArchiveEditView::UpdateTime() {
  const float duration = _model->Duration();
  // Set without notice, because the slider's listener would take each update for a tap and seek. A
  // duration of 0 gives 0 instead of a division by zero; 50 of 200 seconds gives 0.25.
  _playtimeSlider->SetValueWithoutNotify(duration > 0 ? _model->CurrentTime() / duration : 0);
  _playtimeText->SetText(SongClockText(_model->CurrentTime()) + "/" + SongClockText(duration));
}

}  // namespace Zorvan
