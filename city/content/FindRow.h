#pragma once

#include "engine/record/List.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

// The first row that passes the test; none without one.
template <class T, class Test>
const T* FindRow(const List<T>& rows, const Test& test) {
  for (const T& row : rows) {
    if (test(row)) return &row;
  }
  return nullptr;
}

// The row with this id.
template <class T>
const T* FindId(const List<T>& rows, std::int64_t id) {
  return FindRow(rows, [id](const T& row) { return row.Id == id; });
}

inline bool IsBetween(DateTime now, DateTime open, DateTime close) {
  return open <= now && now < close;
}

}  // namespace Zorvan
