#include "app/room/build/LiverCustomRoomBuilder.h"

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/tables/StreamRoomTables.h"
#include "app/room/items/StreamItemFactory.h"
#include "app/room/shell/LiverCustomRoomAssetController.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

Task<Ref<LiverCustomRoomAssetController>> LoadShellAsync(std::string key, CancelToken token) {
  const auto loaded = co_await MainSystem::Instance()->RemoteAssets->LoadSceneAsync(
      key, SceneMode::Additive, token);
  if (!loaded.IsSuccess) throw Canceled();
  App::Current().Scenes().SetActive(loaded.Instance);
  co_await NextFrame(token);
  auto* shell = App::Current().Scenes().FindFirst<LiverCustomRoomAssetController>();
  if (!shell) throw Canceled();
  co_return shell;
}

}  // namespace

Task<std::shared_ptr<LiverCustomRoomController>> LiverCustomRoomBuilder::BuildRoomAsync(
    std::shared_ptr<LiverCustomRoomDetail> roomDetail, CancelToken token) {
  const auto shell = co_await LoadShellAsync(roomDetail->Setting->AssetId, token);
  const auto interiors =
      co_await CreateInteriorsAsync(shell->Root(), roomDetail->InteriorItems, token);

  std::vector<Task<Ref<StreamItemController>>> fixtures;
  for (const StreamItemData& item : roomDetail->StreamItems) {
    fixtures.push_back(OrNone(CreateStreamItemAsync(shell->Root(), item, token), token));
  }
  auto streamItems = co_await WhenAll(std::move(fixtures));
  std::erase(streamItems, nullptr);

  const auto settings =
      co_await LoadSettingsAsync(shell->Root(), roomDetail->RoomSettingsAssetPath(), token);
  const auto room = std::make_shared<LiverCustomRoomController>(roomDetail, *shell, interiors,
                                                                streamItems, settings);
  co_await WhenAll(GetRoomSetStyleTasks(*room, *roomDetail, token));
  co_return room;
}

Task<> LiverCustomRoomBuilder::UnloadRoomAsync(
    std::shared_ptr<const LiverCustomRoomDetail> roomDetail, CancelToken) {
  return MainSystem::Instance()->RemoteAssets->UnloadSceneAsync(roomDetail->Setting->AssetId);
}

Task<Ref<StreamItemController>> LiverCustomRoomBuilder::CreateStreamItemAsync(
    Ref<SceneObject> parent, StreamItemData item, CancelToken token) {
  return StreamItemFactory::Build(parent, item, token);
}

}  // namespace Zorvan
