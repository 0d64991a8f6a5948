#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// A flag that the server keeps for the user.
struct SystemFlagDetail {
  RECORD(SystemFlagDetail,
         (String, Label, Required),
         (String, Value, Required),
         (DateTime, CreatedAt, Required),
         (DateTime, UpdatedAt, Required));
};

}  // namespace Zorvan
