/*
 * Finds the Expo tutorial texts of a phase; a phase can have several rows, and all of them are
 * given.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/ExpoTables.h"

namespace Zorvan {

class MasterExpoTutorialTextController : public MasterController<MasterExpoTutorialText> {
 public:
  using MasterController::MasterController;

  Rows<const MasterExpoTutorialText*> GetRecordByPhase(std::int32_t phase) const {
    return Data().Where(&MasterExpoTutorialText::Phase, phase);
  }
};

}  // namespace Zorvan
