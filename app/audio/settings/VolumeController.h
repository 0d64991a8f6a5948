#pragma once

#include "app/ui/settings/SettingPage.h"

namespace Zorvan {

// The page with the volume of each channel.
class VolumeController : public SettingPage {
 protected:
  void OnCreate() override;
  // However the page is left, what its tests did to the microphone's state is undone.
  void OnDisabled() override;

 private:
  bool _isMicMute = true;

  ELEMENT(SceneObject, _masterRows);
  ELEMENT(SceneObject, _channelRows);
  ELEMENT(SceneObject, _voiceRows);
};

}  // namespace Zorvan
