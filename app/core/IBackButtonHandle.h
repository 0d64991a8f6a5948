#pragma once

namespace Zorvan {

class IBackButtonHandle {
 public:
  virtual ~IBackButtonHandle() = default;
  // True when the press was used; then nobody else is asked.
  virtual bool BackButtonPressHandle() = 0;
};

}  // namespace Zorvan
