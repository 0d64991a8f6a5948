#include "app/startup/SplashScene.h"

#include "app/core/SceneTransitionManager.h"
#include "app/social/notifications/NotificationManager.h"
#include "app/ui/layout/ScreenScale.h"
#include "engine/core/Wait.h"

namespace Zorvan {

Task<> SplashScene::RunAsync() {
  co_await ShowLogoAsync();
  NotificationManager::Initialize();
  sceneTransition().GoTo(SceneTransitionManager::TITLE_SCENE);
}

Task<> SplashScene::ShowLogoAsync() {
  _logo->SetLocalScale(_logo->LocalScale() * ScreenScale::Factor());
  co_await Delay(_splashTime, LifeToken());
}

}  // namespace Zorvan
