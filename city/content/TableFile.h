#pragma once

#include <string>

#include "engine/record/Record.h"

namespace Zorvan {

// Reads a table that people keep in a text file into a list of records; city/README.md describes
// the format. Throws std::runtime_error that names file, line and column of a mistake.
void ReadTableFile(const std::string& path, const FieldType& listType, void* list);

template <IsRecord T>
List<T> ReadTableFile(const std::string& path) {
  List<T> rows;
  ReadTableFile(path, FieldTypeOf<List<T>>, &rows);
  return rows;
}

}  // namespace Zorvan
