#pragma once

#include "engine/assets/Element.h"
#include "engine/core/Tween.h"
#include "engine/ui/RectMask.h"

namespace Zorvan {

// The ground of the side menu. It widens over the whole screen when an entry is chosen, and narrows
// when the user comes back.
class SidemenuOpenCloseAnimation : public Component {
 public:
  // The menu's own ground and its arrow, which show at rest.
  void SetParts(SceneObject* bg, SceneObject* arrowIcon);

  void OpenAnimation(CancelToken token = {});
  void CloseAnimation(CancelToken token = {});
  void SetStartState() { SetAtRest(false); }
  void SetEndState();
  void InitParam();

 private:
  void SetAtRest(bool isAtRest);
  void MoveEdge(float from, float to, double seconds, CancelToken token);

  Ref<SceneObject> _bg;
  Ref<SceneObject> _arrowIcon;
  float _closePaddingValue = 0;
  Tween _move;

  ELEMENT(RectMask, _bgRectMask);
  ELEMENT(SceneObject, _tempBg);
  TUNED(double, _closeDuration, 0.2);
  TUNED(double, _openDuration, 0.35);
};

}  // namespace Zorvan
