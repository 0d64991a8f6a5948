#pragma once

#include <string>
#include <vector>

#include "city/content/Calendar.h"
#include "engine/record/Record.h"

namespace Zorvan {

// Reads a table that people keep in a text file into a list of records; city/README.md describes
// the format. Dates may name terms of the calendar. Throws std::runtime_error that names file, line and
// column of a mistake. With `hostsMistakes`, those in the host's own rows are added there, and the rows
// left out.
void ReadTableFile(const std::string& path, const FieldType& listType, void* list,
                   const Calendar& calendar = {}, std::vector<std::string>* hostsMistakes = nullptr);

template <IsRecord T>
List<T> ReadTableFile(const std::string& path, const Calendar& calendar = {},
                      std::vector<std::string>* hostsMistakes = nullptr) {
  List<T> rows;
  ReadTableFile(path, FieldTypeOf<List<T>>, &rows, calendar, hostsMistakes);
  return rows;
}

}  // namespace Zorvan
