/*
 * Shows the event's film at the second that the server clock gives. Init hands the player its
 * address, screen and sound. PlayAsync then seeks to the seconds since StartAt, and seeks again
 * whenever picture and clock drift apart. Stop cancels that loop through _playback and hides the
 * screen, so Init, which begins with Stop, has to come before Play.
 */
#include "app/live/forum/ForumVideoController.h"

#include <cmath>

#include "app/audio/SoundManager.h"
#include "app/masterdata/Term.h"
#include "app/ui/global/nameplates/LabelRow.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/core/Needed.h"
#include "engine/core/Restart.h"
#include "engine/core/Wait.h"
#include "engine/render/Renderer.h"
#include "engine/video/VideoPlayer.h"

namespace Zorvan {

namespace {

// More means that a clock was set, or that the device has slept without telling. To find the
// picture of another second takes a slow one a while.
constexpr double MostSecondsOff = 2;

}  // namespace

void ForumVideoController::OnCreate() {
  SoundManager::Current().RegisterMediaAudioSource(_audioSource->Source().shared_from_this());
  LabelRow::KeepClear(Needed(*this, _screen->Get<Renderer>()));
  _screen->SetActive(false);
}

void ForumVideoController::Init(Box<ForumEventDetail> detail) {
  Stop();
  _detail = std::move(detail);
  _videoPlayer->Settings() = {};
  _videoPlayer->ShowOn(_screen->Get<Renderer>());
  _videoPlayer->SendSoundTo(_audioSource.Get());
  _videoPlayer->SetUrl(_detail ? _detail->VideoResourceUrl.Str() : "");
}

Task<> ForumVideoController::PlayAsync() {
  if (!_detail || _detail->VideoResourceUrl.IsEmpty()) co_return;
  const CancelToken playback = Restart(_playback, {LifeToken()});
  if (!_videoPlayer->IsPrepared()) co_await _videoPlayer->PrepareAsync(playback);

  const double length = _videoPlayer->Clip()->Seconds();
  // Each round is one seek. If the clock says 100 and the picture stands at 97, they are 3 seconds
  // apart, which is over MostSecondsOff, so the next round seeks to 100. From the film's length
  // on, no round begins.
  for (double offset = SecondsSinceStart(); offset < length; offset = SecondsSinceStart()) {
    _videoPlayer->SetTime(offset);
    _videoPlayer->Play();
    // Until the picture has reached the offset, the screen is not switched on, so that nobody sees
    // a frame from before the seek.
    co_await WaitUntil([this, offset] { return _videoPlayer->Time() >= offset; }, playback);
    _screen->SetActive(true);
    co_await WaitUntil([=, this] { return SecondsSinceStart() >= length || !IsInStep(); },
                       playback);
  }
  Stop();
}

double ForumVideoController::SecondsSinceStart() const {
  return (ServerDateTime::Now().ToUtc() - _detail->StartAt.ToUtc()).TotalSeconds();
}

bool ForumVideoController::IsInStep() const {
  return std::abs(SecondsSinceStart() - _videoPlayer->Time()) < MostSecondsOff;
}

void ForumVideoController::Stop() {
  _playback.Cancel();
  _videoPlayer->Stop();
  _screen->SetActive(false);
}

// The film has not waited for somebody who was away.
void ForumVideoController::OnAppPaused(bool isPaused) {
  if (isPaused || !_detail || !Term(_detail->StartAt, _detail->EndAt).IsOpen()) return;
  Stop();
  Play();
}

}  // namespace Zorvan
