/*
 * Gives access to the conversation NPC table through the base controller, with no lookups of its
 * own.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/NpcTables.h"

namespace Zorvan {

class MasterConversationNpcController : public MasterController<MasterConversationNpc> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
