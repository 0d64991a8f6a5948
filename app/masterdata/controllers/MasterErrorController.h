#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/TextTables.h"

namespace Zorvan {

class MasterErrorController : public MasterController<MasterError> {
 public:
  using MasterController::MasterController;

  // The message for the number of a response code; empty when there is none.
  String GetErrorTextById(int32_t id) const;
};

}  // namespace Zorvan
