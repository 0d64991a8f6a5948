#pragma once

#include "app/world/builder/AreaObjectFactory.h"

namespace Zorvan {

// Puts the terminals of the karaoke rooms beside their doors.
class KaraokeTerminalFactory : public AreaObjectFactory {
 public:
  Task<> BuildAsync(AreaHandlerPtr handler, CancelToken token) override;
};

}  // namespace Zorvan
