#pragma once

#include "engine/core/SceneObject.h"

// The object that every character is made of: a capsule, a movement controller with the point that
// cameras look at, and the character itself.
namespace Zorvan {

class DefaultAvatarController;

namespace Characters {

inline constexpr float Height = 1.45f;
inline constexpr float Radius = 0.22f;

// Inactive, with the capsule and the look target: for those who add more before it wakes.
SceneObject* CreateObject(std::string name, SceneObject* parent);

//   Characters::Create<LiveCharacter, NetworkAvatarController>(parent)
template <class TCharacter, class TController = DefaultAvatarController>
Ref<TCharacter> Create(SceneObject* parent = nullptr, std::string name = "Character") {
  SceneObject* object = CreateObject(std::move(name), parent);
  object->Add<TController>();
  const Ref<TCharacter> character = object->Add<TCharacter>();
  object->SetActive(true);
  return character;
}

}  // namespace Characters

}  // namespace Zorvan
