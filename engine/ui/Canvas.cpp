#include "engine/ui/Canvas.h"

#include <algorithm>
#include <utility>

#include "engine/core/SceneObject.h"
#include "engine/ui/CanvasList.h"
#include "engine/ui/RectTransform.h"
#include "engine/window/Screen.h"

namespace Zorvan {

Canvas* Canvas::Create(std::string name, int sortOrder, SceneObject* parent) {
  auto* canvas = CreateUi(std::move(name), parent)->Add<Canvas>();
  canvas->SortOrder = sortOrder;
  canvas->FitScreen();
  return canvas;
}

RectTransform* Canvas::Rect() const {
  return RectTransform::Of(Owner());
}

bool Canvas::IsRoot() const {
  const SceneObject* parent = Owner()->Parent();
  return !parent || !parent->GetInParents<Canvas>();
}

void Canvas::SetReferenceResolution(Vector2 resolution) {
  _reference = resolution;
  FitScreen();
}

float Canvas::ScaleFactor() const {
  if (!IsRoot()) return Owner()->Parent()->GetInParents<Canvas>()->ScaleFactor();
  const Screen& screen = Screen::Current();
  Vector2 reference = _reference;
  if ((reference.X > reference.Y) != screen.IsLandscape()) std::swap(reference.X, reference.Y);
  return std::min(screen.Width() / reference.X, screen.Height() / reference.Y);
}

void Canvas::FitScreen() {
  if (!IsRoot()) return;
  const Screen& screen = Screen::Current();
  const Vector2 pixels(screen.Width(), screen.Height());
  const float scale = ScaleFactor();
  Rect()->DriveRoot(pixels / scale, scale, pixels / 2);
}

void Canvas::OnEnabled() {
  if (!IsRoot()) return;
  FitScreen();
  CanvasList::Current().Add(this);
}

void Canvas::OnDisabled() {
  CanvasList::Current().Remove(this);
}

}  // namespace Zorvan
