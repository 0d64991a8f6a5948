#include "app/events/expo/DivisionFendra.h"

#include "engine/render/ParticleSystem.h"

namespace Zorvan {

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
