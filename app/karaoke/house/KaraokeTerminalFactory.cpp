/*
 * Goes through the karaoke rooms of the master data and places, in the area being built, the
 * terminal that a room names, if that terminal's row belongs to this area. A terminal is
 * instantiated, named, posed and then told the id of its room, which its portal needs to lead
 * there. The rooms take turns: one terminal's task is awaited before the next room is looked at.
 */
#include "app/karaoke/house/KaraokeTerminalFactory.h"

#include <stdexcept>

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/karaoke/house/InteractableKaraokeRoomPortal.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterKaraokeRoomController.h"
#include "app/masterdata/controllers/MasterKaraokeTerminalController.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/world/builder/AreaHandler.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

namespace {

// `row` is held by reference across the wait for the asset, which works because the caller awaits
// this task on the spot. Row 12 adds "[12]" to the name.
Task<> PlaceTerminalAsync(const MasterKaraokeTerminal& row, std::int32_t roomId,
                          CancelToken token) {
  const Ref<SceneObject> terminal = co_await MainSystem::Instance()->RemoteAssets->InstantiateAsync(
      row.AssetId.Str(), nullptr, token);
  // Peers number the things of a place in the order of their names.
  terminal->SetName(terminal->Name() + "[" + std::to_string(row.Id) + "]");
  terminal->SetPositionAndRotation(MasterKaraokeTerminalExtensions::WorldPosition(row),
                                   MasterKaraokeTerminalExtensions::WorldRotation(row));
  auto* door = terminal->GetInChildren<InteractableKaraokeRoomPortal>(true);
  // Where the thing is lost, its bare model has its name.
  if (!door) throw std::invalid_argument(row.AssetId.Str() + " leads into no room");
  door->SetID(roomId);
}

}  // namespace

Task<> KaraokeTerminalFactory::BuildAsync(AreaHandlerPtr handler, CancelToken token) {
  const MasterArea* area = handler->DataAs<MasterArea>();
  if (!area) co_return;
  const MasterDataManager& master = MasterDataManager::Current();
  for (const MasterKaraokeRoom* room : master.KaraokeRoom->Data()) {
    // A room without a terminal is looked up as 0, and where no row is found the room is skipped.
    const auto* row = master.KaraokeTerminal->GetRecordById(room->KaraokeTerminalId.value_or(0));
    if (row && row->AreaId == area->Id)
      co_await OrNone(PlaceTerminalAsync(*row, room->Id, token), token);
  }
}

}  // namespace Zorvan
