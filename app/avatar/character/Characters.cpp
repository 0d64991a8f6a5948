/*
 * Builds the bare object for a character and returns it still inactive, so that components can be
 * added before it wakes.
 */
#include "app/avatar/character/Characters.h"

#include "app/core/util/ZorvanLayers.h"
#include "engine/physics/CharacterController.h"

namespace Zorvan {

SceneObject* Characters::CreateObject(std::string name, SceneObject* parent) {
  SceneObject* object = SceneObject::Create(std::move(name), parent);
  object->SetActive(false);
  object->Layer = ZorvanLayers::Player;
  object->Tag = "Player";

  auto* capsule = object->Add<CharacterController>();
  capsule->Height = Height;
  capsule->Radius = Radius;
  // With the origin at the feet, a height of 1.45 puts the centre at 0.725 and the capsule spans 0
  // to 1.45.
  capsule->Center = {0, Height / 2, 0};
  // People pass through each other: nobody can block a door.
  capsule->CollisionMask = ~(ZorvanLayers::PlayerMask | ZorvanLayers::HiddenMask);

  SceneObject::Create("CameraLookTarget", object)->SetLocalPosition({0, 1.15f, 0});
  return object;
}

}  // namespace Zorvan
