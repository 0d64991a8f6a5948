/*
 * Opens a performer's room as an additional scene and adds furniture, stream items and styles to
 * it. BuildRoomAsync works in steps, because everything later hangs on the root of the shell that
 * LoadShellAsync finds. The name of the scene is noted before it opens, so UnloadRoomAsync can
 * also clear a build that failed halfway. A builder remembers one name and so looks after one room
 * at a time.
 */
#include "app/room/build/LiverCustomRoomBuilder.h"

#include "app/masterdata/tables/StreamRoomTables.h"
#include "app/room/items/StreamItemFactory.h"
#include "app/room/shell/LiverCustomRoomAssetController.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/scene/Thing.h"

namespace Zorvan {

Task<std::shared_ptr<LiverCustomRoomController>> LiverCustomRoomBuilder::BuildRoomAsync(
    std::shared_ptr<LiverCustomRoomDetail> roomDetail, CancelToken token) {
  const auto shell = co_await LoadShellAsync(roomDetail->Setting->AssetId, token);
  const auto interiors =
      co_await CreateInteriorsAsync(shell->Root(), roomDetail->InteriorItems, token);

  std::vector<Task<Ref<StreamItemController>>> fixtures;
  for (const StreamItemData& item : roomDetail->StreamItems) {
    // A stream item that fails becomes null and is erased below, and the others stay.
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

Task<> LiverCustomRoomBuilder::UnloadRoomAsync(std::shared_ptr<const LiverCustomRoomDetail>,
                                               CancelToken) {
  // Taken out before the await, so that a second call during the unload does not name the same
  // scene again.
  const std::string name = std::exchange(_sceneName, {});
  if (App::Current().Scenes().IsLoaded(name)) co_await App::Current().Scenes().UnloadAsync(name);
}

// A scene of its own: the performer may be standing in the same room while the shop shows it.
Task<Ref<LiverCustomRoomAssetController>> LiverCustomRoomBuilder::LoadShellAsync(
    std::string key, CancelToken token) {
  const std::shared_ptr<Thing> room = co_await OrNone(Thing::LoadSceneAsync(key, token), token);
  // Without the shell there is nothing to furnish, so a failed load ends the whole build.
  if (!room) throw Canceled();
  SceneManager& scenes = App::Current().Scenes();
  // A name in use gets an apostrophe until it is free: with studio loaded, the next one becomes
  // studio'.
  _sceneName = SceneManager::NameOfKey(key);
  while (scenes.IsLoaded(_sceneName)) _sceneName += "'";
  scenes.SetActive(scenes.Open(_sceneName, SceneMode::Additive, [&] { room->FillScene(); }));
  co_await NextFrame(token);

  // Looked up anew by name, because the scene may have been unloaded during the frame that was
  // waited for.
  if (const Scene* scene = scenes.Find(_sceneName)) {
    for (const SceneObject* root : scene->Roots()) {
      if (auto* shell = root->GetInChildren<LiverCustomRoomAssetController>()) co_return shell;
    }
  }
  throw Canceled();
}

Task<Ref<StreamItemController>> LiverCustomRoomBuilder::CreateStreamItemAsync(
    Ref<SceneObject> parent, StreamItemData item, CancelToken token) {
  return StreamItemFactory::Build(parent, item, token);
}

}  // namespace Zorvan
