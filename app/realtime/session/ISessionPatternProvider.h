#pragma once

#include <string>

#include "engine/core/Task.h"

namespace Zorvan {

// The server's word that sets sessions of one name apart; empty as a rule.
class ISessionPatternProvider {
 public:
  virtual ~ISessionPatternProvider() = default;
  virtual Task<std::string> GetPatternAsync(std::string sessionName, CancelToken token) = 0;
};

}  // namespace Zorvan
