#pragma once

#include <string_view>

#include "engine/time/DateTime.h"

namespace Zorvan {

class SceneObject;

// What features ask of scene objects beside what these can do themselves.
namespace SceneObjectExtensions {

// The object itself or the first below it, depth first, with this name, or with this text in it.
SceneObject* FindChildName(SceneObject& object, std::string_view name,
                           bool includeInactive = false);
SceneObject* FindChildByPartName(SceneObject& object, std::string_view text,
                                 bool includeInactive = false);
// The first below the object with this text in its name, inactive ones included.
SceneObject* GetChildRecursive(SceneObject& object, std::string_view text);
void SetLayerRecursively(SceneObject& object, int layer);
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
void SetEulerAnglesX(SceneObject& object, float degrees);
void SetEulerAnglesY(SceneObject& object, float degrees);
void SetEulerAnglesZ(SceneObject& object, float degrees);
// Deactivates the object when the server's clock reaches the time.
void AutoHideAsync(SceneObject& object, DateTime time);

}  // namespace SceneObjectExtensions

}  // namespace Zorvan
