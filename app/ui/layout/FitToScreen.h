#pragma once

#include "engine/core/SceneObject.h"
#include "engine/ui/ScreenFitter.h"

namespace Zorvan {

// For the root of what a template drew upright or, as its name then says, lying.
inline void FitToScreen(SceneObject* root) {
  const bool isLying = root->Name().starts_with("Landscape");
  ScreenFitter::Add(root, isLying ? Vector2{2436, 1125} : Vector2{1125, 2436});
}

}  // namespace Zorvan
