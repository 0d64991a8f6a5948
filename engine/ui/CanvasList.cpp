/*
 * Turns the enabled root canvases into one flat list of graphics, bottom to top, for drawing or
 * for finding what a touch hits. Walk goes depth first through the rectangles and hands each child
 * a copy of its parent's clip, alpha, order and window, so siblings do not affect each other.
 * CanvasList keeps the canvases as they were added, sorts a copy on request and, in the layout
 * phase, updates the controls' looks before the layout runs.
 */
#include "engine/ui/CanvasList.h"

#include <algorithm>

#include "engine/core/AppStatic.h"
#include "engine/core/SceneObject.h"
#include "engine/render/CameraCanvas.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutPass.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/ScreenPicture.h"
#include "engine/ui/Selectable.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

// From -1e7 to 1e7 both ways: the starting clip for a walk that no screen bounds.
constexpr Rect Everywhere{-1e7f, -1e7f, 2e7f, 2e7f};

// Equal ones keep their places.
template <class T, class TOrder>
std::vector<T> Sorted(const std::vector<T>& values, TOrder order) {
  std::vector<T> sorted;
  sorted.reserve(values.size());
  for (const T& value : values) {
    // upper_bound puts a value behind its equals: from orders 0, 5, 0 the second 0 lands between
    // the first and the 5.
    const auto place = std::ranges::upper_bound(sorted, std::invoke(order, value), {}, order);
    sorted.insert(place, value);
  }
  return sorted;
}

// A mask has the shape of the image that it lies on, inside the border. One that is turned is a
// plain rectangle.
std::optional<RoundWindow> RoundWindowOf(const RectTransform::PartList& parts,
                                         const CanvasItem& state) {
  const auto* image = dynamic_cast<const Image*>(parts.Graphic);
  const Affine& place = state.Place;
  if (!image || image->Look().Corners == Corners() || place.XY != 0 || place.YX != 0) return {};
  const float border = image->Look().BorderWidth;
  // The radius is what the border leaves of it: 24 with a border of 4 at scale 0.5 gives 10. A
  // border wider than the radius leaves a square corner.
  const auto inner = [&](float radius) { return std::max(0.f, radius - border) * place.XX; };
  const Corners& corners = image->Look().Corners;
  return RoundWindow{place.Around(state.Area.Grown(-border)),
                     {inner(corners.TopLeft), inner(corners.TopRight), inner(corners.BottomRight),
                      inner(corners.BottomLeft)}};
}

class Walk {
 public:
  explicit Walk(bool forTouches, const SceneObject* pressed = nullptr)
      : _forTouches(forTouches), _pressed(pressed) {}

  // `state` already holds the rectangle's own place.
  void Visit(RectTransform* rect, CanvasItem state) {
    const RectTransform::PartList& parts = rect->Parts();
    state.Area = rect->LocalRect();
    if (parts.Canvas && parts.Canvas->IsEnabled() && !parts.Canvas->IsRoot()) {
      // An order can only rise: below order 10, a canvas with 5 stays at 10.
      state.Order = std::max(state.Order, parts.Canvas->SortOrder);
      _isSorted &= _items.empty() || _items.back().Order <= state.Order;
    }
    if (parts.Group && parts.Group->IsEnabled()) {
      if (parts.Group->IgnoresParents) state.Alpha = 1;
      state.Alpha *= parts.Group->Alpha;
      // Leaves out the whole branch. Touches go by the groups' flags alone, so a group with alpha
      // 0 can still take them.
      if (_forTouches ? !TakesTouches(*parts.Group) : state.Alpha <= 0) return;
    }
    if (parts.Graphic && parts.Graphic->IsEnabled() && Counts(*parts.Graphic)) {
      state.Graphic = parts.Graphic;
      state.Version = parts.Graphic->Version();
      _isSorted &= _items.empty() || _items.back().Order <= state.Order;
      // Added before the mask beside it is applied, so a mask does not cut the graphic that it
      // lies on.
      _items.push_back(state);
    }
    if (const RectMask* mask = parts.Mask; mask && mask->IsEnabled()) {
      const Rect window = Rect::FromMinMax(state.Area.Min() + Vector2{mask->Left, mask->Bottom},
                                           state.Area.Max() - Vector2{mask->Right, mask->Top});
      state.Clip = state.Clip.Intersection(state.Place.Around(window));
      if (state.Clip.IsEmpty()) return;
      // A mask without round corners leaves an outer window in force; a round one takes its place,
      // while Clip keeps the cut of both.
      if (auto round = RoundWindowOf(parts, state)) state.Window = round;
    }
    for (SceneObject* child : rect->Owner()->Children()) {
      if (!child->IsActive()) continue;
      auto* childRect = child->Get<RectTransform>();
      // A child without a rectangle is left out together with all below it.
      if (!childRect) continue;
      CanvasItem childState = state;
      childState.Place = childRect->PlaceInParent().Within(state.Place);
      Visit(childRect, childState);
    }
  }

