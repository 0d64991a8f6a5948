#pragma once

#include <string>

#include "city/content/Calendar.h"
#include "engine/record/Record.h"

namespace Zorvan {

// The file in which a host keeps rows of their own, so that no update meets them.
std::string OwnTableOf(const std::string& path);
// Throws std::runtime_error when one below the folder is named like none of ours, for nobody reads it.
void CheckOwnTables(const std::string& folder);

// Reads a table that people keep in a text file into a list of records; city/README.md describes
// the format. Rows of the host's own file take the place of those that begin alike, or come last. Dates
// may name terms of the calendar. Throws std::runtime_error that names file, line and column of a mistake.
void ReadTableFile(const std::string& path, const FieldType& listType, void* list,
                   const Calendar& calendar = {});

template <IsRecord T>
List<T> ReadTableFile(const std::string& path, const Calendar& calendar = {}) {
  List<T> rows;
  ReadTableFile(path, FieldTypeOf<List<T>>, &rows, calendar);
  return rows;
}

}  // namespace Zorvan
