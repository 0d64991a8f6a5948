/*
 * Plays a board's film once. The constructor ties the player to its screen and sound, and the
 * film's end runs the same Stop as a new choice does.
 */
#include "app/media/screens/VideoDisplayOperator.h"

#include "app/audio/SoundManager.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/render/MeshRenderer.h"
#include "engine/video/VideoPlayer.h"

namespace Zorvan {

VideoDisplayOperator::VideoDisplayOperator(VideoPlayer& videoPlayer, AudioEmitter& audioSource)
    : _videoPlayer(&videoPlayer), _audioSource(&audioSource) {
  _videoPlayer->ShowOn(_videoPlayer->Get<MeshRenderer>());
  _videoPlayer->SendSoundTo(_audioSource.Get());
  _videoPlayer->OnEnd().Subscribe(_videoPlayer.Get(), [this] { Stop(); });
  SoundManager::Current().RegisterMediaAudioSource(_audioSource->Source().shared_from_this());
}

Task<> VideoDisplayOperator::DisplayInternalAsync(CancelToken token) {
  const auto film = co_await LoadAsync<VideoClip>(token);
  if (!film) co_return;
  _videoPlayer->SetClip(film);
  co_await _videoPlayer->PrepareAsync(token);
  // Shown only when the film is prepared, so that no empty screen appears during the load.
  _videoPlayer->SetActive(true);
  _videoPlayer->Play();
}

void VideoDisplayOperator::OnStop() {
  // The player may be gone already when the board is destroyed along with its scene.
  if (!_videoPlayer) return;
  _videoPlayer->SetClip(nullptr);
  _videoPlayer->SetActive(false);
}

}  // namespace Zorvan
