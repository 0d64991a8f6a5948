#include "engine/ui/KeyboardFocus.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/App.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasList.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/IKeyboardStops.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollIntoView.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/SecondPress.h"
#include "engine/ui/TakesTaps.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

constexpr int AboveAll = 30000;
constexpr float FrameWidth = 6, EdgeWidth = 2;

std::vector<Rect> PlacesOn(const SceneObject& object) {
  if (auto* stops = object.Get<IKeyboardStops>()) return stops->KeyboardStops();
  const auto* control = object.Get<Selectable>();
  if (!control || !control->IsActiveAndEnabled() || !control->Reacts()) return {};
  return {object.Get<RectTransform>()->WorldRect()};
}

// With the plate that hangs over the edge of a round button: its name, or a count.
Rect WithPlates(const SceneObject& control, Rect place) {
  if (!control.Get<Selectable>()) return place;
  for (const SceneObject* child : control.Children()) {
    if (!child->IsActive() || !child->Get<Image>() || !child->GetInChildren<Text>()) continue;
    place = place.Union(child->Get<RectTransform>()->WorldRect());
  }
  return place;
}

// What a finger on this graphic would press.
SceneObject* PressedThrough(SceneObject* object) {
  for (; object; object = object->Parent()) {
    if (!PlacesOn(*object).empty()) return object;
    if (object->Get<Selectable>()) return nullptr;
  }
  return nullptr;
}

// Whether it may come in sight: nothing lies over the list that it is in.
bool IsInOpenList(const SceneObject& object) {
  const auto* list = object.Parent() ? object.Parent()->GetInParents<ScrollView>() : nullptr;
  if (!list || !(list->Vertical || list->Horizontal)) return false;
  return TakesTapsAt(list->Viewport()->WorldRect().Center(), *list->Owner()) ||
         IsInOpenList(*list->Owner());
}

// Lists use their rows again, so these may lie in another order than they were made.
struct Row {
  const SceneObject* List = nullptr;
  long FromTop = 0, FromLeft = 0;
};

Row RowOf(const SceneObject& object) {
  const auto* list = object.Parent() ? object.Parent()->GetInParents<ScrollView>() : nullptr;
  if (!list || !list->Content()) return {};
  const SceneObject* row = &object;
  while (row->Parent() != list->Content()->Owner()) {
    row = row->Parent();
    if (row == list->Owner()) return {};
  }
  const Rect place = row->Get<RectTransform>()->WorldRect();
  return {list->Owner(), -std::lround(place.MaxY()), std::lround(place.X)};
}

// How much of it is out of sight, in its own units. A wheel has keys of its own.
float HiddenHeight(const ScrollView& page) {
  if (!page.Vertical || !page.Content() || page.Movement == ScrollMovement::Unrestricted) return 0;
  return page.Content()->Height() - page.Viewport()->Height();
}

// The largest that could be dragged.
ScrollView* FindPage() {
  ScrollView* largest = nullptr;
  float most = 0;
  for (const CanvasItem& item : CanvasList::Current().TouchedItems()) {
    auto* page = item.Graphic->Owner()->GetInParents<ScrollView>();
    if (!page || !page->IsActiveAndEnabled() || HiddenHeight(*page) < 1) continue;
    const Rect view = page->Viewport()->WorldRect();
    const float area = view.Width * view.Height;
    if (area <= most || !TakesTapsAt(view.Center(), *page->Owner())) continue;
    largest = page;
    most = area;
  }
  return largest;
}

// Nothing is left of the world, where the arrow keys walk. What catches the taps beside an open
// list is not seen, and leaves it there.
bool IsWorldCovered() {
  const Screen& screen = Screen::Current();
  const std::vector<CanvasItem> drawn = CanvasList::Current().DrawnItems();
  const auto isCovered = [&](Vector2 point) {
    return EventSystem::Current().ObjectAt(point) &&
           std::ranges::any_of(drawn, [&](const CanvasItem& item) {
             return item.Graphic->Rect()->WorldRect().Contains(point);
           });
  };
  constexpr float Parts[] = {0.1f, 0.5f, 0.9f};
  return std::ranges::all_of(Parts, [&](float x) {
    return std::ranges::all_of(
        Parts, [&](float y) { return isCovered({screen.Width() * x, screen.Height() * y}); });
  });
}

