/*
 * Opens the table of riddle room spans, from which the events take their terms by span id.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RiddleRoomTables.h"

namespace Zorvan {

class MasterRiddleRoomOpenSpanController : public MasterController<MasterRiddleRoomOpenSpan> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
