/*
 * Sizes a root canvas in its own units so that, once scaled, it covers its render texture or the
 * screen, and lists it while it is enabled. A canvas below another takes over that one's scale and
 * is neither sized nor listed.
 */
#include "engine/ui/Canvas.h"

#include <algorithm>
#include <utility>

#include "engine/core/SceneObject.h"
#include "engine/render/CameraCanvas.h"
#include "engine/render/RenderTexture.h"
#include "engine/ui/CanvasList.h"
#include "engine/ui/RectTransform.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

Vector2 PixelsOf(const Canvas& canvas) {
  const RenderTexture* target = CameraCanvas::TargetOf(canvas);
  if (target) return Vector2(target->Width(), target->Height());
  return Vector2(Screen::Current().Width(), Screen::Current().Height());
}

}  // namespace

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
  const Vector2 pixels = PixelsOf(*this);
  Vector2 reference = _reference;
  // A reference of 1080x1920 on 2400x1080 pixels becomes 1920x1080; the scale is min(1.25, 1) = 1
  // and the canvas measures 2400x1080 units. Taking the smaller ratio keeps both sides at least as
  // long as the reference.
  if ((reference.X > reference.Y) != (pixels.X > pixels.Y)) std::swap(reference.X, reference.Y);
  return std::min(pixels.X / reference.X, pixels.Y / reference.Y);
}

void Canvas::FitScreen() {
  if (!IsRoot()) return;
  const Vector2 pixels = PixelsOf(*this);
  const float scale = ScaleFactor();
  Rect()->DriveRoot(pixels / scale, scale, pixels / 2);
}

void Canvas::OnEnabled() {
  if (!IsRoot()) return;
  FitScreen();
  CanvasList::Current().Add(this);
}

void Canvas::OnDisabled() {
  // A canvas below another was never listed; removing it then does nothing.
  CanvasList::Current().Remove(this);
}

}  // namespace Zorvan
