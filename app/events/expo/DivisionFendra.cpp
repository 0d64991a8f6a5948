#include "app/events/expo/DivisionFendra.h"

#include "app/audio/SoundManager.h"
#include "app/core/MainSystem.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/render/ParticleSystem.h"

namespace Zorvan {

void DivisionFendra::OnFirstFrame() {
  if (!_videoPlayer || !_videoPlayer->Emitter()) return;
  _sound = _videoPlayer->Emitter()->Source().shared_from_this();
  SoundManager::Current().RegisterMediaAudioSource(_sound);
}

void DivisionFendra::OnDestroyed() {
  if (_sound && MainSystem::Instance()) SoundManager::Current().UnregisterMediaAudioSource(_sound);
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
