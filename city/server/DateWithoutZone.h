#pragma once

#include <string>

#include "engine/record/Record.h"

namespace Zorvan {

// Names the first date in a record that was given without a time zone, and would mean something else
// on each machine; empty when there is none. Days of the calendar need no zone, nor does a date that
// nobody has set.
std::string DateWithoutZone(const RecordInfo& info, const void* record);

}  // namespace Zorvan
