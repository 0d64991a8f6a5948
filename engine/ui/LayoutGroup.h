#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

struct Padding {
  float Left = 0;
  float Top = 0;
  float Right = 0;
  float Bottom = 0;

  Padding(float all = 0) : Left(all), Top(all), Right(all), Bottom(all) {}
  Padding(float horizontal, float vertical)
      : Left(horizontal), Top(vertical), Right(horizontal), Bottom(vertical) {}
  Padding(float left, float top, float right, float bottom)
      : Left(left), Top(top), Right(right), Bottom(bottom) {}
  bool operator==(const Padding&) const = default;

  float Sum(Axis axis) const { return axis == Axis::Horizontal ? Left + Right : Top + Bottom; }
  float First(Axis axis) const { return axis == Axis::Horizontal ? Left : Top; }
};

// In reading order.
enum class ChildAlignment {
  UpperLeft,
  UpperCenter,
  UpperRight,
  MiddleLeft,
  MiddleCenter,
  MiddleRight,
  LowerLeft,
  LowerCenter,
  LowerRight
};

struct LayoutSize {
  float Min = 0;
  float Preferred = 0;
  float Flexible = 0;
};

// Places its object's children. The values may be changed at any time and count from the next
// layout on, which is once a frame or when LayoutPass is asked.
class LayoutGroup : public Component {
 public:
  Zorvan::Padding Padding;
  ChildAlignment Alignment = ChildAlignment::UpperLeft;

  virtual LayoutSize Measure(Axis axis) = 0;
  virtual void Arrange(Axis axis) = 0;

 protected:
  // Active children that take part.
  std::vector<RectTransform*> Children() const;
  // 0 at the left or top, 1 at the other end.
  float AlignmentOn(Axis axis) const;
  RectTransform* Rect() const { return RectTransform::Of(Owner()); }
};

// A row or a column.
class StackLayoutGroup : public LayoutGroup {
 public:
  explicit StackLayoutGroup(Axis axis)
      : ExpandWidth(axis == Axis::Vertical), ExpandHeight(axis == Axis::Horizontal), _axis(axis) {}

  float Spacing = 0;
  bool Reverse = false;
  // Whether children get the size that they prefer, or keep the one that they were given.
  bool ControlWidth = true;
  bool ControlHeight = true;
  // Whether children share the room that is left over; across the stack they fill it by default.
  bool ExpandWidth;
  bool ExpandHeight;

  LayoutSize Measure(Axis axis) override;
  void Arrange(Axis axis) override;

 private:
  LayoutSize MeasureChild(RectTransform* child, Axis axis) const;

  Axis _axis;
};

class HorizontalLayoutGroup : public StackLayoutGroup {
 public:
  HorizontalLayoutGroup() : StackLayoutGroup(Axis::Horizontal) {}
};

class VerticalLayoutGroup : public StackLayoutGroup {
 public:
  VerticalLayoutGroup() : StackLayoutGroup(Axis::Vertical) {}
};

}  // namespace Zorvan
