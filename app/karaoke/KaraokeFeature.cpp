#include "app/karaoke/KaraokeFeature.h"

#include "app/karaoke/KaraokeSceneParams.h"
#include "app/karaoke/rooms/KaraokeService.h"
#include "app/karaoke/rooms/NetworkKaraokeReservationSynchronizer.h"
#include "app/karaoke/rooms/NetworkReconnectTimeSynchronizer.h"
#include "app/karaoke/sing/NetworkKaraokeLyricTimeSynchronizer.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterKaraokeRoomController.h"
#include "app/masterdata/controllers/MasterKaraokeRoomOpenSpanController.h"
#include "app/realtime/session/LiveServices.h"
#include "app/world/areas/AreaKinds.h"
#include "engine/karaoke/KaraokeLibrary.h"
#include "engine/realtime/ReplicatedTemplates.h"

namespace Zorvan {

namespace {

template <class TParams>
SceneParamPtr InOpeningHours(const AreaDestination& to) {
  const MasterDataManager& master = MasterDataManager::Current();
  const MasterKaraokeRoom* room = master.KaraokeRoom->TryGetRecordByAreaId(to.Area.Id);
  if (!room || !room->GroupId) return nullptr;
  if (!master.KaraokeRoomOpenSpan->GetAgendaByGroupId(*room->GroupId).IsHolding()) return nullptr;
  return std::make_shared<TParams>(to.Area, room, to.Pose);
}

// LATER(karaoke): these doors are KaraokeRoomPortalData, each with its terminal beside it
// (OnPlaced).
std::shared_ptr<AreaPortalData> NoDoor(const MasterAreaPortal*, const MasterArea*) {
  return nullptr;
}

// The objects that the members of a room share.
template <class T>
void AddSharedObject(const char* name) {
  ReplicatedTemplates::Register(name, [name] {
    SceneObject* object = SceneObject::Create(name);
    object->Add<ReplicatedObject>()->SetShared(true);
    object->Add<T>();
    return object;
  });
}

}  // namespace

void AddKaraokeFeature() {
  KaraokeLibrary::Install();
  LiveServices::Register<KaraokeService>();
  AddSharedObject<NetworkKaraokeReservationSynchronizer>("KaraokeReservations");
  AddSharedObject<NetworkReconnectTimeSynchronizer>("KaraokeReconnectTime");
  AddSharedObject<NetworkKaraokeLyricTimeSynchronizer>("KaraokeLyricTime");
  // LATER(karaoke): these come with their scenes and a KaraokeRoomGateAwaiter
  AreaKinds::Add({.Type = EnumAreaType::KARAOKE_FRONT,
                  .SceneName = "KaraokeFront",
                  .BuildParam = AreaKind::OpenToAll<KaraokeFrontSceneParams>});
  AreaKinds::Add({.Type = EnumAreaType::KARAOKE_ROOM,
                  .SceneName = "KaraokeRoom",
                  .BuildParam = InOpeningHours<KaraokeRoomSceneParams>,
                  .Door = NoDoor});
  AreaKinds::Add({.Type = EnumAreaType::KARAOKE_ARCHIVE_ROOM,
                  .SceneName = "KaraokeSingleRoom",
                  .BuildParam = InOpeningHours<KaraokeSingleRoomSceneParams>,
                  .Door = NoDoor});
  // LATER(karaoke): the rooms' four chat commands: CommandProcessor::Add, SendCommandProcessor::Add
  // LATER(karaoke): LiveCharacterTapController::AddProfileCheck: an OK dialog while the player
  // sings
}

}  // namespace Zorvan
