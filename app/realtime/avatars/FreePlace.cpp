#include "app/realtime/avatars/FreePlace.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "app/avatar/character/Characters.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/core/util/ZorvanLayers.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"
#include "engine/physics/Physics.h"

namespace Zorvan {

namespace {

constexpr float BodyWidth = 0.6f, ShoulderRadius = 0.25f, ChestHeight = 1;
constexpr float LargestStep = 0.3f;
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
  if (Physics::SphereCast({from + up, way.Normalized()}, ShoulderRadius, way.Length(),
                          Layers::AllMask, QueryTriggers::Ignore)) {
    return false;
  }
  const auto floor = Physics::Raycast({to + up, -up}, ChestHeight + LargestStep, Layers::AllMask,
                                      QueryTriggers::Ignore);
  return floor && std::abs(floor->Point.Y - to.Y) < LargestStep;
}

// Whoever arrived inside a thing could not walk out. What is low is stepped over.
bool HasRoom(Vector3 place) {
  constexpr int Solids = ~(ZorvanLayers::PlayerMask | ZorvanLayers::HiddenMask);
  constexpr float Radius = Characters::Radius * 0.95f;
  for (float height = LargestStep + Radius; height < Characters::Height; height += Radius) {
    const Vector3 center = place + Vector3{0, height, 0};
    if (!Physics::OverlapSphere(center, Radius, Solids, QueryTriggers::Ignore).empty())
      return false;
  }
  return true;
}

bool IsFree(Vector3 point, const std::vector<Vector3>& taken) {
  return HasRoom(point) && std::ranges::none_of(taken, [&](const Vector3& other) {
           return Vector3::Distance(other, point) < BodyWidth;
         });
}

// Leaves as many to others; the place itself when there are no more.
TransformPoint FreeOneAround(const TransformPoint& place, const std::vector<Vector3>& taken,
                             std::ptrdiff_t left) {
  for (const float radius : Rings) {
    for (const float angle : Directions) {
      const Vector3 aside = Quaternion::FromAxisAngle({0, 1, 0}, angle) * Vector3{0, 0, radius};
      const Vector3 point = place.Position + place.Rotation * aside;
      if (IsFree(point, taken) && CanBeReached(place.Position, point) && left-- == 0)
        return {point, place.Rotation};
    }
  }
  return place;
}

}  // namespace

TransformPoint FreePlace::Near(const TransformPoint& place) {
  const std::vector<Vector3> taken = PlacesOfMembers();
  return IsFree(place.Position, taken) ? place : FreeOneAround(place, taken, 0);
}

// Ids rise, so whoever has a lower one came before.
void FreePlace::StepAside(NetworkAvatarModel& player) {
  SceneObject& body = *player.Owner();
  const auto all = App::Current().Scenes().FindAll<NetworkAvatarModel>();
  const auto before = std::ranges::count_if(all, [&](const NetworkAvatarModel* other) {
    return other->Id() < player.Id() &&
           Vector3::Distance(other->Owner()->Position(), body.Position()) < BodyWidth;
  });
  if (before == 0) return;
  const TransformPoint free =
      FreeOneAround({body.Position(), body.Rotation()}, PlacesOfMembers(), before - 1);
  body.SetPosition(free.Position);
}

void FreePlace::Remember(NetworkAvatarModel& player, Component* scene, TransformPoint& place) {
  LiveCharacter* character = player.Character();
  character->ObjectInteractTypeObservable().Subscribe(scene, [&place, character] {
    if (character->IsObjectInteracting()) place.Copy(*character->Owner());
  });
  player.DespawnedObservable().Subscribe(scene, [&place, character] {
    if (!character->IsObjectInteracting()) place.Copy(*character->Owner());
  });
}

}  // namespace Zorvan
