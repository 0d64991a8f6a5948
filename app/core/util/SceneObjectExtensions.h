#pragma once

#include <string_view>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

// What features ask of scene objects beside what these can do themselves.
namespace SceneObjectExtensions {

// The object itself or the first below it, depth first, with this name, or with this text in it.
SceneObject* FindChildName(SceneObject& object, std::string_view name,
                           bool includeInactive = false);
SceneObject* FindChildByPartName(SceneObject& object, std::string_view text,
                                 bool includeInactive = false);
// The first below the object with this text in its name, inactive ones included.
SceneObject* GetChildRecursive(SceneObject& object, std::string_view text);
// All below the object, depth first, inactive ones included.
std::vector<SceneObject*> GetChildrenRecursive(SceneObject& object);
void CopyPositionAndRotation(SceneObject& object, const SceneObject& source);
void SetLayerRecursively(SceneObject& object, int layer);
// A name that no layer has changes nothing.
void SetLayer(SceneObject& object, std::string_view name);
void SetLayerRecursively(SceneObject& object, std::string_view name);
// None beyond the last one.
SceneObject* GetChild(const SceneObject& object, int index);
void ToggleActive(SceneObject& object);
template <class T>
T* FindComponent(const SceneObject& object, std::string_view path) {
  SceneObject* found = object.FindChild(path);
  return found ? found->Get<T>() : nullptr;
}
template <class T>
std::vector<T*> GetComponentsInChildrenWithoutSelf(const SceneObject& object,
                                                   bool includeInactive = false) {
  std::vector<T*> found;
  for (const SceneObject* child : object.Children()) child->Collect(found, includeInactive);
  return found;
}
// The other's local position, rotation and scale.
void Set(SceneObject& object, const SceneObject& other);
// Exactly on its parent.
void Identify(SceneObject& object);
// One part of the place in the world, of that on the parent, or of the turn in degrees; the others
// stay.
void SetPositionX(SceneObject& object, float value);
void SetPositionY(SceneObject& object, float value);
void SetPositionZ(SceneObject& object, float value);
void SetLocalPositionX(SceneObject& object, float value);
void SetLocalPositionY(SceneObject& object, float value);
void SetLocalPositionZ(SceneObject& object, float value);
void SetLocalScaleX(SceneObject& object, float value);
void SetLocalScaleY(SceneObject& object, float value);
void SetLocalScaleZ(SceneObject& object, float value);
void SetEulerAnglesX(SceneObject& object, float degrees);
void SetEulerAnglesY(SceneObject& object, float degrees);
void SetEulerAnglesZ(SceneObject& object, float degrees);
// Deactivates the object when the server's clock reaches the time.
void AutoHideAsync(SceneObject& object, DateTime time);

}  // namespace SceneObjectExtensions

}  // namespace Zorvan
