#pragma once

#include <stdexcept>
#include <string>

#include "engine/device/DeviceInfo.h"

namespace Zorvan {

// What keeps the app from starting, in words for its user.
class StartError : public std::runtime_error {
 public:
  StartError(const std::string& english, std::string japanese)
      : std::runtime_error(english), _japanese(std::move(japanese)) {}
  // Any other error; what it says itself comes last, for a report.
  static StartError From(const std::exception& error);

  void TellOnTerminal() const;
  // Returns when the user has read it.
  void TellInWindow() const;

 private:
  std::string TextIn(SystemLanguage language) const;

  std::string _japanese;
};

}  // namespace Zorvan
