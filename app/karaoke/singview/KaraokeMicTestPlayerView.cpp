/*
 * Plays one recorded clip and shows its position as a bar and as a clock. Init sets up the labels
 * and buttons, and SetAudioClip puts in the recording. From then on OnEachFrame moves the bar
 * while the source plays. The wishes to sing again or to finish are only published, for the owner
 * to act on.
 */
#include "app/karaoke/singview/KaraokeMicTestPlayerView.h"

#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/singview/SongClockText.h"
#include "app/text/LocalizedText.h"
#include "app/ui/sound/Se.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/TakesBack.h"

namespace Zorvan {

void KaraokeMicTestPlayerView::Init() {
  LocalizedText::Show(_hintText, Texts::KaraokeTestHintText);
  LocalizedText::Show(_retryMicTestButton->Label(), Texts::KaraokeSingAgainText);
  LocalizedText::Show(_finishMicTestButton->Label(), Texts::KaraokeFinishTestText);
  Source().SetSpatialBlend(0);
  _indicatorImage->SetFill({.Way = ImageFill::Direction::LeftToRight, .Amount = 0});
  _playPauseButton->Owner()->Add<TakesBack>();
  _playPauseButton->AddClickWithAnimation([this] { PlayPause(); }, Se::Select);
  _reStartButton->AddClickWithAnimation([this] { Restart(); }, Se::Select);
  _retryMicTestButton->AddClickWithAnimation(
      [this] {
        // The recording is dropped before the wish is published, so subscribers find the player
        // already stopped and empty.
        ResetAudio();
        _onRetryMicTestSubject.Publish();
      },
      Se::Ok);
  _finishMicTestButton->AddClickWithAnimation([this] { _onFinishMicSubject.Publish(); }, Se::Ok);
}

void KaraokeMicTestPlayerView::Initialize(Stream<float>& progress) {
  ShowProgress(0);
  progress.Subscribe(this, [this](float value) { ShowProgress(value); });
}

AudioSource& KaraokeMicTestPlayerView::Source() const {
  // The emitter is added at the first use, so no method depends on Init having made it.
  return Owner()->GetOrAdd<AudioEmitter>()->Source();
}

void KaraokeMicTestPlayerView::SetAudioClip(std::shared_ptr<AudioClip> clip) {
  Source().SetClip(std::move(clip));
  ShowProgress(0);
  UpdatePlayPauseButtonImage();
}

void KaraokeMicTestPlayerView::PlayPause() {
  Source().IsPlaying() ? Source().Pause() : Source().Play();
  UpdatePlayPauseButtonImage();
}

void KaraokeMicTestPlayerView::Restart() {
  // Stopped first, so that a clip which is playing or paused begins again instead of going on.
  Source().Stop();
  Source().Play();
  ShowProgress(0);
  UpdatePlayPauseButtonImage();
}

void KaraokeMicTestPlayerView::Pause() {
  Source().Pause();
  UpdatePlayPauseButtonImage();
}

void KaraokeMicTestPlayerView::ResetAudio() {
  Source().Stop();
  SetAudioClip(nullptr);
}

void KaraokeMicTestPlayerView::OnEachFrame() {
  const bool isPlaying = Source().IsPlaying();
  // Only a playing source moves the bar. A paused one leaves it where it was, and progress from
  // the stream is not overwritten.
  if (isPlaying) ShowProgress(static_cast<float>(Source().Time() / Source().Clip()->Seconds()));
  // Catches a clip that ran out by itself, with no button pressed. The exchange notes the state
  // each frame, so the icon is renewed once, when playing turns to silence.
  if (std::exchange(_lastFrameIsPlaying, isPlaying) && !isPlaying) UpdatePlayPauseButtonImage();
}

void KaraokeMicTestPlayerView::ShowProgress(float progress) {
  _indicatorImage->SetFillAmount(progress);
  const std::shared_ptr<AudioClip> clip = Source().Clip();
  const double seconds = clip ? clip->Seconds() : 0;
  // With a clip of 200 seconds, a progress of 0.25 shows the clock for 50 and for 200. Without a
  // clip both are 0.
  _timeText->SetText(SongClockText(seconds * progress) + " / " + SongClockText(seconds));
}

void KaraokeMicTestPlayerView::UpdatePlayPauseButtonImage() {
  _playPauseButton->SetIcon(Source().IsPlaying() ? "pause" : "play");
}

}  // namespace Zorvan
