#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/NpcTables.h"

namespace Zorvan {

class MasterConversationNpcSystemSerifController
    : public MasterController<MasterConversationNpcSystemSerif> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
