#pragma once

#include <map>
#include <string>

#include "engine/time/DateTime.h"

namespace Zorvan {

// Slows down what a stranger may do again and again, such as guess a password: after so many at
// once there is one more each minute.
class Tries {
 public:
  explicit Tries(int atOnce) : _credit(TimeSpan::FromMinutes(atOnce)) {}

  // False when there is none left for now. Some cost as much as several.
  bool Take(const std::string& name, DateTime now, int price = 1);
  // For one that should not have counted. The others still do: who knows one password must not get
  // new guesses at another.
  void GiveBack(const std::string& name);

 private:
  const TimeSpan _credit;
  // When all tries are paid for.
  std::map<std::string, DateTime> _debts;
  DateTime _nextSweep;
};

}  // namespace Zorvan
