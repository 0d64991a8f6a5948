#pragma once

#include <string_view>

#include "engine/core/SceneObject.h"
#include "engine/ui/ScreenFitter.h"

namespace Zorvan {

// For the root of what a template drew upright or, as the template's name then says, lying. Again
// when it has become what another template drew.
inline void FitToScreen(SceneObject* root, std::string_view drawnAs) {
  if (auto* old = root->Get<ScreenFitter>()) {
    Destroy(old);
    root->SetLocalScale(Vector3::One());
    RectTransform::Of(root)->SetAnchoredPosition({});
  }
  const bool isLying = drawnAs.starts_with("Landscape");
  ScreenFitter::Add(root, isLying ? Vector2{2436, 1125} : Vector2{1125, 2436});
}
inline void FitToScreen(SceneObject* root) { FitToScreen(root, root->Name()); }

}  // namespace Zorvan
