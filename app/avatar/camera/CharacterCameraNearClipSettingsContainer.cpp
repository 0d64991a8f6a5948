/*
 * Hands its two tuned near planes to the camera manager when it is created and restores the
 * defaults when it is destroyed.
 */
#include "app/avatar/camera/CharacterCameraNearClipSettingsContainer.h"

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"

namespace Zorvan {

namespace {

CharacterCameraManager* Cameras() {
  const MainSystem* system = MainSystem::Instance();
  return system ? system->CharacterCameraManager.Get() : nullptr;
}

}  // namespace

void CharacterCameraNearClipSettingsContainer::OnCreate() {
  if (Cameras()) Cameras()->RegisterNearClipSettings({_portraitNearClip, _landscapeNearClip});
}

void CharacterCameraNearClipSettingsContainer::OnDestroyed() {
  // Back to 0.1 and 0.01, not to values that were registered earlier.
  if (Cameras()) Cameras()->UnregisterNearClipSettings();
}

}  // namespace Zorvan
