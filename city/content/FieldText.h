#pragma once

#include <string_view>

#include "engine/record/Field.h"

namespace Zorvan {

// Reads a value from the plain text that forms, queries and the files of the master tables hold.
// False when the text is no such value.
bool ReadFieldText(const FieldType& type, std::string_view text, void* field);

}  // namespace Zorvan
