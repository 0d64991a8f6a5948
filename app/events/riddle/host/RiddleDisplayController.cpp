/*
 * Plays one film at a time on a screen object that is switched off at creation and again when a
 * film is over. OnCreate ties the player to its own renderer and, where there is an emitter, to a
 * spatial sound source. DisplayAsync prepares and starts a clip, and Stop also follows the end of
 * a film.
 */
#include "app/events/riddle/host/RiddleDisplayController.h"

#include "app/audio/SoundManager.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

namespace {

constexpr float FarthestHeard = 20;

}  // namespace

void RiddleDisplayController::OnCreate() {
  _videoPlayer->SetActive(false);
  _videoPlayer->ShowOn(_videoPlayer->Get<Renderer>());
  _videoPlayer->OnEnd().Subscribe(this, [this] { Stop(); });
  if (_audioSource) SetUpSound();
}

void RiddleDisplayController::SetUpSound() {
  AudioSource& source = _audioSource->Source();
  source.SetSpatialBlend(1);
  source.SetMaxDistance(FarthestHeard);
  _videoPlayer->SendSoundTo(_audioSource.Get());
  SoundManager::Current().RegisterMediaAudioSource(source.shared_from_this());
}

Task<> RiddleDisplayController::DisplayAsync(std::shared_ptr<VideoClip> clip, bool isLoop,
                                             std::function<void()> onStartPlay, CancelToken token) {
  _videoPlayer->SetActive(true);
  _videoPlayer->SetClip(std::move(clip));
  _videoPlayer->IsLooping = isLoop;
  co_await _videoPlayer->PrepareAsync(token);
  // Runs once the clip is prepared and before Play, so the caller isn't told while the film still
  // loads.
  if (onStartPlay) onStartPlay();
  _videoPlayer->SetActive(true);
  _videoPlayer->Play();
}

void RiddleDisplayController::Stop() {
  _videoPlayer->Stop();
  _videoPlayer->SetClip(nullptr);
  _videoPlayer->SetActive(false);
}

}  // namespace Zorvan
