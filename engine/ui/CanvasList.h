#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/graphics/Painter.h"
#include "engine/ui/Affine.h"

namespace Zorvan {

class Canvas;
class Graphic;
class RectTransform;
class SceneObject;

// What a mask with round corners leaves free; y up.
struct RoundWindow {
  Rect Area;
  Zorvan::Corners Corners;

  bool operator==(const RoundWindow&) const = default;
};

// A graphic as it stands on the screen; y up.
struct CanvasItem {
  Zorvan::Graphic* Graphic = nullptr;
  std::uint64_t Version = 0;
  Affine Place;
  Rect Area;  // its rectangle, from the pivot
  Rect Clip;
  std::optional<RoundWindow> Window;  // of the innermost such mask
  float Alpha = 1;
  int Order = 0;

  bool operator==(const CanvasItem&) const = default;
};

// The canvases that show, and the walk over what lies on them.
class CanvasList {
 public:
  CanvasList();
  static CanvasList& Current();

  void Add(Canvas* canvas);
  void Remove(Canvas* canvas);
  // The lowest first.
  std::vector<Canvas*> InOrder() const;

  // From the bottom to the top.
  std::vector<CanvasItem> DrawnItems() const;
  // With what keeps this press, if any.
  std::vector<CanvasItem> TouchedItems(const SceneObject* pressed = nullptr) const;
  // As if the root lay there.
  static std::vector<CanvasItem> DrawnItemsOf(RectTransform* root, const Affine& place);
  // In the root's own space.
  static std::vector<CanvasItem> TouchedItemsOf(RectTransform* root);
  // Lets the controls below it show whether they are pressed.
  static void UpdateLooks(const SceneObject& root);

 private:
  std::vector<Canvas*> _canvases;
};

}  // namespace Zorvan
