#pragma once

#include "engine/assets/Element.h"
#include "engine/graphics/Vector2.h"

namespace Zorvan {

class Camera;
class RectTransform;

// Beside the editor's camera, which fills the screen: shifts its picture so that the avatar stands
// in the part that the menus leave free, and keeps the light on the side that is seen.
class PreviewLens : public Component {
 public:
  void SetFreeArea(RectTransform* area) { _freeArea = area; }

 protected:
  void OnLateFrame() override;

 private:
  struct Framing {
    // Of the screen, from 0 to 1.
    Vector2 Middle;
    // Half of the screen's height at a distance of 1.
    float Slope = 0;
  };
  Framing Wanted() const;

  // What the free area shows at a distance of 1, in height.
  TUNED(float, _span, 0.5f);
  TUNED(float, _figureMiddle, 0.75f);
  TUNED(Vector3, _toSun, Vector3(0.35f, 0.55f, 0.75f));
  Ref<RectTransform> _freeArea;
  Framing _shown;
};

}  // namespace Zorvan
