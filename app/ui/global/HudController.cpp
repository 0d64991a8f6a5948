/*
 * Calls Deactivate() as soon as a scene change starts, through a subscription that OnCreate makes
 * for this object.
 */
#include "app/ui/global/HudController.h"

#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"

namespace Zorvan {

void HudController::OnCreate() {
  MainSystem::Instance()->SceneTransition->OnSceneChangeStarted.Subscribe(this,
                                                                          [this] { Deactivate(); });
}

}  // namespace Zorvan
