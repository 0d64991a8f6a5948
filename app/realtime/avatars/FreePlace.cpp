/*
 * Looks for a place to stand by testing the wanted one and then 24 points around it, three rings
 * of eight directions. What is good enough is a list of wishes, strictest first. The whole search
 * is done for one wish before the next is tried, so a better place farther off wins over a poorer
 * one nearby. Walls, floors and doorways are found by physics queries, members by their positions,
 * which are read when the wishes are made; a list of wishes is therefore good for one search, not
 * for keeping.
 */
#include "app/realtime/avatars/FreePlace.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <iterator>
#include <optional>
#include <vector>

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/Characters.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/avatar/character/PlayerZone.h"
#include "app/core/MainSystem.h"
#include "app/core/util/ZorvanLayers.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"

namespace Zorvan {

namespace {

constexpr float BodyWidth = 0.6f, ShoulderRadius = 0.25f, ChestHeight = 1;
constexpr float LargestStep = 0.3f;
constexpr float CameraDistance = 4;
constexpr float HeadBreadth = 0.4f, FarthestFace = 8;
// One can walk round people.
constexpr int Solids = ~(ZorvanLayers::PlayerMask | ZorvanLayers::HiddenMask);
// Even the nearest ring is wider than BodyWidth, 0.8 against 0.6, so somebody at the centre
// doesn't crowd out the points around them.
constexpr float Rings[] = {0.8f, 1.5f, 2.2f};
// On either side first: in front of the camera the nearer one of two hides the other.
constexpr float Directions[] = {90, 270, 45, 315, 135, 225, 0, 180};

std::vector<Vector3> PlacesOfMembers() {
  std::vector<Vector3> places;
  for (const NetworkAvatarModel* member : App::Current().Scenes().FindAll<NetworkAvatarModel>()) {
    places.push_back(member->Owner()->Position());
  }
  return places;
}

// On the same floor, with nothing between.
bool CanBeReached(Vector3 from, Vector3 to) {
  const Vector3 up{0, ChestHeight, 0};
  const Vector3 way = to - from;
  // The sphere's lower edge is at 0.75, so lower things don't block the way here.
  if (Physics::SphereCast({from + up, way.Normalized()}, ShoulderRadius, way.Length(), Solids,
                          QueryTriggers::Ignore)) {
    return false;
  }
  // Starts 1 above the point and ends 0.3 below it. A floor 0.2 lower is met after 1.2 and
  // accepted; a top 0.7 high is met after 0.3 and refused, as is a point with no floor.
  const auto floor = Physics::Raycast({to + up, -up}, ChestHeight + LargestStep, Layers::AllMask,
                                      QueryTriggers::Ignore);
  return floor && std::abs(floor->Point.Y - to.Y) < LargestStep;
}

// Whoever arrived inside a thing could not walk out. What is low is stepped over.
bool HasRoom(Vector3 place) {
  constexpr float Radius = Characters::Radius * 0.95f;
  // The lowest sphere begins exactly at LargestStep, so a doorstep doesn't count. Centres are one
  // radius apart, so the spheres overlap and nothing slips between them.
  for (float height = LargestStep + Radius; height < Characters::Height; height += Radius) {
    const Vector3 center = place + Vector3{0, height, 0};
    if (!Physics::OverlapSphere(center, Radius, Solids, QueryTriggers::Ignore).empty())
      return false;
  }
  return true;
}

// Whoever was moved into a doorway would be gone through it at once.
bool IsInDoorway(Vector3 place) {
  constexpr float Radius = Characters::Radius;
  const auto zones = Physics::OverlapSphere(place + Vector3{0, Radius, 0}, Radius, Layers::AllMask,
                                            QueryTriggers::Collide);
  // Zones are triggers, hence the query that includes them. A zone to which nobody listens does
  // nothing on entry and may be stood in.
  return std::ranges::any_of(zones, [](const Collider* collider) {
    const auto* zone = collider->Get<PlayerZone>();
    return zone && zone->OnWalkedIn.HasListeners();
  });
}

// The distance includes height, so somebody on the floor above takes no place here.
bool IsFree(Vector3 point, const std::vector<Vector3>& taken) {
  return HasRoom(point) && std::ranges::none_of(taken, [&](const Vector3& other) {
           return Vector3::Distance(other, point) < BodyWidth;
         });
}

// One of them would hide the other from the camera, and fill their screen.
bool IsInLine(const TransformPoint& place, const std::vector<Vector3>& others) {
  return std::ranges::any_of(others, [&](const Vector3& other) {
    // In the frame of the place, X is sideways and Z is ahead. Z counts both ways, since either of
    // the two may be the one in front: 0.5 aside and 3 behind is in line, 0.7 aside is not.
    const Vector3 way = place.Rotation.Inverse() * (other - place.Position);
    return std::abs(way.X) < BodyWidth && std::abs(way.Z) < CameraDistance;
  });
}

// Whoever comes to see a performer would see their own hair.
bool IsBehindOwnHead(const TransformPoint& place, const std::vector<Vector3>& others) {
  return std::ranges::any_of(others, [&](const Vector3& other) {
    const Vector3 way = place.Rotation.Inverse() * (other - place.Position);
    // The strip hidden by the head widens with the distance from the camera, which is 4 behind:
    // its half width is 0.4 at the head and 0.8 at 4 ahead.
    return way.Z > 0 && way.Z < FarthestFace &&
           std::abs(way.X) < HeadBreadth * (1 + way.Z / CameraDistance);
  });
}

// Furniture right before the lens would push it into one's own head.
bool IsSeenFromAhead(const TransformPoint& place) {
  constexpr float EyeHeight = 1.2f, CloseUp = 2;
  const Ray ahead{place.Position + Vector3{0, EyeHeight, 0}, place.Rotation * Vector3{0, 0, 1}};
  return !Physics::SphereCast(ahead, ShoulderRadius, CloseUp, Solids, QueryTriggers::Ignore);
}

using Wish = std::function<bool(Vector3)>;

// Each asks for less than the one before.
std::vector<Wish> WishesFor(Quaternion view) {
  const auto others = PlacesOfMembers();
  // The wishes outlive this call, so they capture copies of the positions and of each other.
  const Wish isFree = [=](Vector3 point) { return IsFree(point, others); };
  const Wish isInView = [=](Vector3 point) {
    return isFree(point) && !IsInLine({point, view}, others);
  };
  const Wish seesAll = [=](Vector3 point) {
    return isInView(point) && !IsBehindOwnHead({point, view}, others);
  };
  return {seesAll, isInView, isFree};
}

// Leaves as many to others; none when there are no more.
std::optional<TransformPoint> OneAround(const TransformPoint& place, const Wish& fits,
                                        std::ptrdiff_t left = 0) {
  for (const float radius : Rings) {
    for (const float angle : Directions) {
      const Vector3 aside = Quaternion::FromAxisAngle({0, 1, 0}, angle) * Vector3{0, 0, radius};
      const Vector3 point = place.Position + place.Rotation * aside;
      const bool isOpen = fits(point) && CanBeReached(place.Position, point);
      // The count goes down only for points that pass everything, as the tests before it
      // short-circuit. With left at 1, the first such point is skipped and the second returned.
      if (isOpen && !IsInDoorway(point) && left-- == 0)
        return TransformPoint(point, place.Rotation);
    }
  }
  return std::nullopt;
}

TransformPoint FirstThatFits(const TransformPoint& place, const std::vector<Wish>& wishes) {
  for (const Wish& fits : wishes) {
    // The place itself is tested by the wish alone; reach and doorways matter only for the points
    // around it.
    if (fits(place.Position)) return place;
    if (const auto around = OneAround(place, fits)) return *around;
  }
  // Nothing fitted, so people may overlap here; an arrival is never refused.
  return place;
}

}  // namespace

TransformPoint FreePlace::Near(const TransformPoint& place) {
  return FirstThatFits(
      place, {[taken = PlacesOfMembers()](Vector3 point) { return IsFree(point, taken); }});
}

TransformPoint FreePlace::ForNewcomer(const TransformPoint& place) {
  return FirstThatFits(place, WishesFor(place.Rotation));
}

TransformPoint FreePlace::ForGuest(const TransformPoint& place) {
  std::vector<Wish> wishes = WishesFor(place.Rotation);
  for (Wish& fits : wishes) {
    // The old wish is copied into the new one before it is overwritten. Captured by reference, the
    // new one would call itself without end.
    fits = [fits, view = place.Rotation](Vector3 point) {
      return fits(point) && IsSeenFromAhead({point, view});
    };
  }
  // Six wishes in all: a clear view from ahead outranks the other demands, and is dropped only
  // when even a merely free place doesn't have it.
  std::ranges::copy(WishesFor(place.Rotation), std::back_inserter(wishes));
  return FirstThatFits(place, wishes);
}

// Ids rise, so whoever has a lower one came before.
void FreePlace::StepAside(NetworkAvatarModel& player) {
  SceneObject& body = *player.Owner();
  const auto all = App::Current().Scenes().FindAll<NetworkAvatarModel>();
  // Whoever has the lowest id in the crowd counts nobody and stays.
  const auto before = std::ranges::count_if(all, [&](const NetworkAvatarModel* other) {
    return other->Id() < player.Id() &&
           Vector3::Distance(other->Owner()->Position(), body.Position()) < BodyWidth;
  });
  if (before == 0) return;
  const TransformPoint here(body.Position(), body.Rotation());
  for (const Wish& fits : WishesFor(here.Rotation)) {
    // Each player works this out alone. While all see the same crowd, the second to come takes the
    // first open point and the third takes the next, so they don't meet again. If a wish has too
    // few points, the next one is tried with the same count; if all fail, the player stays.
    const auto free = OneAround(here, fits, before - 1);
    if (free) return body.SetPosition(free->Position);
  }
}

// Both references are kept by the subscriptions, so place and view must live as long as those do.
void FreePlace::Remember(NetworkAvatarModel& player, Component* scene, TransformPoint& place,
                         TransformPoint& view) {
  LiveCharacter* character = player.Character();
  character->ObjectInteractTypeObservable().Subscribe(scene, [&place, character] {
    if (character->IsObjectInteracting()) place.Copy(*character->Owner());
  });
  player.DespawnedObservable().Subscribe(scene, [&place, &view, character] {
    // While a seat is in use, the place noted when its use began must not be overwritten with the
    // seat's own. The view is taken in either case.
    if (!character->IsObjectInteracting()) place.Copy(*character->Owner());
    view.Copy(*MainSystem::Instance()->CharacterCameraManager->MainCamera()->Owner());
  });
}

}  // namespace Zorvan
