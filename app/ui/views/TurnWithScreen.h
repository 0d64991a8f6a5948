#pragma once

#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/Wait.h"

namespace Zorvan {

// Puts the main view's counterpart into its place when the screen lies the other way. None when
// the view suits it, or when it lies under another screen, which the turn would take away.
template <class TUpright, class TLying>
Task<Ref<TUpright>> TurnWithScreen(TUpright* view, ViewParams<TUpright> params = {}) {
  co_await NextFrame(view->LifeToken());
  const MainSystem& system = *MainSystem::Instance();
  const bool isLying = GlobalUIManager::IsScreenLandscape();
  const ViewClass unfit = isLying ? ViewClass::Of<TUpright>() : ViewClass::Of<TLying>();
  if (system.ViewManager->PeekViewType() != unfit || system.SceneTransition->IsChangingScene()) {
    co_return nullptr;
  }
  if (!isLying) co_return co_await system.ViewManager->RotateViewAsync<TUpright>(params);
  const Ref<TLying> lying = co_await system.ViewManager->RotateViewAsync<TLying>(params);
  co_return lying.Get();
}

}  // namespace Zorvan
