#pragma once

#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/ui/Image.h"

namespace Zorvan {

enum class UIHighlightType : std::int32_t { Round, Ellipse };

// Draws the eye to one control: all else is in the shade, and a ring shrinks onto it. Touches pass.
class UIHighlightController : public Component {
 public:
  // Above all that shows, with nothing lit up yet.
  void Prepare();
  // Ends when the ring has arrived. It stays with the control, wherever that moves.
  Task<> HighlightAsync(UIHighlightType type, Ref<SceneObject> target, CancelToken token);
  void Hide();

 protected:
  void OnLateFrame() override;

 private:
  void FitShade();
  void FollowTarget();
  float ShareInSight(Vector2 middle) const;

  Ref<SceneObject> _target;
  float _ringScale = 1;

  ELEMENT(Image, _maskingShape);
  ELEMENT(Image, _background);
};

}  // namespace Zorvan