// Whoever walks on, or presses escape beside the world, has done with its buttons: there the enter
// key is for writing to others.
bool LeadsIntoWorld(Key key) {
  constexpr Key Ways[] = {Key::Escape, Key::W,    Key::A,    Key::S,    Key::D,
                          Key::Up,     Key::Down, Key::Left, Key::Right};
  return std::ranges::find(Ways, key) != std::end(Ways) && !IsWorldCovered();
}

// What share of what is seen a key moves a page on.
float PageStepOf(Key key) {
  switch (key) {
    case Key::PageDown:
      return 0.8f;
    case Key::PageUp:
      return -0.8f;
    case Key::Down:
      return 0.2f;
    case Key::Up:
      return -0.2f;
    default:
      return 0;
  }
}

bool TurnPage(Key key) {
  const float share = PageStepOf(key);
  if (share == 0) return false;
  const bool isArrow = key == Key::Down || key == Key::Up;
  const SceneObject* selected = EventSystem::Current().Selected();
  // A field leaves the page keys to others.
  const bool isTaken =
      selected && selected->Get<ITypingHandler>() && (isArrow || !selected->Get<InputField>());
  if (isTaken || (isArrow && !IsWorldCovered())) return false;
  ScrollView* page = FindPage();
  if (!page) return false;
  const float step = share * page->Viewport()->Height() / HiddenHeight(*page);
  page->StopMovement();
  page->SetVerticalPosition(std::clamp(page->VerticalPosition() - step, 0.f, 1.f));
  return true;
}

}  // namespace

// Lies around the focused one for as long as that is the selected one. It hides while something
// covers that or a press is under way.
class KeyboardFocus::Frame : public Component {
 public:
  Stop Focused;

 protected:
  void OnLateFrame() override {
    if (!Focused.Object || EventSystem::Current().Selected() != Focused.Object.Get()) {
      return Destroy(Owner());
    }
    const std::optional<Rect> place = Focused.Place();
    SceneObject* shown = Owner()->Children().front();
    shown->SetActive(Focused.IsOpen());
    if (!place) return;
    const float scale = Owner()->GetInParents<Canvas>()->ScaleFactor();
    auto* border = RectTransform::Of(shown);
    border->SetAnchors({0, 0}, {0, 0});
    border->SetPivot({0, 0});
    // What fills the screen has its frame along the edges.
    const Screen& screen = Screen::Current();
    const Rect frame = WithPlates(*Focused.Object, *place)
                           .Grown(FrameWidth * scale)
                           .Intersection(Rect(0, 0, screen.Width(), screen.Height()));
    border->SetAnchoredPosition(frame.Min() / scale);
    border->SetSize(frame.Size() / scale);
  }
};

std::optional<Rect> KeyboardFocus::Stop::Place() const {
  if (!Object || !Object->IsActive()) return {};
  const std::vector<Rect> places = PlacesOn(*Object);
  if (Number >= std::ssize(places)) return {};
  return places[Number];
}

bool KeyboardFocus::Stop::IsOpen() const {
  const std::optional<Rect> place = Place();
  return place && TakesTapsAt(place->Center(), *Object);
}

bool KeyboardFocus::Handle(const TypingEvent& event) {
  if (event.What != TypingEvent::Kind::Key || event.Control) return false;
  if (event.Key == Key::Tab) {
    Move(event.Shift ? -1 : 1);
    return true;
  }
  if (TurnPage(event.Key)) return true;
  const SceneObject* selected = EventSystem::Current().Selected();
  if (!selected || selected != _focused.Object.Get() || selected->Get<InputField>()) return false;
  if (!selected->Get<ITypingHandler>() && LeadsIntoWorld(event.Key)) {
    EventSystem::Current().SetSelected(nullptr);
  }
  if (event.Key != Key::Enter && event.Key != Key::Space) return false;
  const bool isOpen = _focused.IsOpen();
  // What lies over it may know the key. While it only rests, the key is still meant for it.
  if (!isOpen && !TakesTaps(*selected)) return false;
  Input::Current().Take(event.Key);
  if (isOpen) Press();
  return true;
}

void KeyboardFocus::End() {
  _focused = {};
  _openers.clear();
  if (_frame) Destroy(_frame.Get());
}

