#pragma once

#include "app/avatar/camera/CharacterCameraOptions.h"
#include "engine/assets/Element.h"

namespace Zorvan {

// Gives the third-person view another near plane for as long as its scene is there.
class CharacterCameraNearClipSettingsContainer : public Component {
 protected:
  void OnCreate() override;
  void OnDestroyed() override;

 private:
  TUNED(float, _portraitNearClip, CharacterCameraNearClipSettings().PortraitNearClip);
  TUNED(float, _landscapeNearClip, CharacterCameraNearClipSettings().LandscapeNearClip);
};

}  // namespace Zorvan
