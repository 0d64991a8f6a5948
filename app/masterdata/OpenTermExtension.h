#pragma once

#include <concepts>
#include <optional>

#include "app/masterdata/Term.h"

namespace Zorvan {

// Rows that are in force for a term, by the columns that say so.
template <class T>
concept IContainOpenTerm = requires(const T& row) {
  { row.OpenAt } -> std::same_as<const DateTime&>;
  { row.CloseAt } -> std::same_as<const DateTime&>;
};
template <class T>
concept IContainOpenTerm2 = requires(const T& row) {
  { row.StartAt } -> std::same_as<const DateTime&>;
  { row.EndAt } -> std::same_as<const DateTime&>;
};
// Without a beginning the row has always been in force, without an end it always will be.
template <class T>
concept IContainOpenTermNullable = requires(const T& row) {
  { row.OpenAt } -> std::same_as<const std::optional<DateTime>&>;
  { row.CloseAt } -> std::same_as<const std::optional<DateTime>&>;
};

// The term tests of such rows, against the server time:
//   if (OpenTermExtension::IsOpen(*portal)) …
//   Data().Where(OpenTermExtension::WhenOpen)
struct OpenTermExtension {
  static Term OpenTerm(const IContainOpenTerm auto& row) { return {row.OpenAt, row.CloseAt}; }
  static Term OpenTerm(const IContainOpenTerm2 auto& row) { return {row.StartAt, row.EndAt}; }
  static Term OpenTerm(const IContainOpenTermNullable auto& row) {
    return {row.OpenAt.value_or(DateTime::MinValue()), row.CloseAt.value_or(DateTime::MaxValue())};
  }

  template <class T>
  static bool IsOpen(const T& row) {
    return OpenTerm(row).IsOpen();
  }
  template <class T>
  static bool IsClose(const T& row) {
    return OpenTerm(row).IsClose();
  }

  static constexpr auto WhenOpen = [](const auto* row) { return IsOpen(*row); };
};

}  // namespace Zorvan
