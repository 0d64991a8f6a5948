#pragma once

#include "app/world/builder/AreaObjectFactory.h"

namespace Zorvan {

// Places the signs of a street.
class SignageFactory : public AreaObjectFactory {
 public:
  Task<> BuildAsync(AreaHandlerPtr handler, CancelToken token) override;
};

}  // namespace Zorvan
