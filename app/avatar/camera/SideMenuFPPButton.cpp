/*
 * Asks the camera manager for the other view on a click and shows the current one by icon and
 * label. The click doesn't touch the icon: that follows the manager's mode, so it stays right when
 * the mode changes elsewhere.
 */
#include "app/avatar/camera/SideMenuFPPButton.h"

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/ui/UiTexts.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void SideMenuFPPButton::OnCreate() {
  RoundControl::OnCreate();
  // Gives the button a look even where there is no camera manager to report a mode.
  UpdateButtonIcon(CharacterCameraMode::ThirdPerson);
  if (CharacterCameraManager* cameras = MainSystem::Instance()->CharacterCameraManager) {
    cameras->ModeObservable().Subscribe(
        this, [this](CharacterCameraMode mode) { UpdateButtonIcon(mode); });
  }
}

Task<> SideMenuFPPButton::OnClickInternal() {
  PlaySe(Se::Ok);
  SwitchCameraMode();
  co_return;
}

void SideMenuFPPButton::SwitchCameraMode() {
  CharacterCameraManager& cameras = *MainSystem::Instance()->CharacterCameraManager;
  // A custom view counts as not first person, so a click there asks for first person.
  cameras.TrySetMode(cameras.Mode() == CharacterCameraMode::FirstPerson
                         ? CharacterCameraMode::ThirdPerson
                         : CharacterCameraMode::FirstPerson);
}

void SideMenuFPPButton::UpdateButtonIcon(CharacterCameraMode mode) {
  if (mode == CharacterCameraMode::FirstPerson) {
    SetLook("eye", Texts::FirstPersonViewText);
  } else {
    SetLook("third-person", Texts::ThirdPersonViewText);
  }
}

}  // namespace Zorvan
