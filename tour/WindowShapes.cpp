#include "tour/WindowShapes.h"

#include <algorithm>

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasList.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Selectable.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

struct Shape {
  const char* Name;
  int Width, Height;
};
constexpr Shape Shapes[] = {
    {"wide", 1920, 1080}, {"tall", 1080, 1920}, {"21:9", 2520, 1080}, {"nearly square", 1200, 1080}};

// For the screen to turn, and for its other form to come in.
constexpr int MostFrames = 120;

struct Control {
  std::string Name;
  Ref<SceneObject> Object;
};

bool IsOpenAt(const SceneObject& part, const RectTransform& place) {
  const SceneObject* hit =
      EventSystem::Current().ObjectAt(place.ToScreen(place.LocalRect().Center()));
  return hit && (hit == &part || hit->IsBelow(&part));
}

// Not cut off, and no ground that closes something when one taps beside it.
bool IsWhole(const RectTransform& control) {
  const Screen& screen = Screen::Current();
  const Rect place = control.WorldRect();
  const Rect shown = place.Intersection(Rect(0, 0, screen.Width(), screen.Height()));
  const bool isGround = shown.Width >= screen.Width() - 1 && shown.Height >= screen.Height() - 1;
  return !isGround && shown.Width >= place.Width * 0.9f && shown.Height >= place.Height * 0.9f;
}

bool CanPress(const SceneObject& control) {
  const auto& place = *control.Get<RectTransform>();
  return IsWhole(place) && IsOpenAt(control, place);
}

// At once, or after some scrolling.
bool CanReach(const SceneObject& control) {
  if (CanPress(control)) return true;
  const SceneObject* parent = control.Parent();
  const auto* scroll = parent ? parent->GetInParents<ScrollView>() : nullptr;
  if (!scroll || !(scroll->Vertical || scroll->Horizontal)) return false;
  return IsOpenAt(*scroll->Owner(), *scroll->Viewport()) || CanReach(*scroll->Owner());
}

std::vector<Selectable*> ControlsOnScreen() {
  std::vector<Selectable*> controls;
  for (const Canvas* canvas : CanvasList::Current().InOrder()) {
    std::ranges::copy_if(canvas->Owner()->AllInChildren<Selectable>(), std::back_inserter(controls),
                         &Selectable::Reacts);
  }
  return controls;
}

std::vector<Control> WhatCanBePressed() {
  std::vector<Control> found;
  for (const Selectable* control : ControlsOnScreen()) {
    SceneObject* object = control->Owner();
    if (CanPress(*object)) found.push_back({object->Name(), object});
  }
  return found;
}

// Lists fill themselves anew, and some screens have another form: then another one of the name does.
std::vector<std::string> Lost(const std::vector<Control>& before) {
  const std::vector<Selectable*> now = ControlsOnScreen();
  std::vector<std::string> lost;
  for (const Control& control : before) {
    const bool isThere = control.Object && control.Object->IsActive();
    if (isThere && CanReach(*control.Object)) continue;
    const bool hasOther = !isThere && std::ranges::any_of(now, [&](const Selectable* other) {
      return other->Owner()->Name() == control.Name && CanReach(*other->Owner());
    });
    if (!hasOther) lost.push_back(control.Name);
  }
  return lost;
}

std::vector<std::string> LostAfterTurn(AppDriver& app, const std::vector<Control>& before) {
  std::vector<std::string> lost;
  for (int frame = 0; frame < MostFrames; frame += 4) {
    app.Frames(4);
    lost = app.In([&] { return Lost(before); });
    if (lost.empty()) break;
  }
  return lost;
}

}  // namespace

std::vector<std::string> WindowShapes::Try(AppDriver& app, const std::string& picture) {
  const App::Scope scope(app.GetApp());
  const std::vector<Control> before = WhatCanBePressed();
  std::vector<std::string> names;
  for (const Control& control : before) names.push_back(control.Name);
  std::ranges::sort(names);
  const auto [first, last] = std::ranges::unique(names);
  names.erase(first, last);
  if (names.empty() || !_tried.insert(names).second) return {};

  Screen& screen = Screen::Current();
  const Shape own{"its own shape again", screen.Width(), screen.Height()};
  std::vector<std::string> losses;
  const auto turn = [&](const Shape& shape) {
    screen.Resize(shape.Width, shape.Height);
    const std::vector<std::string> lost = LostAfterTurn(app, before);
    if (getenv("SHAPES")) app.SavePicture(picture + "-" + shape.Name + ".png");
    if (lost.empty()) return;
    app.SavePicture(picture + "-" + shape.Name + ".png");
    std::string all = shape.Name;
    all += ":";
    for (const std::string& name : lost) all += " " + name;
    losses.push_back(all);
  };
  screen.SetInWindow(true);
  for (const Shape& shape : Shapes) turn(shape);
  turn(own);
  screen.SetInWindow(false);
  return losses;
}

}  // namespace Zorvan
