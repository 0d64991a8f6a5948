/*
 * Registers a step that gives members on the Halloween stage the model and view which carry
 * gadgets and skills between players.
 */
#include "app/events/halloween/player/HalloweenPlayerFeature.h"

#include "app/core/PlayerDataManager.h"
#include "app/events/halloween/player/NetworkHalloweenPlayerView.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/realtime/avatars/MemberParts.h"

namespace Zorvan {

void AddHalloweenPlayerFeature() {
  // Only on the stage: nobody else pays for it.
  MemberParts::AddToTemplate([](SceneObject& member) {
    // Read when the step runs, not when it is registered; without an area nothing is added.
    const Box<MasterArea>& area = PlayerDataManager::Current().CurrentArea();
    if (!area || area->Type != EnumAreaType::HALLOWEEN2023_STAGE) return;
    member.Add<NetworkHalloweenPlayerModel>();
    member.Add<NetworkHalloweenPlayerView>();
  });
}

}  // namespace Zorvan
