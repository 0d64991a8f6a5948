/*
 * Works out the least width and height at which a form's parts still keep clear of each other and
 * of its ends. Each child becomes a Part with a low and a high edge per axis, and an edge stands
 * at Anchor * length + Offset. Of pairs the edges that must keep their order, LengthFor solves for
 * the length at which they meet, and the largest one counts. Filled parts without a layout of
 * their own may go through Of again, as smaller forms. Sizes are read as they stand, so the form
 * should be laid out already.
 */
#include "engine/ui/LeastSize.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/ui/AspectRatioFitter.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutPass.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

namespace Zorvan {

namespace {

// Around what stands in the middle, and between what has moved together.
constexpr float Margin = 24;
// Less can't be scrolled in comfort.
constexpr float LowestScroll = 240;

float Along(Vector2 vector, Axis axis) {
  return axis == Axis::Horizontal ? vector.X : vector.Y;
}

// Pictures that only adorn may be cut off.
bool IsOrnament(const RectTransform& rect) {
  const RectTransform::PartList& parts = rect.Parts();
  return parts.Graphic && !parts.Layout && !parts.Selectable && !dynamic_cast<Text*>(parts.Graphic) &&
         rect.Owner()->Children().empty();
}

// It takes whatever room there is.
bool FitsItself(const RectTransform& rect) {
  const AspectRatioFitter* aspect = rect.Parts().Aspect;
  return aspect && aspect->IsEnabled() &&
         (aspect->Mode == AspectMode::FitInParent || aspect->Mode == AspectMode::EnvelopeParent);
}

// The length of a part that does not follow what it lies in.
float OwnLength(RectTransform* rect, Axis axis) {
  const ContentSizeFitter* fitter = rect->Parts().Fitter;
  const bool isWidth = axis == Axis::Horizontal;
  if (!fitter || (isWidth ? fitter->Horizontal : fitter->Vertical) == SizeFit::Unconstrained) {
    return rect->Size(axis);
  }
  const LayoutSize size = LayoutPass::Measure(rect, axis);
  // A fitter with a margin gives way to its parent, so the parent has to hold the minimum and both
  // margins: 200 and 20 give 240.
  return fitter->MarginInParent < 0 ? size.Preferred : size.Min + 2 * fitter->MarginInParent;
}

// The lengths that a part with anchors apart needs for what it has in it.
Vector2 FilledLengths(RectTransform* rect, const LeastSize& least, Vector2 size) {
  const RectTransform::PartList& parts = rect->Parts();
  // The first case that applies decides, so a minimum height set by hand goes before anything that
  // the content would need.
  if (const LayoutElement* element = parts.Element; element && element->MinHeight > 0) {
    return {std::max(element->MinWidth, 0.f), element->MinHeight};
  }
  if (const auto* scroll = rect->Get<ScrollView>()) {
    if (scroll->Horizontal || !scroll->Content() || !scroll->Content()->Parts().Layout) {
      return {0, LowestScroll};
    }
    // The height can be scrolled but the width can't, so the content's minimum width counts in
    // full.
    return {LayoutPass::Measure(scroll->Content(), Axis::Horizontal).Min, LowestScroll};
  }
  if (parts.Mask) return {};
  // Without a group the children stand by their anchors, as on a form, and are worked out the same
  // way.
  if (!parts.Layout) return least.Of(rect, size);
  return {LayoutPass::Measure(rect, Axis::Horizontal).Min,
          LayoutPass::Measure(rect, Axis::Vertical).Min};
}

}  // namespace

Vector2 LeastSize::Of(const RectTransform* form, Vector2 room) const {
  const std::vector<Part> parts = PartsOf(form, room);
  const auto along = [&](Axis axis) {
    const int a = static_cast<int>(axis);
    float length = 0;
    for (const Part& part : parts) {
      // The high edge may not come below this one, or the content no longer fits. With edges at 20
      // and -20 from the two ends and 200 inside, this lies at 220 and the length must be 240.
      const Edge filled{part.Low[a].Anchor, part.Low[a].Offset + Along(part.Inner, axis)};
      length = std::max({length, LengthFor(part.Low[a], {0, Margin}, axis),
                         LengthFor({1, -Margin}, part.High[a], axis),
                         LengthFor(part.High[a], filled, axis)});
      for (const Part& other : parts) {
        // Two parts close in on each other as the form shrinks only if the low edge hangs on the
        // higher anchor. The loops meet each pair both ways round.
        if (part.Low[a].Anchor <= other.High[a].Anchor) continue;
        if (!IsBeside(part, other, axis, room)) continue;
        const Edge above{other.High[a].Anchor, other.High[a].Offset + Margin};
        length = std::max(length, LengthFor(part.Low[a], above, axis));
      }
    }
    return length;
  };
  return {along(Axis::Horizontal), along(Axis::Vertical)};
}

std::vector<LeastSize::Part> LeastSize::PartsOf(const RectTransform* form, Vector2 room) const {
  std::vector<Part> parts;
  for (const SceneObject* child : form->Owner()->Children()) {
    auto* rect = child->Get<RectTransform>();
    if (!child->IsActiveSelf() || !rect || rect->Parts().Canvas) continue;
    if (IsOrnament(*rect) || FitsItself(*rect)) continue;
    parts.push_back(Measure(rect, room));
  }
  return parts;
}

LeastSize::Part LeastSize::Measure(RectTransform* rect, Vector2 room) const {
  Part part{.Rect = rect};
  const Vector2 min = rect->AnchorMin(), max = rect->AnchorMax();
  Vector2 size;
  for (const Axis axis : {Axis::Horizontal, Axis::Vertical}) {
    const int a = static_cast<int>(axis);
    const bool isFilled = Along(max - min, axis) > 0;
    // With anchors apart, SizeDelta is the difference from the span between them: -40 with the
    // pivot in the middle and a position of 0 puts the edges at 20 and -20 from their anchors.
    const float length = isFilled ? Along(rect->SizeDelta(), axis) : OwnLength(rect, axis);
    const float low = Along(rect->AnchoredPosition(), axis) - length * Along(rect->Pivot(), axis);
    part.Low[a] = {Along(min, axis), low};
    part.High[a] = {Along(max, axis), low + length};
    (axis == Axis::Horizontal ? size.X : size.Y) = Along((max - min) * room, axis) + length;
  }
  if (min != max) part.Inner = FilledLengths(rect, *this, size);
  // Along an axis without a span the part has its own length, which already lies between its
  // edges, so the content adds nothing there.
  if (min.X == max.X) part.Inner.X = 0;
  if (min.Y == max.Y) part.Inner.Y = 0;
  return part;
}

// Whether they would meet if one moved along the axis.
bool LeastSize::IsBeside(const Part& one, const Part& other, Axis axis, Vector2 room) {
  const Axis across = axis == Axis::Horizontal ? Axis::Vertical : Axis::Horizontal;
  const int a = static_cast<int>(across);
  // Edges that only touch don't count: parts from 0 to 100 and from 100 to 200 can pass each
  // other.
  const auto at = [&](const Edge& edge) { return edge.Anchor * Along(room, across) + edge.Offset; };
  return at(one.Low[a]) < at(other.High[a]) && at(other.Low[a]) < at(one.High[a]);
}

float LeastSize::LengthFor(const Edge& upper, const Edge& lower, Axis axis) const {
  // Solves for upper = lower: 1, -24 over 0, 300 gives (300 + 24) / 1 = 324. On equal anchors the
  // distance stays the same at each length, so there is nothing to solve.
  const float share = upper.Anchor - lower.Anchor;
  if (share < 0.001f) return 0;
  const float length = (lower.Offset - upper.Offset) / share;
  // A pair that needs more than _drawnFor is out of order at that length already, so it doesn't
  // raise the result.
  return length <= Along(_drawnFor, axis) ? length : 0;
}

}  // namespace Zorvan
