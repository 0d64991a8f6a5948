#include "app/startup/title/FirstScene.h"

#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/expo/ExpoRecords.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/util/StringExtensions.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/Term.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterExpoBasicController.h"
#include "app/social/links/DeeplinkNavigator.h"
#include "app/startup/title/TitleMusic.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/world/warp/WarpParamsBuilder.h"

namespace Zorvan {

namespace {

std::string ExpoText(const MasterDataManager& master, std::string_view key) {
  const MasterExpoBasic* row =
      master.ExpoBasic->Data()
          .Where([&](const MasterExpoBasic* one) { return one->Key == key; })
          .FirstOrNone();
  return row ? row->Value.Str() : "";
}

std::int32_t ExpoNumber(const MasterDataManager& master, std::string_view key) {
  return StringExtensions::ToInt32(ExpoText(master, key), 0);
}

}  // namespace

Task<> FirstScene::EnterAsync(CancelToken token) {
  if (IsExpoOpen() && co_await EnterExpoAreaAsync(token)) co_return;
  GoToMyRoom();
}

void FirstScene::GoToMyRoom() {
  TitleMusic::Play(false);
  sceneTransition().GoTo("MyRoom");
}

bool FirstScene::IsExpoOpen() {
  const auto openAt = DateTime::Parse(ExpoText(masterData(), "expo_open_at"));
  const auto closeAt = DateTime::Parse(ExpoText(masterData(), "expo_close_at"));
  return openAt && closeAt && Term(*openAt, *closeAt).IsOpen();
}

Task<bool> FirstScene::EnterExpoAreaAsync(CancelToken token) {
  const MasterArea* tutorialArea =
      masterData().Area->GetRecordById(ExpoNumber(masterData(), "expo_tutorial_area"));
  if (!tutorialArea) co_return false;
  const auto progress =
      co_await networkClient().RequestShowExpoTutorialProgress(RequestLevel::Block, token);
  if (!progress.IsCompleted) co_return co_await SharedScreen<ExpoTutorialParam>::OpenAsync();
  if (DeeplinkNavigator::HasOnHoldRequest()) co_return false;
  const auto warp =
      WarpParamsBuilder::TryBuildWarpParam(ExpoNumber(masterData(), "expo_spawn_point"));
  if (warp) warp->Go();
  co_return warp.has_value();
}

}  // namespace Zorvan
