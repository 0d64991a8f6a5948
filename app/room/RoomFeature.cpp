/*
 * Plugs rooms into the rest of the app at start: component kinds, room data, scenes, the side menu
 * entry, the visiting service and the handler for custom rooms. AddRoomFeature does the wiring,
 * and the small functions above it are the callbacks it hands out. The world code thus reaches
 * custom rooms through CustomRooms and AreaBuilder, and the calls end in
 * LiverCustomRoomDataManager.
 */
#include "app/room/RoomFeature.h"

#include "app/api/facade/NetworkClient.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/realtime/session/LiveServices.h"
#include "app/room/build/LiverCustomAreaHandler.h"
#include "app/room/data/LiverCustomRoomDataManager.h"
#include "app/room/data/RoomDataManagerProvider.h"
#include "app/room/myroom/MyRoomScene.h"
#include "app/room/myroom/SideMenuMyRoomButton.h"
#include "app/room/shell/RoomDoorController.h"
#include "app/room/visit/NetworkRoomModel.h"
#include "app/room/visit/UserRoomScene.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/sidemenu/GlobalSideMenuPanel.h"
#include "app/world/areas/AreaSceneParams.h"
#include "app/world/areas/AreasFeature.h"
#include "app/world/areas/CustomRooms.h"
#include "app/world/builder/AreaBuilder.h"
#include "app/world/building/BuildingAreaSceneParam.h"
#include "app/world/building/BuildingRoomWithFloorData.h"
#include "engine/core/SceneManager.h"
#include "engine/realtime/ReplicatedTemplates.h"

namespace Zorvan {

namespace {

// Chooses the handler by the actual type of the parameters: a common area is tried first, then a
// room in a building. The second cast is to a reference, so other parameters throw std::bad_cast
// instead of giving null. The room detail is dereferenced in both cases and must be set.
std::shared_ptr<AreaHandler> CreateCustomRoomHandler(const SceneParam& params) {
  if (const auto* area = dynamic_cast<const MasterAreaSceneParams*>(&params)) {
    return std::make_shared<LiverCustomCommonAreaHandler>(*area->MasterArea,
                                                          *area->LiverCustomRoomDetail);
  }
  const auto& building = dynamic_cast<const BuildingAreaSceneParam&>(params);
  return std::make_shared<LiverCustomBuildingAreaHandler>(*building.BuildingRoomWithFloorData,
                                                          *building.LiverCustomRoomDetail);
}

// Asked of the provider at every call rather than kept, since the provider is cleaned up when the
// main system ends.
std::shared_ptr<LiverCustomRoomDataManager> CustomRoomData() {
  return RoomDataManagerProvider::GetManager<LiverCustomRoomDataManager>();
}

// The id is taken by value, so the coroutine holds its own copy while it is suspended.
Task<CustomRooms::Detail> LoadCustomRoom(std::string roomId, CancelToken token) {
  co_return co_await CustomRoomData()->GetRoomDataAsync(roomId, token);
}

Task<CustomRooms::Detail> FindCustomRoomUpdate(CustomRooms::Detail room, CancelToken token) {
  co_return co_await CustomRoomData()->FindUpdateAsync(room, token);
}

Task<CustomRooms::Detail> WaitForCustomRoomUpdate(CustomRooms::Detail room, CancelToken token) {
  co_return co_await CustomRoomData()->WaitForUpdateAsync(room, token);
}

// Searches the loaded scenes at each call and gives the objects that own the doors, not the
// controllers; without doors the list is empty.
std::vector<Ref<SceneObject>> CustomRoomDoors() {
  std::vector<Ref<SceneObject>> doors;
  for (auto* door : App::Current().Scenes().FindAll<RoomDoorController>()) {
    doors.push_back(door->Owner());
  }
  return doors;
}

}  // namespace

void AddRoomFeature(MainSystem& mainSystem) {
  AddRoomKinds();
  // Comes before the callbacks are handed out, because they get their data manager from this
  // provider.
  RoomDataManagerProvider::Init(mainSystem.NetworkClient, mainSystem.MasterData.Get());
  mainSystem.LifeToken().OnCancel(RoomDataManagerProvider::CleanUp);
  // The functions are matched by position: setting, id, load, find an update, wait for an update,
  // doors. Keep this order when changing one.
  CustomRooms::KeptBy({[](const LiverCustomRoomDetail& room) { return room.Setting; },
                       [](const LiverCustomRoomDetail& room) { return room.RoomId; },
                       LoadCustomRoom, FindCustomRoomUpdate, WaitForCustomRoomUpdate,
                       CustomRoomDoors});

  RegisterAreaScene<MyRoomScene>();
  mainSystem.GlobalUIManager->SideMenu().AddEntry<SideMenuMyRoomButton>(
      {.Icon = "home",
       .Caption = Texts::ReturnToMyRoomText,
       .Place = 30,
       .WideTemplate = "SideMenu/Wide"});

  RegisterAreaScene<UserRoomScene>();
  LiveServices::Register<UserRoomService>();
  // Ties the template key to the function that builds the network room.
  ReplicatedTemplates::Register(NetworkRoomModel::TemplateKey, NetworkRoomModel::Create);

  // A plain assignment, so it replaces a handler factory set earlier.
  mainSystem.AreaBuilder->CreateCustomRoomHandler = CreateCustomRoomHandler;
}

}  // namespace Zorvan
