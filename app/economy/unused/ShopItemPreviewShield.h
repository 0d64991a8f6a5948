#pragma once

#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/scene/Fader.h"
#include "engine/core/Watch.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

// Lies behind a preview that has no dialog's cover, and reaches well over the edges of the screen,
// whichever way that is turned.
class ShopItemPreviewShield : public Component {
 public:
  static constexpr float FACTOR = 1.4f;

 protected:
  void OnFirstFrame() override {
    WatchEachFrame(
        this,
        [] {
          const Fader* cover = MainSystem::Instance()->SceneTransition->SceneFader();
          return RectTransform::Of(cover->Owner())->Size();
        },
        [this](Vector2 size) { RectTransform::Of(Owner())->SetSize(size * FACTOR); });
  }
};

}  // namespace Zorvan
