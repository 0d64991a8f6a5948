#include "engine/ui/ScrollIntoView.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/ui/ScrollView.h"

namespace Zorvan {

namespace {

// Where the list has to stand, from 0 to 1, for a part of its content to lie in its middle.
float PlaceOf(float partMiddle, float contentStart, float content, float view) {
  if (content <= view) return 0;
  return std::clamp((partMiddle - contentStart - view / 2) / (content - view), 0.f, 1.f);
}

// A wheel or a carousel has a middle of its own.
void Show(ScrollView& list, const Rect& part) {
  if (!list.Content() || list.Movement == ScrollMovement::Unrestricted) return;
  const Rect view = list.Viewport()->WorldRect();
  const Rect content = list.Content()->WorldRect();
  const bool isSeen = view.Grown(1).Contains(part.Min()) && view.Grown(1).Contains(part.Max());
  if (isSeen) return;
  Vector2 position = list.NormalizedPosition();
  if (list.Horizontal) {
    position.X = PlaceOf(part.Center().X, content.X, content.Width, view.Width);
  }
  if (list.Vertical) {
    position.Y = PlaceOf(part.Center().Y, content.Y, content.Height, view.Height);
  }
  list.StopMovement();
  list.SetNormalizedPosition(position);
}

}  // namespace

void ScrollIntoView(const SceneObject& object, Rect part) {
  const auto* rect = object.Get<RectTransform>();
  for (const SceneObject* around = object.Parent(); rect && around; around = around->Parent()) {
    auto* list = around->Get<ScrollView>();
    if (!list) continue;
    const Vector2 before = rect->WorldRect().Min();
    Show(*list, part);
    part = part.Moved(rect->WorldRect().Min() - before);
  }
}

}  // namespace Zorvan
