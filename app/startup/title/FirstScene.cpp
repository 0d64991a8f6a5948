#include "app/startup/title/FirstScene.h"

#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/expo/ExpoRecords.h"
#include "app/core/SceneTransitionManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterExpoBasicController.h"
#include "app/social/links/DeeplinkNavigator.h"
#include "app/startup/title/TitleMusic.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/world/warp/WarpParamsBuilder.h"

namespace Zorvan {

Task<> FirstScene::EnterAsync(CancelToken token) {
  const bool isExpoOpen = masterData().ExpoBasic->GetOpenTerm().IsOpen();
  if (isExpoOpen && co_await EnterExpoAreaAsync(token)) co_return;
  GoToMyRoom();
}

void FirstScene::GoToMyRoom() {
  TitleMusic::Play(false);
  sceneTransition().GoTo("MyRoom");
}

Task<bool> FirstScene::EnterExpoAreaAsync(CancelToken token) {
  const MasterExpoBasicController& expo = *masterData().ExpoBasic;
  if (!masterData().Area->HasRecord(expo.GetExpoTutorialAreaId())) co_return false;
  const auto progress =
      co_await networkClient().RequestShowExpoTutorialProgress(RequestLevel::Block, token);
  if (!progress.IsCompleted) co_return co_await SharedScreen<ExpoTutorialParam>::OpenAsync();
  if (DeeplinkNavigator::HasOnHoldRequest()) co_return false;
  const auto warp = WarpParamsBuilder::TryBuildWarpParam(expo.GetExpoSpawnPointId());
  if (warp) warp->Go();
  co_return warp.has_value();
}

}  // namespace Zorvan
