#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>

#include "engine/time/DateTime.h"

namespace Zorvan {

class Database;

// What nobody asks for again goes after a time, a few rows at each step: nobody waits for it, and in
// the course of a day or two it has been everywhere.
class Tidying {
 public:
  explicit Tidying(bool keepsGuests = false) : _keepsGuests(keepsGuests) {}

  // With the calls that come in.
  void Step(Database& db, DateTime now);

 private:
  bool MayForgetGuests(DateTime now);

  const bool _keepsGuests;
  std::optional<DateTime> _awakeSince, _lastStep;
  std::size_t _rule = 0;
  std::int64_t _reached = 0;
};

}  // namespace Zorvan
