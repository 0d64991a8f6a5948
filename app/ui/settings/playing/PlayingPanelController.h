#pragma once

#include "app/ui/settings/SettingPage.h"

namespace Zorvan {

class SettingPlayingController;

// The page that lists the tutorials, to read them again.
class PlayingPanelController : public SettingPage {
 protected:
  void OnCreate() override;
  // From open tips it leads back to the list.
  void OnBackButtonClick() override;

 private:
  Ref<SettingPlayingController> _tutorialTips;

  ELEMENT(SceneObject, _rootContents);
  ELEMENT(SceneObject, _tutorialButtons);
  ELEMENT(SceneObject, _tipsParent);
};

}  // namespace Zorvan
