#pragma once

#include "app/core/SceneMainBase.h"
#include "app/ui/global/GlobalControlBase.h"
#include "engine/core/Task.h"

namespace Zorvan {

class AreaMotionMenuButton;
class AreaMotionPanel;
class GlobalUIManager;

// Offers the motions of an area: a single one by a button of its own, several by a list.
class AreaMotionMenuControl : public GlobalControlBase {
 public:
  static void AddTo(GlobalUIManager& ui);

  void Activate(SceneMainBase* sceneBase) override;
  void Deactivate() override;

 private:
  Task<bool> SinglePlayAsync();
  Task<bool> ShowPanelAsync();

  Ref<AreaMotionPanel> _panel;
  Ref<AreaMotionMenuButton> _leftButton, _rightButton;
};

}  // namespace Zorvan
