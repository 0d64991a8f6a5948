#include "app/avatar/motion/MotionFeature.h"

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/camera/CharacterCameraNearClipSettingsContainer.h"
#include "app/avatar/motion/EquipItemAnimatorController.h"
#include "app/avatar/motion/IKPositionFitter.h"
#include "app/avatar/motion/SpringBoneColliderSwitch.h"
#include "app/core/MainSystem.h"
#include "app/ui/global/GlobalUIManager.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

void AddMotionFeature(MainSystem& mainSystem) {
  ComponentKinds::Add<CharacterCameraNearClipSettingsContainer>(
      "CharacterCameraNearClipSettingsContainer");
  ComponentKinds::Add<EquipItemAnimatorController>("EquipItemAnimatorController");
  ComponentKinds::Add<SpringBoneColliderSwitch>("SpringBoneColliderSwitch");
  ComponentKinds::Add<IKPositionFitter>("IKPositionFitter")
      .Field("seatHeight", &IKPositionFitter::InteractSeatPositionHeightOffset)
      .Field("seatForward", &IKPositionFitter::InteractSeatPositionForwardOffset)
      .Field("sleepHeight", &IKPositionFitter::InteractSleepPositionHeightOffset)
      .Field("sleepForward", &IKPositionFitter::InteractSleepPositionForwardOffset);

  mainSystem.CharacterCameraManager = CharacterCameraManager::Create(mainSystem.Owner());
  if (mainSystem.GlobalUIManager) {
    mainSystem.CharacterCameraManager->Init(mainSystem.GlobalUIManager->orientation);
  }
}

}  // namespace Zorvan
