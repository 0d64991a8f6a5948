#include "app/events/expo/DivisionFendra.h"

#include "app/audio/SoundManager.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/render/ParticleSystem.h"

namespace Zorvan {

void DivisionFendra::OnFirstFrame() {
  if (!_videoPlayer || !_videoPlayer->Emitter()) return;
  SoundManager::Current().RegisterMediaAudioSource(
      _videoPlayer->Emitter()->Source().shared_from_this());
}

void DivisionFendra::SetActive(bool isActive) {
  SetEnableVideo(isActive);
  SetEnableInteractive(isActive);
}

void DivisionFendra::SetEnableVideo(bool isEnabled) {
  if (!_videoPlayer) return;
  isEnabled ? _videoPlayer->Play() : _videoPlayer->Stop();
}

void DivisionFendra::SetEnableInteractive(bool isEnabled) {
  if (!_interactiveRoot) return;
  _interactiveRoot->SetActive(isEnabled);
  if (!isEnabled) return;
  for (ParticleSystem* effect : _interactiveRoot->AllInChildren<ParticleSystem>()) {
    effect->Play(false);
  }
}

}  // namespace Zorvan
