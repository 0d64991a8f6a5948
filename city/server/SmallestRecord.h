#pragma once

#include <string>

#include "engine/record/Record.h"

namespace Zorvan {

// The JSON of the smallest valid record: required texts are "", lists empty, nested records filled
// the same way.
std::string SmallestRecordJson(const RecordInfo& info);

// Gives a record what it requires but lacks, in the same way.
void FillRequiredFields(const RecordInfo& info, void* record);

}  // namespace Zorvan
