#pragma once

#include <functional>

#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/graphics/Vector2.h"

namespace Zorvan {

class Button;

// The panel of a feature screen. It comes in from the right while the back button comes in from the
// left, and leaves the same way.
class ViewOpenCloseAnimationController : public Component, public ITemplateContainer {
 public:
  // Somewhere in the panel.
  Ref<Button> BackButton;
  int BackButtonSlideDistance = 200;
  int PanelSlideDistance = 1000;
  // Runs when the screen has opened.
  std::function<void()> AnimationEndCallBack;

  Task<> OpenAnimationAsync();
  Task<> CloseAnimationAsync();
  // As it was before it closed.
  void ShowAgain();

  SceneObject* PartsRoot() override { return Owner(); }

 private:
  void MoveBackButtonOut();
  void MoveBackButtonIn();

  Ref<SceneObject> _backButtonParent;
  int _backButtonIndex = 0;
  Vector2 _backButtonPlace;
};

}  // namespace Zorvan