// In the order of their screen. What lies under something else can't be pressed, so it isn't
// reached.
std::vector<KeyboardFocus::Stop> KeyboardFocus::Stops() {
  std::vector<SceneObject*> objects;
  for (const CanvasItem& item : CanvasList::Current().TouchedItems()) {
    SceneObject* object = PressedThrough(item.Graphic->Owner());
    if (object && std::ranges::find(objects, object) == objects.end()) objects.push_back(object);
  }
  for (auto first = objects.begin(); first != objects.end();) {
    const SceneObject* list = RowOf(**first).List;
    const auto end = std::find_if(first, objects.end(), [&](const SceneObject* object) {
      return RowOf(*object).List != list;
    });
    if (list) {
      std::stable_sort(first, end, [](const SceneObject* one, const SceneObject* other) {
        const Row a = RowOf(*one), b = RowOf(*other);
        return std::pair(a.FromTop, a.FromLeft) < std::pair(b.FromTop, b.FromLeft);
      });
    }
    first = end;
  }
  std::vector<Stop> stops;
  for (SceneObject* object : objects) {
    const int count = static_cast<int>(PlacesOn(*object).size());
    for (Stop stop{object}; stop.Number < count; ++stop.Number) {
      if (stop.IsOpen() || IsInOpenList(*object)) stops.push_back(stop);
    }
  }
  return stops;
}

void KeyboardFocus::Move(int step) {
  const std::vector<Stop> stops = Stops();
  const int count = static_cast<int>(stops.size());
  SceneObject* selected = EventSystem::Current().Selected();
  // A field that was tapped is selected as well.
  const Stop from = _focused.Object.Get() == selected ? _focused : Stop{selected};
  const auto now = std::ranges::find(stops, from);
  int place = now == stops.end() ? (step > 0 ? -1 : count) : static_cast<int>(now - stops.begin());
  if (now == stops.end()) {
    for (const Stop& opener : _openers) {
      const auto left = std::ranges::find(stops, opener);
      if (left != stops.end()) place = static_cast<int>(left - stops.begin()) - step;
    }
  }
  for (int tried = 0; tried < count; ++tried) {
    place = (place + step + count) % count;
    const Stop& next = stops[place];
    // A list that has scrolled for the one before may have taken this one's row away.
    const std::optional<Rect> part = next.Place();
    if (!part) continue;
    ScrollIntoView(*next.Object, *part);
    if (!next.IsOpen()) continue;
    _focused = next;
    EventSystem::Current().SetSelected(next.Object);
    return ShowFrame();
  }
}

void KeyboardFocus::Press() {
  const double before = std::exchange(_pressTime, App::Current().Time().UnscaledTime());
  const bool isSecond =
      !_openers.empty() && _openers.back() == _focused && SecondPress::IsSoonAfter(before);
  if (isSecond && SecondPress::WouldTakeBack(*_focused.Object)) return;
  std::erase_if(_openers, [](const Stop& opener) { return !opener.Object || opener.IsOpen(); });
  _openers.push_back(_focused);
  PointerEvent event;
  event.Position = _focused.Place()->Center();
  EventSystem::Send(_focused.Object, &IPointerClickHandler::OnPointerClick, event);
}

// A text field shows by itself that it has the keys.
void KeyboardFocus::ShowFrame() {
  if (_frame) Destroy(_frame.Get());
  if (_focused.Object->Get<InputField>()) return;
  Canvas* canvas = Canvas::Create("KeyboardFocus", AboveAll);
  _frame = canvas->Owner();
  auto* border = CreateUi("border", _frame)->Add<Image>();
  border->RaycastTarget = false;
  border->SetColor(Color::Clear());
  border->SetCorners(Theme::Current().Corner);
  border->SetBorder(Theme::Current().Accent, FrameWidth);
  // It lies on ground of its own colour, too.
  auto* edge = CreateUi("edge", border->Owner())->Add<Image>();
  edge->RaycastTarget = false;
  edge->SetColor(Color::Clear());
  edge->SetCorners(Theme::Current().Corner);
  edge->SetBorder(Color::White(), EdgeWidth);
  RectTransform::Of(edge->Owner())->SetAnchors({0, 0}, {1, 1});
  RectTransform::Of(edge->Owner())->SetSizeDelta({2 * EdgeWidth, 2 * EdgeWidth});
  _frame->Add<Frame>()->Focused = _focused;
}

}  // namespace Zorvan
