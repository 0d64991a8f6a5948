/*
 * Brings a visitor up to a thing, taps it and agrees to its question, and also takes photos and
 * rooms. Use and UseFrom differ only in how the place to stand is found; both then wait for the
 * thing to be ready before TapThing. The steps for rooms skip the screens and send their requests
 * from the visitor's own app, so the visitor has to be signed in.
 */
#include "tour/ThingSteps.h"

#include <cmath>
#include <numbers>

#include "app/api/facade/NetworkClientArea.h"
#include "app/api/facade/NetworkClientLiver.h"
#include "app/api/ops/building/BuildingRecords.h"
#include "app/api/ops/liver/LiverLiveRoomRecords.h"
#include "app/api/ops/liver/LiverStreamRecords.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/media/album/AlbumFolder.h"
#include "app/world/building/BuildingAreaTransitionUtil.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

// A thing at (1, 0, 2) that faces (0, 0, 1) gives (1, 0, 2.7) for a distance of 0.7.
Vector3 InFrontOf(InteractableObject& thing, float distance) {
  return thing.Owner()->Position() + thing.Owner()->Forward() * distance;
}

void StandFacing(Visitor& visitor, InteractableObject& thing, Vector3 place) {
  const Vector3 way = thing.Owner()->Position() - place;
  // X goes first, so the angle counts from north, which is +z: a way of (1, 0, 0) gives 90 degrees
  // and (0, 0, -1) gives 180.
  visitor.StandAt(place, std::atan2(way.X, way.Z) * 180 / std::numbers::pi_v<float>);
  visitor.Until([&] { return thing.ReadyState.Value() == InteractableReadyState::Ready; },
                "a thing to be in reach", 5);
  // What was open before closes.
  AwaitRest(visitor);
}

}  // namespace

void Approach(Visitor& visitor, InteractableObject& thing, float distance) {
  StandFacing(visitor, thing, InFrontOf(thing, distance));
}

void TapThing(Visitor& visitor, InteractableObject& thing) {
  // Only what is in reach can be tapped, and that is known a moment after somebody came.
  const Collider* collider = nullptr;
  // The lambda returns as soon as it has stored an enabled collider, so that is the one left in
  // the variable when the wait ends.
  visitor.Until(
      [&] {
        for (SceneObject* target : thing.InteractColliders()) {
          collider = target->Get<Collider>();
          if (collider->IsActiveAndEnabled()) return true;
        }
        return false;
      },
      "something of " + thing.Name() + " to tap", 5);
  const Vector3 middle = visitor.In([&] { return collider->WorldBounds().Center; });
  visitor.TapInWorld(middle);
  // The point was read before the first tap, so the second lands on the same spot even if the
  // thing has moved.
  if (!InteractableObjectManager::IsSingleClick(thing.Type())) visitor.TapInWorld(middle);
}

void Use(Visitor& visitor, InteractableObject& thing, float distance) {
  UseFrom(visitor, thing, InFrontOf(thing, distance));
}

void UseFrom(Visitor& visitor, InteractableObject& thing, Vector3 place) {
  StandFacing(visitor, thing, place);
  TapThing(visitor, thing);
  if (!thing.SkipConfirmMessage()) visitor.Tap("okButton");
}

void GetUp(Visitor& visitor) {
  // Walking is what ends the sitting. The key is let go after 0.1, or the visitor would walk on.
  visitor.In([] { Input::Current().FeedKey(Key::W, true); });
  visitor.Step(0.1);
  visitor.In([] { Input::Current().FeedKey(Key::W, false); });
  visitor.Until([&] { return !visitor.Player()->IsObjectInteracting(); }, "getting up", 5);
}

void TakePhoto(Visitor& visitor) {
  const auto photos = [&] {
    return visitor.In([] { return AlbumFolder::Current().Photos().size(); });
  };
  // Counted before the tap, so that a photo saved at once still counts as new.
  const std::size_t before = photos();
  visitor.Tap("captureButton");
  visitor.Until([&] { return photos() > before; }, "the photo", 1000);
  visitor.WaitUntilReady("captureButton");
}

BuildingArea OpenStreamRoom(Visitor& performer, std::int32_t style) {
  const auto taken = performer.Await([&] {
    return NetworkClientLiver::Current().RequestLiverLiveRoomSetAsync(
        {.MasterBuildingId = 1, .MasterStreamRoomSettingId = style});
  });
  return *taken.BuildingArea;
}

void StartStream(Visitor& performer) {
  performer.Await([] { return NetworkClientLiver::Current().RequestLiveStreamStartAsync(); });
}

void EnterRoom(Visitor& visitor, const BuildingArea& room) {
  visitor.Await([&] { return BuildingAreaTransitionUtil::ToBuildingAreaAsync(room); });
  visitor.WaitForArrival();
}

BuildingArea StreamFromRoom(Visitor& performer, std::int32_t style) {
  const BuildingArea room = OpenStreamRoom(performer, style);
  // The room is entered before the stream starts, and WaitForArrival inside makes sure the change
  // of scene is over.
  EnterRoom(performer, room);
  StartStream(performer);
  return room;
}

void EnterLobby(Visitor& visitor) {
  const auto floor = visitor.Await([] {
    return NetworkClientArea::Current().RequestBuildingRoomListAsync(
        {.MasterBuildingId = 1, .FloorNumber = 1});
  });
  EnterRoom(visitor, *floor.Rooms[0].BuildingArea);
}

}  // namespace Zorvan
