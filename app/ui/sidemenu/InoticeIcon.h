#pragma once

namespace Zorvan {

// An entry of the side menu with a mark; it is brought up to date whenever the menu opens.
class InoticeIcon {
 public:
  virtual ~InoticeIcon() = default;
  virtual void UpdateNoticeIcon() = 0;
};

}  // namespace Zorvan
