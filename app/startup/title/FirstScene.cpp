#include "app/startup/title/FirstScene.h"

#include "app/api/facade/NetworkClientExpo.h"
#include "app/api/ops/expo/ExpoRecords.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/storage/Storage.h"
#include "app/events/expo/ZivazExpoUtils.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterExpoBasicController.h"
#include "app/social/links/DeeplinkNavigator.h"
#include "app/startup/title/TitleMusic.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/world/areas/AreaSceneParams.h"
#include "engine/core/Wait.h"

namespace Zorvan {

Task<> FirstScene::EnterAsync(CancelToken token) {
  // Whoever was sent back to the title meanwhile signs in anew.
  token.ThrowIfCanceled();
  const bool isExpoOpen = MasterDataManager::Current().ExpoBasic->GetOpenTerm().IsOpen();
  if (isExpoOpen && co_await EnterExpoAreaAsync(token)) co_return;
  GoToMyRoom();
}

void FirstScene::GoToMyRoom() {
  TitleMusic::Play(false);
  sceneTransition().GoTo("MyRoom");
}

Task<bool> FirstScene::EnterExpoAreaAsync(CancelToken token) {
  const MasterArea* tour = MasterDataManager::Current().Area->GetRecordById(
      MasterDataManager::Current().ExpoBasic->GetExpoTutorialAreaId());
  if (!tour) co_return false;
  const auto progress = co_await NetworkClientExpo::Current().RequestShowExpoTutorialProgress(
      RequestLevel::Block, token);
  SceneParamPtr link;
  if (DeeplinkNavigator::TryGetOnHoldRequestParams(link)) {
    // A link to the Expo itself gives way to the tour; any other is followed from home.
    const auto goal = std::dynamic_pointer_cast<const MasterAreaSceneParams>(link);
    if (!goal || goal->MasterArea->WorldId != tour->WorldId || progress.IsCompleted)
      co_return false;
  }
  const MasterArea* expo = MasterDataManager::Current().TryGetAreaRecordBySpawnPointId(
      MasterDataManager::Current().ExpoBasic->GetExpoSpawnPointId());
  // A full disk would lead back to the title at every login.
  const MasterArea& place = progress.IsCompleted && expo ? *expo : *tour;
  const std::int64_t size = co_await assets().CalcNeedDownloadSizeAsync(
      assets().GetAssetKeysOnAreaTransition(place), token);
  if (size > 0 && Storage::GetFreeDiscSpaceMB() < size >> 20) co_return false;
  // Whoever would rather not download the Expo goes home. A download that fails has a question that
  // leads to the title. Other notices may be open, such as that of a stream that has ended.
  const GoToOptions options{
      .AreaName = MasterAreaExtensions::LocalizedName(expo ? *expo : *tour),
      .Otherwise = "MyRoom",
      .OnCanceled = [token](const std::string&, const SceneParamPtr&) {
        NextFrame().OnEnd([token] {
          if (!token.IsCanceled() && !dialogManager().HasQuestion()) GoToMyRoom();
        });
      }};
  if (!progress.IsCompleted) {
    co_return ZivazExpoUtils::TryGotoExpoTutorialArea(progress, *tour, options);
  }
  ZivazExpoUtils::GoToExpoArea(options);
  co_return true;
}

}  // namespace Zorvan
