#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/record/Record.h"

namespace Zorvan {

struct RecordKind {
  const RecordInfo* Info;
  std::function<std::shared_ptr<void>()> New;
};

// Every record that an operation of the web API sends or receives, with all that they hold: the
// rows of the master data are among them.
std::vector<RecordKind> AllRecords();

}  // namespace Zorvan
