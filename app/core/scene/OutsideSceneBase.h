#pragma once

#include "app/core/SceneMainBase.h"
#include "app/core/scene/GlobalUISetting.h"

namespace Zorvan {

// The scenes before the user is in the city: nothing of the global UI shows, and a deep link waits
// for a scene that can follow it.
class OutsideSceneBase : public SceneMainBase {
 public:
  std::optional<GlobalUISetting> GetGlobalUISetting() override { return GlobalUISetting(); }
  DeeplinkNavigationAllowable RequestChangeSceneByDeeplink() override {
    return DeeplinkNavigationAllowable::OnHold;
  }
};

}  // namespace Zorvan
