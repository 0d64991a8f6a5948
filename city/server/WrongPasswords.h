#pragma once

#include <map>
#include <string>

#include "engine/time/DateTime.h"

namespace Zorvan {

// Slows down guessing: after a few tries at one name there is one more each minute.
class WrongPasswords {
 public:
  // Counts a try as wrong until it is forgiven, so that tries at the same time count too. False
  // when there is none left for now.
  bool TakeTry(const std::string& name, DateTime now);
  void Forgive(const std::string& name) { _debts.erase(name); }

 private:
  // When all tries are paid for.
  std::map<std::string, DateTime> _debts;
  DateTime _nextSweep;
};

}  // namespace Zorvan
