#include "tour/WindowShapes.h"

#include <algorithm>

#include "app/social/notifications/banner/InAppNotificationManager.h"
#include "app/ui/notice/AppPushNotify.h"
#include "app/world/maps/spots/MiniMapSpotIcon.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasList.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Selectable.h"
#include "engine/window/Screen.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

struct Shape {
  const char* Name;
  int Width, Height;
};
constexpr Shape Shapes[] = {
    {"wide", 1920, 1080}, {"tall", 1080, 1920}, {"21-9", 2520, 1080}, {"square", 1200, 1080}};

// For the screen to turn, and for its other form to come in.
constexpr int MostFrames = 240;

struct Control {
  std::string Name;
  Ref<SceneObject> Object;
  // Makes its rows only while they are in sight.
  Ref<ScrollView> List;
  Vector2 ListPosition;
};

// It may lie over anything until its reader closes it or its time is over.
bool IsNotice(const SceneObject* object) {
  return object->GetInParents<Notification::InAppNotificationManager>() ||
         object->GetInParents<AppPushNotify>();
}

bool IsOpenAt(const SceneObject& part, const RectTransform& place) {
  const std::vector<SceneObject*> hits =
      EventSystem::Current().ObjectsAt(place.ToScreen(place.LocalRect().Center()));
  const auto hit = std::ranges::find_if_not(hits, IsNotice);
  return hit != hits.end() && (*hit == &part || (*hit)->IsBelow(&part));
}

// What the screen and the masks around it leave of it.
Rect ShownPart(const RectTransform& control) {
  const Screen& screen = Screen::Current();
  Rect shown = control.WorldRect().Intersection(Rect(0, 0, screen.Width(), screen.Height()));
  for (const SceneObject* around = control.Owner()->Parent(); around; around = around->Parent()) {
    if (around->Get<RectMask>()) {
      shown = shown.Intersection(around->Get<RectTransform>()->WorldRect());
    }
  }
  return shown;
}

// Not cut off, and no ground that takes the taps beside what lies on it.
bool IsWhole(const RectTransform& control) {
  const Screen& screen = Screen::Current();
  const Rect place = control.WorldRect();
  const Rect shown = ShownPart(control);
  const bool isGround = shown.Width * shown.Height > 0.5f * screen.Width() * screen.Height();
  return !isGround && shown.Width >= place.Width * 0.9f && shown.Height >= place.Height * 0.9f;
}

bool CanPress(const SceneObject& control) {
  const auto& place = *control.Get<RectTransform>();
  return IsWhole(place) && IsOpenAt(control, place);
}

ScrollView* ListAround(const SceneObject& part) {
  return part.Parent() ? part.Parent()->GetInParents<ScrollView>() : nullptr;
}

bool CanScroll(const ScrollView* list) {
  if (!list || !list->IsActive() || !(list->Vertical || list->Horizontal)) return false;
  return IsOpenAt(*list->Owner(), *list->Viewport()) || CanScroll(ListAround(*list->Owner()));
}

// At once, or after some scrolling.
bool CanReach(const SceneObject& control) {
  return CanPress(control) || CanScroll(ListAround(control));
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
    // The spots of a map leave the window with it, and a finger brings them back.
    if (!CanPress(*object) || object->GetInParents<MiniMapSpotIcon>()) continue;
    ScrollView* list = ListAround(*object);
    found.push_back({object->Name(), object, list, list ? list->NormalizedPosition() : Vector2()});
  }
  return found;
}

// Lists fill themselves anew, and some screens have another form: then another one of the name does.
bool IsAtHand(const Control& control) {
  if (control.Object && control.Object->IsActive()) return CanReach(*control.Object);
  if (CanScroll(control.List.Get())) return true;
  return std::ranges::any_of(ControlsOnScreen(), [&](const Selectable* other) {
    return other->Owner()->Name() == control.Name && CanReach(*other->Owner());
  });
}

std::vector<Control> LostAfterTurn(AppDriver& app, std::vector<Control> controls) {
  for (int frame = 0; frame < MostFrames && !controls.empty(); frame += 4) {
    app.Frames(4);
    AwaitCityAnswers(app);
    app.In([&] { std::erase_if(controls, IsAtHand); });
  }
  return controls;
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
  const Shape own{"back", screen.Width(), screen.Height()};
  std::vector<std::string> losses;
  const auto turn = [&](const Shape& shape) {
    screen.Resize(shape.Width, shape.Height);
    const std::vector<Control> lost = LostAfterTurn(app, before);
    if (lost.empty()) return;
    app.SavePicture(picture + "-" + shape.Name + ".png");
    std::string all = shape.Name;
    all += ":";
    for (const Control& control : lost) all += " " + control.Name;
    losses.push_back(all);
  };
  screen.SetInWindow(true);
  for (const Shape& shape : Shapes) turn(shape);
  turn(own);
  screen.SetInWindow(false);
  // Lists that another form has filled anew begin at their top once more.
  app.Frames(4);
  for (const Control& control : before) {
    if (control.List) control.List->SetNormalizedPosition(control.ListPosition);
  }
  return losses;
}

}  // namespace Zorvan
