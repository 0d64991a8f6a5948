#pragma once

#include <string>

#include "city/content/Calendar.h"
#include "engine/record/Record.h"

namespace Zorvan {

// Reads a table that people keep in a text file into a list of records; city/README.md describes
// the format. Dates may name terms of the calendar. Throws std::runtime_error that names file, line
// and column of a mistake.
void ReadTableFile(const std::string& path, const FieldType& listType, void* list,
                   const Calendar& calendar = {});

template <IsRecord T>
List<T> ReadTableFile(const std::string& path, const Calendar& calendar = {}) {
  List<T> rows;
  ReadTableFile(path, FieldTypeOf<List<T>>, &rows, calendar);
  return rows;
}

}  // namespace Zorvan
