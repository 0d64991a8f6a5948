/*
 * Gives static access to the current master and player data, asking each manager itself rather
 * than going through MainSystem.
 */
#pragma once

#include "app/core/PlayerDataManager.h"
#include "app/masterdata/MasterDataManager.h"

namespace Zorvan {

struct MasterLiverRankRoomGroupExtensions {
  static MasterDataManager& master() { return MasterDataManager::Current(); }
  static PlayerDataManager& player() { return PlayerDataManager::Current(); }
};

}  // namespace Zorvan
