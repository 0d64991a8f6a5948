/*
 * Adjusts a dialog once, on its first frame: background height, scale and sprite in landscape
 * only, the move of its content in either orientation.
 */
#include "app/ui/unused/LandscapeDialogLayoutController.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/window/Screen.h"

namespace Zorvan {

void LandscapeDialogLayoutController::OnFirstFrame() {
  if (Screen::Current().IsLandscape()) {
    if (Background) Background->SetSize(Axis::Vertical, LandscapeBgHeight);
    // Multiplies what is there: a scale of 0.8 and a NewLocalScale of 1.5 give 1.2.
    Owner()->SetLocalScale(Owner()->LocalScale() * NewLocalScale);
    if (NewBg) Get<Image>()->SetSprite(NewBg);
  }
  if (!ScrollContentBase) return;
  for (const Ref<SceneObject>& content : ContentList) content->SetParent(ScrollContentBase, false);
}

}  // namespace Zorvan
