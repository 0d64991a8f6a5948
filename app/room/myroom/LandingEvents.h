#pragma once

#include <vector>

#include "app/api/ops/system/SystemInformation.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

// The notices that greet the user at home, the most important first.
class LandingEvents {
 public:
  LandingEvents(const List<SystemInformations>& notices, DateTime now);

  const std::vector<SystemInformations>& Current() const { return _current; }
  // Known faults show once by themselves, but are nothing to look up.
  std::vector<SystemInformations> ForButton() const;
  std::vector<SystemInformations> Unread() const;

 private:
  std::vector<SystemInformations> _current;
};

}  // namespace Zorvan
