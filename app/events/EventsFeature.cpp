#include "app/events/EventsFeature.h"

#include "app/events/EventSceneParams.h"
#include "app/events/aquarium/AquariumFeature.h"
#include "app/events/expo/ExpoFeature.h"
#include "app/events/expo/doctor/ExpoDoctorFeature.h"
#include "app/events/expo/pavilion/PavilionFeature.h"
#include "app/events/expo/presentation/PresentationFeature.h"
#include "app/events/expo/tutorial/ExpoTutorialFeature.h"
#include "app/events/halloween/game/HalloweenGameFeature.h"
#include "app/events/halloween/level/HalloweenLevelFeature.h"
#include "app/events/halloween/player/HalloweenPlayerFeature.h"
#include "app/events/halloween/screens/HalloweenScreensFeature.h"
#include "app/events/halloween/zombie/HalloweenZombieFeature.h"
#include "app/events/riddle/host/RiddleHostFeature.h"
#include "app/events/riddle/room/RiddleRoomFeature.h"
#include "app/events/roulette/RouletteFeature.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterRiddleRoomEventController.h"
#include "app/user/holdings/CharacterSpecialEventDetailInventory.h"
#include "app/world/areas/AreaKinds.h"
#include "app/world/warp/JoinableEvents.h"

namespace Zorvan {

namespace {

SceneParamPtr EnterableRiddleRoom(const AreaDestination& to) {
  const CharacterSpecialEventDetailInventory& inventory = JoinableEvents::Inventory();
  for (const std::int32_t id : inventory.GetJoinableRiddleRooms()) {
    const MasterRiddleRoomEvent* event =
        MasterDataManager::Current().RiddleRoomEvent->GetRecordById(id);
    const MasterArea* area =
        event ? MasterRiddleRoomEventExtensions::TryGetAreaRecord(*event) : nullptr;
    if (!area || area->Id != to.Area.Id) continue;
    const bool isCleared = inventory.GetRiddleRoomByEventId(id)->LastClearedAt != DateTime();
    return std::make_shared<RiddleRoomSceneParams>(to.Area, to.Pose, event, isCleared);
  }
  return nullptr;
}

}  // namespace

void AddEventsFeature(MainSystem& mainSystem) {
  // LATER(events): these come with their scenes; the riddle rooms with a RiddleRoomGateAwaiter and
  // a Door that says why the player may not enter
  AreaKinds::Add({.Type = EnumAreaType::RIDDLE_ROOM,
                  .SceneName = "RiddleRoom",
                  .BuildParam = EnterableRiddleRoom});
  AreaKinds::Add({.Type = EnumAreaType::HALLOWEEN2023_STAGE,
                  .SceneName = "Halloween2023Stage",
                  .BuildParam = AreaKind::OpenToAll<Halloween2023StageSceneParams>});
  // LATER(events): MemberParts::Add: the MiniGamePlayer (InitMiniGamePlayerController)
  AddExpoFeature();
  AddExpoTutorialFeature(mainSystem);
  AddExpoDoctorFeature();
  AddPavilionFeature();
  AddPresentationFeature();
  AddRouletteFeature(mainSystem);
  AddAquariumFeature();
  AddHalloweenGameFeature();
  AddHalloweenLevelFeature();
  AddHalloweenPlayerFeature();
  AddHalloweenZombieFeature();
  AddHalloweenScreensFeature();
  AddRiddleRoomFeature();
  AddRiddleHostFeature();
}

}  // namespace Zorvan
