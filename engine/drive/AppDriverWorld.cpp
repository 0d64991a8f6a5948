/*
 * Moves somebody through the world by feeding keys and strokes to the running app. Walking and
 * turning are loops that measure what is still missing, act, let frames pass and measure again.
 * The camera ties it together: keys are chosen relative to its view and taps are placed through
 * it, so a tap first waits for the view to rest. What can't be reached ends in a DriveError.
 */
#include <algorithm>
#include <cmath>

#include "engine/core/AtEnd.h"
#include "engine/drive/AppDriver.h"
#include "engine/input/Input.h"
#include "engine/navigation/NavMesh.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/window/Screen.h"

// What a person does in the world, behind the controls.
namespace Zorvan {

namespace {

// Seconds without getting anywhere.
constexpr double MostStuck = 3;

Camera& MainCamera() {
  Camera* camera = Camera::Main();
  if (!camera) throw DriveError("no camera shows the world");
  return *camera;
}

// Of the eight ways that four keys give, the nearest; none lets go of all.
void HoldKeysFor(Vector3 way) {
  // The sine of half the angle between two of those ways.
  constexpr float Enough = 0.38f;
  Input& input = Input::Current();
  const std::pair<Key, float> keys[] = {
      {Key::W, way.Z}, {Key::S, -way.Z}, {Key::D, way.X}, {Key::A, -way.X}};
  for (const auto& [key, part] : keys) {
    // Only a change is fed, so a key that stays held gets no second press. A way 20° to the right
    // of ahead has X = 0.34 and holds W alone; at 30° X is 0.5, and D joins it.
    if (input.IsDown(key) != (part > Enough)) input.FeedKey(key, part > Enough);
  }
}

// Round whatever stands in between, where a navigation mesh knows of it.
Vector3 NextTurn(Vector3 from, Vector3 to) {
  const auto mesh = NavMesh::Near(from);
  for (const Vector3& corner : mesh ? mesh->FindPath(from, to).Corners : std::vector<Vector3>()) {
    // A corner this near, height aside, counts as reached; heading for it would give hardly any
    // direction.
    if ((corner - from).WithY(0).Length() > 0.15f) return corner;
  }
  return to;
}

Vector2 OpenSpot() {
  const Screen& screen = Screen::Current();
  return Vector2{0.5f, 0.6f} *
         Vector2{static_cast<float>(screen.Width()), static_cast<float>(screen.Height())};
}

Vector3 MiddleInWorld(SceneObject& thing) {
  for (const Collider* collider : thing.AllInChildren<Collider>()) {
    if (collider->IsEnabled() && !collider->IsTrigger) return collider->WorldBounds().Center;
  }
  if (const auto* shown = thing.GetInChildren<Renderer>()) return shown->WorldBounds().Center;
  const auto* zone = thing.GetInChildren<Collider>();
  return zone ? zone->WorldBounds().Center : thing.Position();
}

// The camera comes after whom it shows, and nobody aims while it does. One that sways never rests.
void WaitForView(AppDriver& app) {
  constexpr int MostFrames = 180;
  const auto look = [] {
    const SceneObject& eye = *MainCamera().Owner();
    return std::pair(eye.Position(), eye.Rotation());
  };
  auto [place, turn] = look();
  for (int frame = 0; frame < MostFrames; ++frame) {
    app.Step();
    const auto [newPlace, newTurn] = look();
    // One still frame is enough. When the frames run out the wait ends just the same, without an
    // error.
    if (Vector3::Distance(place, newPlace) < 0.001f && Quaternion::Angle(turn, newTurn) < 0.02f) {
      return;
    }
    place = newPlace;
    turn = newTurn;
  }
}

}  // namespace

void AppDriver::WalkTo(SceneObject* walker, Vector3 place, float within,
                       const std::function<bool()>& orUntil) {
  const App::Scope scope(_app);
  const Ref<SceneObject> who = walker;
  // Lets go of the keys on a throw as well. It is declared after the scope, so it runs while the
  // scope still holds.
  const AtEnd stop([] { HoldKeysFor({}); });
  Vector3 passed = who->Position();
  double stuck = 0, walked = 0;
  while (who && (place - who->Position()).WithY(0).Length() > within && !(orUntil && orUntil())) {
    const Vector3 here = who->Position();
    stuck += FrameTime;
    walked += FrameTime;
    // Progress means getting half a unit away from the last noted place. Walking in wide circles
    // passes this test, and ends only at the 600 seconds.
    if (Vector3::Distance(here, passed) > 0.5f) passed = here, stuck = 0;
    if (stuck > MostStuck || walked > 600) {
      throw DriveError("\"" + who->Name() + "\" gets no further than " + std::to_string(here.X) +
                       ", " + std::to_string(here.Z));
    }
    // The keys work relative to the view, so the way is turned back by the camera's yaw: straight
    // ahead of the camera becomes +Z, which is W.
    const Quaternion view = Quaternion::FromEuler({0, MainCamera().Owner()->EulerAngles().Y, 0});
    HoldKeysFor(view.Inverse() * (NextTurn(here, place) - here).WithY(0).Normalized());
    Step();
  }
  HoldKeysFor({});
  Frames(2);
}

void AppDriver::LookAround(Vector2 way, double seconds) {
  const App::Scope scope(_app);
  Stroke({{OpenSpot() - way / 2, way}}, seconds);
}

void AppDriver::LookTowards(Vector3 place) {
  const App::Scope scope(_app);
  const auto offBy = [&] {
    const SceneObject& eye = *MainCamera().Owner();
    return Vector3::SignedAngle(eye.Forward().WithY(0), (place - eye.Position()).WithY(0),
                                Vector3::Up());
  };
  // How far a stroke turns the view is the app's matter, and is learnt from the strokes.
  const float longest = static_cast<float>(Screen::Current().Width()) * 0.6f;
  float pixelsPerDegree = 3;
  for (int stroke = 0; stroke < 24; ++stroke) {
    const float before = offBy();
    if (std::abs(before) < 4) return;
    const float wanted = before * pixelsPerDegree;
    const float pixels = std::copysign(std::clamp(std::abs(wanted), 24.0f, longest), wanted);
    LookAround({pixels, 0});
    WaitForView(*this);
    // Brings the difference into ±180: from 170 to -170 is a turn of -20, not 340.
    const float turned = std::remainder(before - offBy(), 360.0f);
    // Off by 90 at 3 pixels a degree gives a stroke of 270; if that turns 45, the next reckons
    // with 6. A view that turns the other way makes the number negative, which mends the direction
    // too.
    pixelsPerDegree = std::abs(turned) > 0.5f ? pixels / turned : pixelsPerDegree * 2;
  }
  throw DriveError("the view can't be turned to that place");
}

void AppDriver::Pinch(float factor, double seconds) {
  const App::Scope scope(_app);
  const float widest = static_cast<float>(Screen::Current().Width()) * 0.3f;
  // On a screen 1000 wide, factor 2 moves each finger from 150 to 300 off the spot, and 0.5 from
  // 300 to 150.
  const Vector2 start{widest / std::max(factor, 1.0f), 0}, way = start * (factor - 1);
  Stroke({{OpenSpot() - start, -way}, {OpenSpot() + start, way}}, seconds);
}

void AppDriver::TapInWorld(SceneObject* thing) {
  const App::Scope scope(_app);
  const Ref wanted = thing;
  WaitForView(*this);
  TapInWorld(MiddleInWorld(*wanted));
}

void AppDriver::TapInWorld(Vector3 point) {
  const App::Scope scope(_app);
  WaitForView(*this);
  const Vector3 seen = MainCamera().WorldToViewportPoint(point);
  // A point behind the camera can still come out between 0 and 1, hence the test of Z.
  if (seen.Z <= 0 || seen.X < 0 || seen.X > 1 || seen.Y < 0 || seen.Y > 1) {
    throw DriveError("what is to be tapped is out of view");
  }
  const Vector3 onScreen = MainCamera().WorldToScreenPoint(point);
  TapAt({onScreen.X, onScreen.Y});
}

}  // namespace Zorvan
