#pragma once

#include "app/ui/global/RoundControl.h"

namespace Zorvan {

enum class CharacterCameraMode;

// Switches between the view over the shoulder and the view through the avatar's eyes.
class SideMenuFPPButton : public RoundControl {
 public:
  Task<> OnClickInternal() override;
  void SwitchCameraMode();
  void UpdateButtonIcon(CharacterCameraMode mode);

 protected:
  void OnCreate() override;
};

}  // namespace Zorvan
