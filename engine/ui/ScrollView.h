#pragma once

#include "engine/ui/IPointerCancelHandler.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/ui/UiEvent.h"
#include "engine/ui/Widget.h"

namespace Zorvan {

class Scrollbar;

enum class ScrollMovement {
  Unrestricted,
  Elastic,  // gives way beyond the ends and comes back
  Clamped
};

// Moves its content under a window. Override the drag handlers to add to what they do.
class ScrollView : public Widget,
                   public IBeginDragHandler,
                   public IDragHandler,
                   public IEndDragHandler,
                   public IPointerCancelHandler,
                   public IScrollHandler {
 public:
  bool Horizontal = false;
  bool Vertical = true;
  ScrollMovement Movement = ScrollMovement::Elastic;
  float Elasticity = 0.1f;
  bool Inertia = true;
  // What is left of the speed after a second.
  float Deceleration = 0.135f;
  // Canvas units for a notch of the wheel.
  float ScrollSensitivity = 120;

  // The normalised position, whenever it changes.
  UiEvent<Vector2> OnValueChanged;
  UiEvent<PointerEvent&> OnDragBegun;
  UiEvent<PointerEvent&> OnDragEnded;

  RectTransform* Content() const { return _content; }
  RectTransform* Viewport() const;
  void SetContent(RectTransform* content) { _content = content; }
  void SetViewport(RectTransform* viewport) { _viewport = viewport; }
  void SetHorizontalBar(Scrollbar* bar);
  void SetVerticalBar(Scrollbar* bar);

  // (0, 0) shows the content's lower left, (1, 1) its upper right; beyond these while the user
  // pulls at an end.
  Vector2 NormalizedPosition() const;
  void SetNormalizedPosition(Vector2 position);
  float VerticalPosition() const { return NormalizedPosition().Y; }
  float HorizontalPosition() const { return NormalizedPosition().X; }
  void SetVerticalPosition(float position);
  void SetHorizontalPosition(float position);
  void SetContentPosition(Vector2 anchoredPosition);
  // Moves the content under a drag or a glide, which goes on from there.
  void ShiftContent(Vector2 by);

  Vector2 Velocity() const { return _velocity; }
  void SetVelocity(Vector2 velocity) { _velocity = velocity; }
  void StopMovement() { _velocity = {}; }
  bool IsDragging() const { return _isDragging; }

  void OnDragPossible(PointerEvent& event) override { StopMovement(); }
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnPointerCanceled(PointerEvent& event) override;
  void OnScroll(PointerEvent& event) override;
  void BuildParts() override;

 protected:
  void OnLateFrame() override;

 private:
  // In the viewport's own coordinates.
  struct Bounds {
    Rect View, Content;
  };
  Bounds FindBounds() const;
  Vector2 FindGap(Vector2 moved) const;
  void MoveOn(float seconds);
  void Tell();

  Ref<RectTransform> _content;
  Ref<RectTransform> _viewport;
  Ref<Scrollbar> _horizontalBar;
  Ref<Scrollbar> _verticalBar;
  Vector2 _contentStart;
  Vector2 _pointerStart;
  Vector2 _velocity;
  Vector2 _lastContent;
  std::optional<Vector2> _lastTold;
  bool _isDragging = false;
};

}  // namespace Zorvan
