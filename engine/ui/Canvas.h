#pragma once

#include "engine/core/Component.h"
#include "engine/graphics/Vector2.h"

namespace Zorvan {

class RectTransform;

// Everything below a canvas is drawn over the whole screen, in its order among the canvases. It has
// at least the reference size, in the screen's own proportions: the reference follows the screen to
// landscape.
// A canvas below another one only lifts what is below it to a higher order.
class Canvas final : public Component {
 public:
  static constexpr Vector2 DefaultResolution{1080, 1920};

  // A new object with a canvas that fills the screen.
  static Canvas* Create(std::string name, int sortOrder = 0, SceneObject* parent = nullptr);

  // Higher ones lie above lower ones; among equals the later one above.
  int SortOrder = 0;

  Vector2 ReferenceResolution() const { return _reference; }
  void SetReferenceResolution(Vector2 resolution);
  // Screen pixels for a unit of the canvas.
  float ScaleFactor() const;
  bool IsRoot() const;
  RectTransform* Rect() const;
  // Takes on the screen's present size.
  void FitScreen();

 private:
  void OnCreate() override { FitScreen(); }
  void OnEnabled() override;
  void OnDisabled() override;

  Vector2 _reference = DefaultResolution;
};

}  // namespace Zorvan
