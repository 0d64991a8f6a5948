#pragma once

#include "app/ui/settings/SettingPage.h"

namespace Zorvan {

// The page with the volume of each channel.
class VolumeController : public SettingPage {
 protected:
  void OnCreate() override;
  void OnDisabled() override;

 private:
  ELEMENT(SceneObject, _masterRows);
  ELEMENT(SceneObject, _channelRows);
  ELEMENT(SceneObject, _voiceRows);
};

}  // namespace Zorvan
