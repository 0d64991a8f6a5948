#pragma once

#include <cstdlib>
#include <ctime>
#include <optional>
#include <string>

namespace Zorvan {

// This machine stands there, for as long as it lives: "CET-1CEST,M3.5.0,M10.5.0/3".
class TimeZone {
 public:
  explicit TimeZone(const char* rule) {
    if (const char* former = std::getenv("TZ")) _former = former;
    setenv("TZ", rule, 1);
    tzset();
  }
  ~TimeZone() {
    _former ? setenv("TZ", _former->c_str(), 1) : unsetenv("TZ");
    tzset();
  }
  TimeZone(const TimeZone&) = delete;

 private:
  std::optional<std::string> _former;
};

}  // namespace Zorvan
