/*
 * Stacks children in a row or a column, one axis at a time. Measure adds their sizes up along the
 * stack and takes the largest across it; Arrange works out a slot for each child from the same
 * per-child sizes and drives the child into it. Both start from the same filtered list, so room is
 * asked for just those children that get a place. LayoutPass remembers the sizes for one pass, so
 * Arrange belongs inside a pass.
 */
#include "engine/ui/LayoutGroup.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutPass.h"

namespace Zorvan {

namespace {

// A stack in which nothing shows takes no room, and no space beside it either.
bool IsEmptyStack(RectTransform* rect) {
  const RectTransform::PartList& parts = rect->Parts();
  if (!parts.Layout || parts.Graphic || parts.Element) return false;
  return std::ranges::none_of(rect->Owner()->Children(), &SceneObject::IsActiveSelf) &&
         dynamic_cast<StackLayoutGroup*>(parts.Layout);
}

}  // namespace

std::vector<RectTransform*> LayoutGroup::Children() const {
  std::vector<RectTransform*> children;
  for (const SceneObject* child : Owner()->Children()) {
    if (!child->IsActiveSelf()) continue;
    auto* rect = child->Get<RectTransform>();
    if (!rect) continue;
    const LayoutElement* element = rect->Parts().Element;
    if (element && element->IsEnabled() && element->IgnoreLayout) continue;
    if (IsEmptyStack(rect)) continue;
    children.push_back(rect);
  }
  return children;
}

// The values count in threes: MiddleRight is 5, so 5 % 3 = 2 gives 1 across and 5 / 3 = 1 gives
// 0.5 down.
float LayoutGroup::AlignmentOn(Axis axis) const {
  const int place = static_cast<int>(Alignment);
  return (axis == Axis::Horizontal ? place % 3 : place / 3) * 0.5f;
}

LayoutSize StackLayoutGroup::MeasureChild(RectTransform* child, Axis axis) const {
  const bool isWidth = axis == Axis::Horizontal;
  const RectTransform::PartList& parts = child->Parts();
  LayoutSize size = LayoutPass::Measure(child, axis);
  // Without control the child counts with the size it has. One with a fitter is measured instead,
  // because its fitter sets the size only after the parent was arranged.
  if (!(isWidth ? ControlWidth : ControlHeight) && !parts.Fitter) {
    size = {child->Size(axis), child->Size(axis), 0};
  }
  // A child that says how far it grows is believed.
  const LayoutElement* element = parts.Element;
  // 0 is an answer too: such a child gets no share from the expand flag.
  const bool hasWord = element && (isWidth ? element->FlexibleWidth : element->FlexibleHeight) >= 0;
  if ((isWidth ? ExpandWidth : ExpandHeight) && !hasWord)
    size.Flexible = std::max(size.Flexible, 1.f);
  return size;
}

LayoutSize StackLayoutGroup::Measure(Axis axis) {
  const std::vector<RectTransform*> children = Children();
  LayoutSize sum;
  for (RectTransform* child : children) {
    const LayoutSize size = MeasureChild(child, axis);
    if (axis == _axis) {
      sum = {sum.Min + size.Min, sum.Preferred + size.Preferred, sum.Flexible + size.Flexible};
    } else {
      sum = {std::max(sum.Min, size.Min), std::max(sum.Preferred, size.Preferred),
             std::max(sum.Flexible, size.Flexible)};
    }
  }
  float extra = Padding.Sum(axis);
  // size() is unsigned, so without the check for no children 0 - 1 would wrap to a huge number.
  if (axis == _axis && !children.empty()) extra += Spacing * (children.size() - 1);
  // What its children would fill is not yet a wish of its own.
  return {sum.Min + extra, sum.Preferred + extra, 0};
}

void StackLayoutGroup::Arrange(Axis axis) {
  std::vector<RectTransform*> children = Children();
  if (Reverse) std::ranges::reverse(children);
  const bool controls = axis == Axis::Horizontal ? ControlWidth : ControlHeight;
  const float room = Rect()->Size(axis) - Padding.Sum(axis);
  const float alignment = AlignmentOn(axis);
  const auto place = [&](RectTransform* child, float at, float slot) {
    const float size = controls ? slot : child->Size(axis);
    child->Drive(axis, at + (slot - size) * alignment, size);
  };

  if (axis != _axis) {
    for (RectTransform* child : children) {
      const LayoutSize size = MeasureChild(child, axis);
      // A child that doesn't grow is cut to the room, but not below its minimum: preferring 120
      // with a minimum of 100, it gets 100 in a room of 80 and sticks out.
      const float slot =
          size.Flexible > 0 ? room : std::min(size.Preferred, std::max(room, size.Min));
      place(child, Padding.First(axis) + (room - slot) * alignment, slot);
    }
    return;
  }

  const LayoutSize total = Measure(axis);
  // Measure reports no flexible size for the stack, so the shares are added up here.
  float flexible = 0;
  for (RectTransform* child : children) flexible += MeasureChild(child, axis).Flexible;
  const float extra = room + Padding.Sum(axis) - total.Preferred;
  // How far each child goes from preferred to minimum: 300 preferred, 200 minimum and 250 there
  // give 0.5. At 1 they stand at their minimum and the rest runs over the end.
  const float squeeze = extra < 0 && total.Preferred > total.Min
                            ? std::min(1.f, -extra / (total.Preferred - total.Min))
                            : 0;
  float at = Padding.First(axis);
  if (flexible == 0) at += std::max(extra, 0.f) * alignment;
  for (RectTransform* child : children) {
    const LayoutSize size = MeasureChild(child, axis);
    float slot = size.Preferred - (size.Preferred - size.Min) * squeeze;
    // With 60 left over, shares of 1 and 2 add 20 and 40.
    if (extra > 0 && flexible > 0) slot += extra * size.Flexible / flexible;
    place(child, at, slot);
    at += slot + Spacing;
  }
}

}  // namespace Zorvan