  std::vector<CanvasItem> Take() const {
    return _isSorted ? _items : Sorted(_items, &CanvasItem::Order);
  }

 private:
  bool Counts(const Graphic& graphic) const {
    return _forTouches ? graphic.RaycastTarget : !graphic.DrawsNothing();
  }
  bool TakesTouches(const CanvasGroup& group) const {
    return group.BlocksTouches ||
           (group.KeepsPresses && _pressed && _pressed->IsBelow(group.Owner()));
  }

  std::vector<CanvasItem> _items;
  bool _forTouches;
  const SceneObject* _pressed;
  // Turns false once an item's order falls below the one before it, as after a raised canvas; only
  // then does Take have to sort.
  bool _isSorted = true;
};

std::vector<CanvasItem> Collect(const std::vector<Canvas*>& canvases, bool forTouches,
                                const SceneObject* pressed = nullptr) {
  Walk walk(forTouches, pressed);
  const Screen& screen = Screen::Current();
  const Rect all(0, 0, screen.Width(), screen.Height());
  for (const Canvas* canvas : canvases) {
    // A canvas with a render texture as its target does not lie on the screen.
    if (CameraCanvas::TargetOf(*canvas)) continue;
    walk.Visit(canvas->Rect(),
               {.Place = canvas->Rect()->Place(), .Clip = all, .Order = canvas->SortOrder});
  }
  return walk.Take();
}

std::vector<CanvasItem> CollectBelow(RectTransform* root, const Affine& place, bool forTouches) {
  Walk walk(forTouches);
  walk.Visit(root, {.Place = place, .Clip = Everywhere});
  return walk.Take();
}

}  // namespace

CanvasList& CanvasList::Current() {
  static AppStatic<CanvasList> list;
  return *list;
}

CanvasList::CanvasList() {
  EventSystem::Current();
  ScreenPicture::Current();
  App::Current().OnPhase(FramePhase::Layout, [this] {
    // Looks go first, so that what they change is laid out in the same frame.
    for (const Canvas* canvas : InOrder()) UpdateLooks(*canvas->Owner());
    LayoutPass::RunAll();
  });
  Screen::Current().OnChanged().Subscribe([this] {
    for (Canvas* canvas : InOrder()) canvas->FitScreen();
  });
}

void CanvasList::Add(Canvas* canvas) {
  _canvases.push_back(canvas);
}
void CanvasList::Remove(Canvas* canvas) {
  std::erase(_canvases, canvas);
}

std::vector<Canvas*> CanvasList::InOrder() const {
  return Sorted(_canvases, &Canvas::SortOrder);
}

std::vector<CanvasItem> CanvasList::DrawnItems() const {
  return Collect(InOrder(), false);
}
std::vector<CanvasItem> CanvasList::TouchedItems(const SceneObject* pressed) const {
  return Collect(InOrder(), true, pressed);
}

std::vector<CanvasItem> CanvasList::DrawnItemsOf(RectTransform* root, const Affine& place) {
  return CollectBelow(root, place, false);
}

std::vector<CanvasItem> CanvasList::TouchedItemsOf(RectTransform* root) {
  return CollectBelow(root, {}, true);
}

// The root's own control is left out. Objects without a rectangle are passed through here, unlike
// in Walk.
void CanvasList::UpdateLooks(const SceneObject& root) {
  for (SceneObject* child : root.Children()) {
    if (!child->IsActive()) continue;
    if (const auto* rect = child->Get<RectTransform>()) {
      if (Selectable* selectable = rect->Parts().Selectable) selectable->UpdateLook();
    }
    UpdateLooks(*child);
  }
}

}  // namespace Zorvan
