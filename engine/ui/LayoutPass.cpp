/*
 * Lays out trees of rectangles in two walks, for widths and then for heights. Arrange goes from
 * parent to child, so a rectangle has its size before its content is placed, while Measure gathers
 * sizes from child to parent through the layout groups. Measure keeps its results in the
 * rectangle, per axis, under the number of the pass. Begin raises that number, which makes all
 * older results stale at once.
 */
#include "engine/ui/LayoutPass.h"

#include <algorithm>

#include "engine/core/AppStatic.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/AspectRatioFitter.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasList.h"
#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/LayoutElement.h"

namespace Zorvan {

namespace {

// Sizes measured in one pass are not measured again in it.
AppStatic<std::uint32_t> CurrentPass;

float FittingSize(RectTransform* rect, Axis axis, SizeFit fit) {
  const LayoutSize size = LayoutPass::Measure(rect, axis);
  const float wish = fit == SizeFit::Min ? size.Min : size.Preferred;
  // A margin below 0 sets no limit. Otherwise a wish of 500 in a parent of 400 with a margin of 20
  // becomes 360. The parent's size already stands, since the walk goes downwards.
  const float margin = rect->Parts().Fitter->MarginInParent;
  if (margin < 0 || !rect->Parent()) return wish;
  return std::min(wish, rect->Parent()->Size(axis) - 2 * margin);
}

}  // namespace

void LayoutPass::Begin() {
  ++*CurrentPass;
}

void LayoutPass::RunAll() {
  for (const Canvas* canvas : CanvasList::Current().InOrder()) Run(canvas->Rect());
}

// Widths come first, because the height of a text depends on its width.
void LayoutPass::Run(RectTransform* root) {
  Begin();
  Arrange(root, Axis::Horizontal);
  Arrange(root, Axis::Vertical);
}

void LayoutPass::Arrange(RectTransform* rect, Axis axis) {
  const RectTransform::PartList parts = rect->Parts();
  // The order counts: the fitter overrules the size that the parent's group drove, and the
  // rectangle's own size must stand before its group divides it among the children.
  if (parts.Fitter && parts.Fitter->IsEnabled()) {
    const SizeFit fit =
        axis == Axis::Horizontal ? parts.Fitter->Horizontal : parts.Fitter->Vertical;
    if (fit != SizeFit::Unconstrained) rect->DriveSize(axis, FittingSize(rect, axis, fit));
  }
  if (parts.Aspect && parts.Aspect->IsEnabled() && axis == Axis::Vertical) KeepAspect(rect);
  if (parts.Layout && parts.Layout->IsEnabled()) parts.Layout->Arrange(axis);
  const std::vector<SceneObject*>& children = rect->Owner()->Children();
  for (std::size_t i = 0; i < children.size(); ++i) {
    if (!children[i]->IsActiveSelf()) continue;
    if (auto* child = children[i]->Get<RectTransform>()) Arrange(child, axis);
  }
}

void LayoutPass::KeepAspect(RectTransform* rect) {
  const AspectRatioFitter& fitter = *rect->Parts().Aspect;
  // Keeps the divisions below from a ratio of 0 or less.
  const float ratio = std::max(fitter.Ratio, 0.0001f);
  const Vector2 size = rect->Size();
  const RectTransform* parent = rect->Parent();
  Vector2 fitted = size;
  switch (fitter.Mode) {
    case AspectMode::None:
      return;
    case AspectMode::WidthControlsHeight:
      fitted.Y = size.X / ratio;
      break;
    case AspectMode::HeightControlsWidth:
      fitted.X = size.Y * ratio;
      break;
    case AspectMode::FitInParent:
    case AspectMode::EnvelopeParent: {
      if (!parent) return;
      const Vector2 outer = parent->Size();
      // In a parent of 400 x 300 with a ratio of 2, the full width asks for a height of 200, which
      // fits. So FitInParent gives 400 x 200, and EnvelopeParent goes by the height and gives 600
      // x 300.
      const bool isLimitedByWidth =
          (outer.X / ratio < outer.Y) == (fitter.Mode == AspectMode::FitInParent);
      fitted =
          isLimitedByWidth ? Vector2{outer.X, outer.X / ratio} : Vector2{outer.Y * ratio, outer.Y};
      rect->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
      // Keeps it centred whatever its pivot: a pivot of 0, 0 and a size of 400 x 200 give -200,
      // -100.
      rect->SetAnchoredPosition((rect->Pivot() - Vector2{0.5f, 0.5f}) * fitted);
    }
  }
  rect->DriveSize(Axis::Vertical, fitted.Y);
  if (std::abs(fitted.X - size.X) <= 0.01f) return;
  rect->DriveSize(Axis::Horizontal, fitted.X);
  // The width changed after the walk for widths, so the children get theirs again, under a new
  // number because the remembered sizes belong to the old width. Their heights follow when Arrange
  // goes on.
  Begin();
  for (const SceneObject* child : rect->Owner()->Children()) {
    if (auto* childRect = child->Get<RectTransform>()) Arrange(childRect, Axis::Horizontal);
  }
}

LayoutSize LayoutPass::Measure(RectTransform* rect, Axis axis) {
  RectTransform::Measured& known = rect->_measured[static_cast<int>(axis)];
  if (known.Pass == *CurrentPass) return {known.Min, known.Preferred, known.Flexible};

  const RectTransform::PartList& parts = rect->Parts();
  LayoutSize size;
  bool hasWish = false;
  if (parts.Layout && parts.Layout->IsEnabled()) {
    size = parts.Layout->Measure(axis);
    hasWish = true;
  }
  if (parts.Graphic && parts.Graphic->IsEnabled()) {
    const float wish = parts.Graphic->PreferredSize(axis);
    if (wish >= 0) {
      size.Preferred = std::max(size.Preferred, wish);
      // A text may be wrapped, but its lines cannot be squeezed.
      if (axis == Axis::Vertical) size.Min = size.Preferred;
      hasWish = true;
    }
  }
  if (!hasWish) {
    const Vector2 given = rect->GivenSize();
    size.Min = size.Preferred = axis == Axis::Horizontal ? given.X : given.Y;
  }
  if (const LayoutElement* element = parts.Element; element && element->IsEnabled()) {
    const bool isWidth = axis == Axis::Horizontal;
    const float min = isWidth ? element->MinWidth : element->MinHeight;
    const float preferred = isWidth ? element->PreferredWidth : element->PreferredHeight;
    const float flexible = isWidth ? element->FlexibleWidth : element->FlexibleHeight;
    // A preferred size alone is the minimum as well, so it can't be squeezed. With 100 preferred
    // and a minimum of 40 beside it, the size may go down to 40.
    if (preferred >= 0) size.Min = size.Preferred = preferred;
    if (min >= 0) size.Min = min;
    if (flexible >= 0) size.Flexible = flexible;
  }
  size.Preferred = std::max(size.Preferred, size.Min);
  known = {*CurrentPass, size.Min, size.Preferred, size.Flexible};
  return size;
}

float LayoutPass::PreferredWidth(RectTransform* rect) {
  Begin();
  return Measure(rect, Axis::Horizontal).Preferred;
}

// This really lays out the rectangle and what is below it, since the heights need the widths
// first. Measure then answers from that same pass.
float LayoutPass::PreferredHeight(RectTransform* rect) {
  Run(rect);
  return Measure(rect, Axis::Vertical).Preferred;
}

}  // namespace Zorvan
