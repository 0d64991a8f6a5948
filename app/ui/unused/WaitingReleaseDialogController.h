#pragma once

#include <vector>

#include "engine/core/Component.h"

namespace Zorvan {

class Button;

// The title screen while the service has not opened yet: a notice in place of the menu, and the way
// to the product's page.
class WaitingReleaseDialogController : public Component {
 public:
  std::vector<Ref<SceneObject>> ButtonHide;
  Ref<SceneObject> WaitingReleaseText;
  Ref<Button> ViewLinkTrigger;

  void HideTitleMenuButton();
  void ShowReleaseScreen();

 protected:
  void OnFirstFrame() override;
};

}  // namespace Zorvan
