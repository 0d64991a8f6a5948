#pragma once

#include <string_view>

#include "engine/time/DateTime.h"

namespace Zorvan {

class SceneObject;

// What features ask of scene objects beside what these can do themselves.
namespace SceneObjectExtensions {

// The object itself or the first below it, depth first, with this name, or with this text in it.
SceneObject* FindChildName(SceneObject& object, std::string_view name, bool includeInactive = false);
SceneObject* FindChildByPartName(SceneObject& object, std::string_view text,
                                 bool includeInactive = false);
void SetLayerRecursively(SceneObject& object, int layer);
// Exactly on its parent.
void Identify(SceneObject& object);
// Deactivates the object when the server's clock reaches the time.
void AutoHideAsync(SceneObject& object, DateTime time);

}  // namespace SceneObjectExtensions

}  // namespace Zorvan
