#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <typeinfo>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Stream.h"
#include "engine/graphics/Rect.h"
#include "engine/math/Vector3.h"
#include "engine/ui/Affine.h"

namespace Zorvan {

class AspectRatioFitter;
class Canvas;
class CanvasGroup;
class ContentSizeFitter;
class Graphic;
class LayoutElement;
class LayoutGroup;
class RectMask;
class Selectable;

enum class Axis { Horizontal, Vertical };

// Makes an object for a canvas: with a rectangle, 100 × 100 in the middle of its parent.
SceneObject* CreateUi(std::string name, SceneObject* parent = nullptr);

// The rectangle of an object on a canvas, y up. Its anchors are points of the parent's rectangle
// from (0, 0), the lower left, to (1, 1); the size and the place follow the parent through them.
// Moving the scene object moves the rectangle too. On a canvas world positions are screen pixels.
class RectTransform final : public Component {
 public:
  // The object's rectangle, made if it has none.
  static RectTransform* Of(SceneObject* object);
  RectTransform* Parent() const;

  Vector2 AnchorMin() const { return _anchorMin; }
  Vector2 AnchorMax() const { return _anchorMax; }
  Vector2 Pivot() const { return _pivot; }
  // From the anchors' point that the pivot stands for to the pivot.
  Vector2 AnchoredPosition() const;
  // How much larger the rectangle is than its anchors' span.
  Vector2 SizeDelta() const { return _sizeDelta; }
  // From the anchors' lower left and upper right to the rectangle's corners.
  Vector2 OffsetMin() const;
  Vector2 OffsetMax() const;

  void SetAnchorMin(Vector2 anchor) { SetAnchors(anchor, _anchorMax); }
  void SetAnchorMax(Vector2 anchor) { SetAnchors(_anchorMin, anchor); }
  void SetAnchors(Vector2 min, Vector2 max);
  void SetPivot(Vector2 pivot);
  void SetAnchoredPosition(Vector2 position);
  void SetSizeDelta(Vector2 size);
  void SetOffsetMin(Vector2 offset);
  void SetOffsetMax(Vector2 offset);
  // Anchors and pivot at one point of the parent, for example (0, 1) for its upper left corner.
  void Pin(Vector2 corner, Vector2 position, Vector2 size);
  // Fills the parent up to these distances from its edges.
  void Stretch(float left = 0, float top = 0, float right = 0, float bottom = 0);
  // Whatever the anchors are.
  void SetSize(Vector2 size);
  void SetSize(Axis axis, float size);

  Vector2 Size() const;
  float Width() const { return Size().X; }
  float Height() const { return Size().Y; }
  float Size(Axis axis) const { return axis == Axis::Horizontal ? Width() : Height(); }
  // From the pivot.
  Rect LocalRect() const;
  // Lower left, upper left, upper right, lower right.
  std::array<Vector3, 4> WorldCorners() const;
  // Around the corners.
  Rect WorldRect() const;
  // None when the rectangle is seen edge on.
  std::optional<Vector2> ToLocal(Vector2 screenPoint) const;
  Vector2 ToScreen(Vector2 localPoint) const;
  Affine Place() const;
  // As it shows, within the object above.
  Affine PlaceInParent() const;
  // The new size, inside the call that changes it.
  Stream<Vector2>& OnSizeChanged() { return _onSizeChanged; }

  // While locked, anchors, pivot, position, turn and scale stay as they are; the size is free.
  void SetLocked(bool locked);
  bool IsLocked() const { return _locked; }

  // What layout and drawing look for on the object; one of each kind counts.
  struct PartList {
    Zorvan::Canvas* Canvas = nullptr;
    CanvasGroup* Group = nullptr;
    RectMask* Mask = nullptr;
    Zorvan::Graphic* Graphic = nullptr;
    Zorvan::Selectable* Selectable = nullptr;
    LayoutGroup* Layout = nullptr;
    LayoutElement* Element = nullptr;
    ContentSizeFitter* Fitter = nullptr;
    AspectRatioFitter* Aspect = nullptr;
  };
  const PartList& Parts() const;

  // For layouts: they place a rectangle without forgetting the size that it was given.
  void Drive(Axis axis, float fromCorner, float size);
  void DriveSize(Axis axis, float size);
  Vector2 GivenSize() const { return _givenSize; }
  bool HasGivenSize() const { return _hasGivenSize; }
  // For canvases.
  void DriveRoot(Vector2 size, float scale, Vector2 position);
  // Scale about the middle that only shows, like that of a pressed button.
  float ShownScale = 1;

 private:
  friend class LayoutPass;
  struct Measured {
    std::uint32_t Pass = 0;
    float Min = 0, Preferred = 0, Flexible = 0;
  };

  void OnCreate() override { Follow(); }
  void OnChildrenChanged() override;
  void Follow() const { const_cast<RectTransform*>(this)->FollowObject(); }
  void FollowObject();
  void Update();
  void Resize(Vector2 size);
  Vector2 AnchorPoint(Vector2 parentSize, Vector2 parentPivot) const;

  Vector2 _anchorMin{0.5f, 0.5f};
  Vector2 _anchorMax{0.5f, 0.5f};
  Vector2 _pivot{0.5f, 0.5f};
  Vector2 _anchored;
  Vector2 _sizeDelta{100, 100};
  Vector2 _givenSize{100, 100};
  Vector2 _size;
  Vector2 _pivotOfChildren{0.5f, 0.5f};
  Vector3 _written;  // the place that this rectangle gave its object last
  const SceneObject* _knownParent = nullptr;
  bool _hasGivenSize = false;
  bool _isPlaced = false;
  bool _isRoot = false;
  bool _locked = false;
  Subject<Vector2> _onSizeChanged;

  mutable Measured _measured[2];
  mutable PartList _parts;
  mutable std::vector<std::pair<const Component*, const std::type_info*>> _partsOf;
};

}  // namespace Zorvan
