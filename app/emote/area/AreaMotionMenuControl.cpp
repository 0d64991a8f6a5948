/*
 * Decides for each scene how its area's motions are offered. Activate hands the area to the panel,
 * which works out what the player can do, and shows one of two buttons according to the number
 * found. The buttons call back into this control, and the answer they get tells them whether they
 * may be used again.
 */
#include "app/emote/area/AreaMotionMenuControl.h"

#include <string>

#include "app/emote/area/AreaMotionController.h"
#include "app/emote/area/AreaMotionMenuButton.h"
#include "app/emote/area/AreaMotionPanel.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/world/areas/AreaControlSceneBase.h"
#include "app/world/areas/IAreaMotionValidatorProvider.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

void AreaMotionMenuControl::AddTo(GlobalUIManager& ui) {
  auto* control = ui.AddControl<AreaMotionMenuControl>(ControlType::Motion, ControlPlace::Free);
  control->_panel = ui.AddEmotePanel<AreaMotionPanel>("Emote/AreaMotionPanel");
  control->_leftButton =
      ui.AddControl<AreaMotionMenuButton>(ControlType::Motion, ControlPlace::Left);
  control->_rightButton =
      ui.AddControl<AreaMotionMenuButton>(ControlType::Motion, ControlPlace::Right);
  control->_leftButton->Owner()->SetName("areaMotionLeftButton");
  control->_rightButton->Owner()->SetName("areaMotionRightButton");
}

void AreaMotionMenuControl::Activate(SceneMainBase* sceneBase) {
  // Clears what the last scene left, so that each early return below ends with no button shown.
  Deactivate();
  auto* area = dynamic_cast<AreaControlSceneBase*>(sceneBase);
  // A scene that is no area gives a null pointer, for which the first cast also yields null, so
  // area is not dereferenced.
  if (!dynamic_cast<IAreaMotionValidatorProvider*>(area) || area->areaMotionGroupId() == 0) return;
  const std::string icon = area->areaMotionButtonAssetId();
  if (icon.empty()) return;

  _panel->Initialize(area, area->areaMotionGroupId());
  const AreaMotionPanel::Controllers& motions = _panel->PlayableMotionList();
  // With three motions the right button opens the panel. A single one is played directly, from the
  // left button if it is OnceOnly and from the right one otherwise. With none, both stay hidden.
  if (motions.size() > 1) {
    _rightButton->Show(icon, [this] { return ShowPanelAsync(); });
  } else if (motions.size() == 1) {
    (motions[0]->Record->OnceOnly ? _leftButton : _rightButton)->Show(icon, [this] {
      return SinglePlayAsync();
    });
  }
}

void AreaMotionMenuControl::Deactivate() {
  _leftButton->Hide();
  _rightButton->Hide();
  if (_panel->Owner()->IsActiveSelf()) _panel->PanelHidden();
}

Task<bool> AreaMotionMenuControl::SinglePlayAsync() {
  // Worked out again at the tap. It is a copy because another call would clear the panel's list
  // during the wait below.
  const AreaMotionPanel::Controllers motions = _panel->PlayableMotionList();
  // True keeps the button usable, since nothing was played.
  if (motions.empty()) co_return true;
  co_await motions[0]->PlayAsync();
  co_return motions[0]->IsPlayable;
}

Task<bool> AreaMotionMenuControl::ShowPanelAsync() {
  // Not awaited, so the button does not stay disabled while the panel comes in.
  _panel->ShowAsync().Forget();
  co_return true;
}

}  // namespace Zorvan
