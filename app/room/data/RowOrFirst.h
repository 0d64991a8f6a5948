#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>

#include "engine/core/App.h"

namespace Zorvan {

// The first row takes the place of one that has been retired, which is reported. None of an empty
// table.
template <class TController>
auto RowOrFirst(const TController& table, std::int32_t id) {
  const auto* row = table.GetRecordById(id);
  if (row) return row;
  App::Current().ReportFailure(std::make_exception_ptr(
      std::out_of_range("a room has lost what it is made of, " + std::to_string(id))));
  return table.Data().FirstOrNone();
}

}  // namespace Zorvan
