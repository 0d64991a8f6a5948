#pragma once

#include "engine/core/SceneObject.h"
#include "engine/ui/Text.h"

namespace Zorvan::UIExtensions {

// Before a view goes: none of its texts is drawn any more.
inline void DisableTextSubMeshes(const Component& view) {
  for (Text* text : view.Owner()->AllInChildren<Text>()) text->SetEnabled(false);
}

}  // namespace Zorvan::UIExtensions
