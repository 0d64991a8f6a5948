#pragma once

#include "app/api/ops/building/BuildingArea.h"
#include "app/world/interactables/InteractableObjectManager.h"
#include "engine/core/SceneManager.h"
#include "tour/Outing.h"

namespace Zorvan {

// What people do with seats, lamps and displays, for the tour and for tests.

// As this visitor's app has it.
template <class T>
T& Nearest(Visitor& visitor, Vector3 place = {}) {
  const std::vector<T*> all = visitor.GetApp().Scenes().FindAll<T>();
  if (all.empty()) throw std::runtime_error("there is no such thing here");
  return **std::ranges::min_element(
      all, {}, [&](T* one) { return (one->Owner()->Position() - place).Length(); });
}

template <class T>
SceneObject* ThingNamed(Visitor& visitor, const std::string& name) {
  for (T* thing : visitor.GetApp().Scenes().FindAll<T>()) {
    if (thing->Name() == name) return thing->Owner();
  }
  throw DriveError("there is no \"" + name + "\" in this room");
}

// Stands so far in front of it, facing it, until it can be used.
void Approach(Visitor& visitor, InteractableObject& thing, float distance = 0.7f);
// Once or twice, as the thing wants it.
void TapThing(Visitor& visitor, InteractableObject& thing);
// Approaches, taps and agrees.
void Use(Visitor& visitor, InteractableObject& thing, float distance = 0.7f);
void UseFrom(Visitor& visitor, InteractableObject& thing, Vector3 place);
void GetUp(Visitor& visitor);
// With the camera that is open, until the photo is in the album.
void TakePhoto(Visitor& visitor);
// A performer takes the next free room of the tower, in a style of masterStreamRoomSettings.
BuildingArea OpenStreamRoom(Visitor& performer, std::int32_t style = 1);
void StartStream(Visitor& performer);
void EnterRoom(Visitor& visitor, const BuildingArea& room);
// She takes a room, goes there and on the air.
BuildingArea StreamFromRoom(Visitor& performer, std::int32_t style = 1);
void EnterLobby(Visitor& visitor);

}  // namespace Zorvan
