#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "app/avatar/character/LiveCharacter.h"
#include "app/core/util/TransformPoint.h"
#include "app/world/areas/views/IndoorMainView.h"

namespace Zorvan {

class LiverCustomRoomDetail;
struct MasterLiverRoomCustomizeSetting;

// What indoor areas and stream rooms do alike when they show a performer's own room.
struct CustomRooms {
  using Detail = std::shared_ptr<const LiverCustomRoomDetail>;

  // Who keeps these rooms registers how to get at them.
  struct Keeper {
    std::function<const MasterLiverRoomCustomizeSetting*(const LiverCustomRoomDetail& room)> SettingOf;
    std::function<std::string(const LiverCustomRoomDetail& room)> IdOf;
    std::function<Task<Detail>(std::string roomId, CancelToken token)> Load;
    // The server's version if it is newer than this one, else none.
    std::function<Task<Detail>(Detail room, CancelToken token)> FindUpdate;
    // The first version on the server that is newer than this one.
    std::function<Task<Detail>(Detail room, CancelToken token)> WaitForUpdate;
    // Of the room that the player is in.
    std::function<std::vector<Ref<SceneObject>>()> Doors;
  };
  static void KeptBy(Keeper keeper);

  // None for no room, and for the empty id.
  static const MasterLiverRoomCustomizeSetting* SettingOf(const Detail& room);
  // Empty for no room.
  static std::string IdOf(const Detail& room);
  static Task<Detail> LoadAsync(std::string roomId, CancelToken token);
  // As it is now: whoever comes back to a room knows it as it was when they left, and may have
  // furnished it anew themselves.
  static Task<Detail> RefreshAsync(Detail room, CancelToken token);
  static Task<Detail> WaitForUpdateAsync(Detail room, CancelToken token);
  static TransformPoint SpawnPointOf(const Detail& room);

  // Such a room has neither a navigation mesh nor a portal, and is entered anew when it changes.
  template <class TScene>
  static void SetUp(Ref<TScene> scene, Ref<IndoorMainView> view, Detail room) {
    if (!room) return;
    LiveCharacterSetting::EnableNavmesh() = false;
    view->SetExitButtonEnable([scene] { return scene->LeaveRoomAsync(); });
    WatchDoors(view);
    ReloadOnUpdateAsync(scene, room).Forget();
  }

 private:
  static void WatchDoors(Ref<IndoorMainView> view);
  // Cancelled as soon as the player is on the way to somewhere else.
  static Task<Detail> WaitForReloadAsync(Detail room, CancelToken sceneLife);

  template <class TScene>
  static Task<> ReloadOnUpdateAsync(Ref<TScene> scene, Detail room) {
    const Detail updated = co_await WaitForReloadAsync(room, scene->LifeToken());
    scene->Reload(updated);
  }
};

}  // namespace Zorvan
