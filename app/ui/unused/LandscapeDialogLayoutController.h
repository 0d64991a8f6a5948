#pragma once

#include <memory>
#include <vector>

#include "engine/core/Component.h"

namespace Zorvan {

class RectTransform;
class Sprite;

// Fits a dialog to a screen that lies, once, when it first shows. What is left unset stays as it
// is.
class LandscapeDialogLayoutController : public Component {
 public:
  Ref<RectTransform> Background;
  float LandscapeBgHeight = 1000;
  // Times the dialog's own scale.
  float NewLocalScale = 1;
  std::shared_ptr<const Sprite> NewBg;

  // Moved into a scroll view's content, whichever way the screen lies.
  std::vector<Ref<SceneObject>> ContentList;
  Ref<SceneObject> ScrollContentBase;

 protected:
  void OnFirstFrame() override;
};

}  // namespace Zorvan
