/*
 * Gives static access to the master and player data of MainSystem, whose instance must exist
 * before either call.
 */
#pragma once

#include "app/core/MainSystem.h"

namespace Zorvan {

struct MasterCallAndResponseMotionGroupExtensions {
  static MasterDataManager& master() { return *MainSystem::Instance()->MasterData; }
  static PlayerDataManager& player() { return *MainSystem::Instance()->PlayerData; }
};

}  // namespace Zorvan
