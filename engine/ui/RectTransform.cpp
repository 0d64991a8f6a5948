/*
 * Works out a rectangle's size and place from its parent's rectangle through anchors, pivot and
 * offset, and writes the place into the scene object. The object can be moved directly too, so
 * methods that depend on the place first call Follow, which compares the object with _written and
 * takes over the difference. Changes go through Update to Resize, which carries them down to the
 * children before the size is published. Canvas roots stand apart: DriveRoot sets them, and Follow
 * leaves them alone. Layouts come in through Drive and DriveSize, which keep the given size as it
 * was.
 */
#include "engine/ui/RectTransform.h"

#include <algorithm>

#include "engine/core/Needed.h"
#include "engine/core/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/render/WorldCanvas.h"
#include "engine/ui/AspectRatioFitter.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/Selectable.h"

namespace Zorvan {

namespace {

Affine PlaceOf(const SceneObject& object) {
  const Vector3& position = object.LocalPosition();
  const Vector3& scale = object.LocalScale();
  const Quaternion& rotation = object.LocalRotation();
  if (rotation == Quaternion::Identity()) return {scale.X, 0, 0, scale.Y, position.X, position.Y};
  // The turned x and y axes become the two columns of the flat place; what the turn gives them in
  // depth is dropped.
  const Vector3 x = rotation.Rotate({scale.X, 0, 0});
  const Vector3 y = rotation.Rotate({0, scale.Y, 0});
  return {x.X, x.Y, y.X, y.Y, position.X, position.Y};
}

// None for a rectangle that lies on the screen.
const Camera* WorldCameraOf(const RectTransform& rect) {
  return rect.GetInParents<WorldCanvas>() ? Camera::Main() : nullptr;
}

}  // namespace

SceneObject* CreateUi(std::string name, SceneObject* parent) {
  SceneObject* object = SceneObject::Create(std::move(name), parent);
  if (parent) object->Layer = parent->Layer;
  object->Add<RectTransform>();
  return object;
}

RectTransform* RectTransform::Of(SceneObject* object) {
  return Needed(object).GetOrAdd<RectTransform>();
}

RectTransform* RectTransform::Parent() const {
  const SceneObject* parent = Owner()->Parent();
  return parent ? parent->Get<RectTransform>() : nullptr;
}

// Code may have moved the object, or hung it below another one, since the rectangle last placed it.
void RectTransform::FollowObject() {
  if (_isRoot) return;
  if (!_isPlaced) return Update();
  SceneObject* object = Owner();
  const Vector3& place = object->LocalPosition();
  const bool isMoved = place.X != _written.X || place.Y != _written.Y;
  // A locked rectangle undoes moves, turns and scales made on the object, but a new parent still
  // gives it a new place and size.
  if (_locked) {
    if (isMoved) object->SetLocalPosition(_written);
    object->SetLocalRotation(Quaternion::Identity());
    object->SetLocalScale(Vector3::One());
    if (object->Parent() != _knownParent) Update();
    return;
  }
  if (object->Parent() != _knownParent) {
    // A position set along with the new parent is one within that parent, so the offset is worked
    // out back from it. Without a move the old offset is kept and applied to the new parent.
    if (isMoved) {
      const RectTransform* parent = Parent();
      const Vector2 anchor = parent ? AnchorPoint(parent->Size(), parent->_pivot) : Vector2();
      _anchored = Vector2{place.X, place.Y} - anchor;
    }
    Update();
  } else if (isMoved) {
    // The size doesn't depend on the offset, so a plain move needs no Update. Moved from x 10 to
    // 15, the offset grows by 5.
    _anchored += Vector2{place.X - _written.X, place.Y - _written.Y};
    _written = place;
  }
}

// The point between the anchors that the pivot stands for, measured from the parent's pivot. With
// anchors (0, 0) and (1, 1), pivot (0, 0) and a parent of 200 × 100 turning about its middle, it
// is (-100, -50).
Vector2 RectTransform::AnchorPoint(Vector2 parentSize, Vector2 parentPivot) const {
  const Vector2 anchor = _anchorMin + (_anchorMax - _anchorMin) * _pivot;
  return (anchor - parentPivot) * parentSize;
}

void RectTransform::Update() {
  SceneObject* object = Owner();
  // Set before the parent is asked for its size: that may bring the parent up to date, which comes
  // back to this rectangle through Resize and must find it placed.
  _isPlaced = true;
  _knownParent = object->Parent();
  if (_isRoot) return;
  const RectTransform* parent = Parent();
  const Vector2 parentSize = parent ? parent->Size() : Vector2();
  const Vector2 parentPivot = parent ? parent->_pivot : Vector2{0.5f, 0.5f};
  const Vector2 place = AnchorPoint(parentSize, parentPivot) + _anchored;
  // Depth isn't the rectangle's to decide, so the object keeps its own.
  _written = {place.X, place.Y, object->LocalPosition().Z};
  object->SetLocalPosition(_written);
  Resize((_anchorMax - _anchorMin) * parentSize + _sizeDelta);
}

void RectTransform::Resize(Vector2 size) {
  const bool isResized = size != _size;
  // Children hang on both the size and the pivot, as AnchorPoint uses both. When neither has
  // changed, the walk down the tree ends here.
  if (!isResized && _pivot == _pivotOfChildren) return;
  _size = size;
  _pivotOfChildren = _pivot;
  const std::vector<SceneObject*>& children = Owner()->Children();
  for (std::size_t i = 0; i < children.size(); ++i) {
    if (auto* child = children[i]->Get<RectTransform>()) {
      // Takes over a move made by code first; Update alone would write the old place over it.
      child->FollowObject();
      child->Update();
    }
  }
  // Comes after the children, so listeners find them already laid out in the new size. A change of
  // pivot alone isn't published.
  if (isResized) _onSizeChanged.Publish(size);
}

void RectTransform::OnChildrenChanged() {
  for (const SceneObject* child : Owner()->Children()) {
    if (auto* rect = child->Get<RectTransform>()) rect->FollowObject();
  }
}

Vector2 RectTransform::AnchoredPosition() const {
  Follow();
  return _anchored;
}

// With a size delta of 100, a pivot of 0.5 and an offset of 10, the lower offset is -40 and the
// upper one 60.
Vector2 RectTransform::OffsetMin() const {
  return AnchoredPosition() - _sizeDelta * _pivot;
}

Vector2 RectTransform::OffsetMax() const {
  return AnchoredPosition() + _sizeDelta * (Vector2{1, 1} - _pivot);
}

void RectTransform::SetAnchors(Vector2 min, Vector2 max) {
  Follow();
  if (_locked || (min == _anchorMin && max == _anchorMax)) return;
  _anchorMin = min;
  _anchorMax = max;
  Update();
}

void RectTransform::SetPivot(Vector2 pivot) {
  Follow();
  if (_locked || pivot == _pivot) return;
  // The offset stays, so the rectangle shifts around its pivot: at a width of 100, going from 0.5
  // to 0 moves it 50 to the right.
  _pivot = pivot;
  Update();
}

void RectTransform::SetAnchoredPosition(Vector2 position) {
  Follow();
  if (_locked || position == _anchored) return;
  _anchored = position;
  Update();
}

void RectTransform::SetSizeDelta(Vector2 size) {
  Follow();
  // Noted even if the delta stays the same, since layouts ask for what was given. A lock doesn't
  // stop this setter.
  _givenSize = size;
  _hasGivenSize = true;
  if (size == _sizeDelta) return;
  _sizeDelta = size;
  Update();
}

void RectTransform::SetOffsetMin(Vector2 offset) {
  // Read before the size changes, to hold the opposite edge. From offsets -40 and 60 with pivot
  // 0.5, a new lower offset of -60 gives delta 120 and position 0, and the upper offset is still
  // 60.
  const Vector2 max = OffsetMax();
  SetSizeDelta(max - offset);
  SetAnchoredPosition(offset + _sizeDelta * _pivot);
}

void RectTransform::SetOffsetMax(Vector2 offset) {
  const Vector2 min = OffsetMin();
  SetSizeDelta(offset - min);
  SetAnchoredPosition(min + _sizeDelta * _pivot);
}

void RectTransform::Pin(Vector2 corner, Vector2 position, Vector2 size) {
  SetAnchors(corner, corner);
  SetPivot(corner);
  SetSizeDelta(size);
  SetAnchoredPosition(position);
}

void RectTransform::Stretch(float left, float top, float right, float bottom) {
  SetAnchors({0, 0}, {1, 1});
  // In a parent 300 wide, 10 from the left and 20 from the right make a delta of -30 and so a
  // width of 270. With pivot 0.5 the position is 10 - 15 = -5.
  SetSizeDelta({-left - right, -top - bottom});
  SetAnchoredPosition(Vector2{left, bottom} + _sizeDelta * _pivot);
}

void RectTransform::SetSize(Vector2 size) {
  const RectTransform* parent = Parent();
  // The anchors' span is taken off, as Update adds it again: 150 wide in a parent of 200 with
  // anchors 0 and 1 is a delta of -50.
  SetSizeDelta(parent ? size - (_anchorMax - _anchorMin) * parent->Size() : size);
}

void RectTransform::SetSize(Axis axis, float size) {
  SetSize(axis == Axis::Horizontal ? Vector2{size, Height()} : Vector2{Width(), size});
}

Vector2 RectTransform::Size() const {
  Follow();
  return _size;
}

Rect RectTransform::LocalRect() const {
  const Vector2 size = Size();
  return {-_pivot.X * size.X, -_pivot.Y * size.Y, size.X, size.Y};
}

std::array<Vector3, 4> RectTransform::WorldCorners() const {
  const Rect rect = LocalRect();
  const SceneObject* object = Owner();
  return {object->TransformPoint({rect.X, rect.Y, 0}),
          object->TransformPoint({rect.X, rect.MaxY(), 0}),
          object->TransformPoint({rect.MaxX(), rect.MaxY(), 0}),
          object->TransformPoint({rect.MaxX(), rect.Y, 0})};
}

Rect RectTransform::WorldRect() const {
  return Place().Around(LocalRect());
}

std::optional<Vector2> RectTransform::ToLocal(Vector2 screenPoint) const {
  if (const Camera* camera = WorldCameraOf(*this)) {
    return WorldCanvas::PointInPlaneOf(*Owner(), camera->ScreenPointToRay(screenPoint));
  }
  Vector2 point;
  if (!Place().Invert(screenPoint, point)) return std::nullopt;
  return point;
}

Vector2 RectTransform::ToScreen(Vector2 localPoint) const {
  // This also brings the objects above it into their places.
  const Vector2 onScreen = Place()(localPoint);
  const Camera* camera = WorldCameraOf(*this);
  if (!camera) return onScreen;
  const Vector3 seen =
      camera->WorldToScreenPoint(Owner()->TransformPoint({localPoint.X, localPoint.Y, 0}));
  return {seen.X, seen.Y};
}

Affine RectTransform::Place() const {
  Affine place;
  // Objects without a rectangle count too, since their position, turn and scale also carry what is
  // below them.
  for (const SceneObject* object = Owner(); object; object = object->Parent()) {
    if (const auto* rect = object->Get<RectTransform>()) rect->Follow();
    place = place.Within(PlaceOf(*object));
  }
  return place;
}

Affine RectTransform::PlaceInParent() const {
  Follow();
  const Affine place = PlaceOf(*Owner());
  if (ShownScale == 1) return place;
  // Keeps the middle still: with a scale of 0.9 and the middle at 50, the rest is 5, and 50 × 0.9
  // + 5 is 50 again.
  const Vector2 rest = LocalRect().Center() * (1 - ShownScale);
  return Affine{ShownScale, 0, 0, ShownScale, rest.X, rest.Y}.Within(place);
}

void RectTransform::SetLocked(bool locked) {
  // Under the old state: a move made before locking is kept, and one made while locked is undone
  // before unlocking.
  Follow();
  _locked = locked;
}

const RectTransform::PartList& RectTransform::Parts() const {
  const std::vector<Component*>& components = Owner()->Components();
  const bool isKnown =
      std::ranges::equal(components, _partsOf, [](const Component* component, const auto& known) {
        // The type is compared as well as the address, because a new component may lie where a
        // removed one was.
        return component == known.first && &typeid(*component) == known.second;
      });
  if (isKnown) return _parts;
  _parts = {};
  _partsOf.clear();
  const auto find = [](Component* component, auto*& part) {
    // The first component of a kind wins, and one component may fill several fields.
    if (!part) part = dynamic_cast<std::remove_reference_t<decltype(part)>>(component);
  };
  for (Component* component : components) {
    _partsOf.emplace_back(component, &typeid(*component));
    find(component, _parts.Canvas);
    find(component, _parts.Group);
    find(component, _parts.Mask);
    find(component, _parts.Graphic);
    find(component, _parts.Selectable);
    find(component, _parts.Layout);
    find(component, _parts.Element);
    find(component, _parts.Fitter);
    find(component, _parts.Aspect);
  }
  return _parts;
}

void RectTransform::Drive(Axis axis, float fromCorner, float size) {
  Follow();
  Vector2 min = _anchorMin, max = _anchorMax, anchored = _anchored, delta = _sizeDelta;
  if (axis == Axis::Horizontal) {
    min.X = max.X = 0;
    delta.X = size;
    // From the parent's left edge to the pivot: 10 from the corner, 100 wide and pivot 0.5 give
    // 60. Downwards the same numbers give -60, as y points up.
    anchored.X = fromCorner + size * _pivot.X;
  } else {
    min.Y = max.Y = 1;
    delta.Y = size;
    anchored.Y = -fromCorner - size * (1 - _pivot.Y);
  }
  // A lock leaves just the size to the layout.
  if (_locked) min = _anchorMin, max = _anchorMax, anchored = _anchored;
  if (min == _anchorMin && max == _anchorMax && anchored == _anchored && delta == _sizeDelta) {
    return;
  }
  _anchorMin = min;
  _anchorMax = max;
  _anchored = anchored;
  _sizeDelta = delta;
  Update();
}

void RectTransform::DriveSize(Axis axis, float size) {
  // SetSize notes its size as given, so the earlier one is put back afterwards. Differences up to
  // 0.01 are passed over.
  const Vector2 given = _givenSize;
  const bool hasGiven = _hasGivenSize;
  if (std::abs(Size(axis) - size) > 0.01f) SetSize(axis, size);
  _givenSize = given;
  _hasGivenSize = hasGiven;
}

void RectTransform::DriveRoot(Vector2 size, float scale, Vector2 position) {
  _isRoot = true;
  _isPlaced = true;
  SceneObject* object = Owner();
  const Vector3 outer = object->Parent() ? object->Parent()->WorldScale() : Vector3::One();
  // Divided by the parent's scale so that the given one holds in the world: 2 below a parent
  // scaled by 4 becomes 0.5.
  object->SetLocalScale({scale / outer.X, scale / outer.Y, scale / outer.Z});
  object->SetPosition({position.X, position.Y, 0});
  Resize(size);
}

}  // namespace Zorvan
