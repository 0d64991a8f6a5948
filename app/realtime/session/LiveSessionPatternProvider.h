/*
 * Supplies session id patterns from the server; LiveSessionManager passes it along when start
 * arguments are built.
 */
#pragma once

#include "app/realtime/session/ISessionPatternProvider.h"

namespace Zorvan {

class LiveSessionPatternProvider : public ISessionPatternProvider {
 public:
  Task<std::string> GetPatternAsync(std::string sessionName, CancelToken token) override;
};

}  // namespace Zorvan
