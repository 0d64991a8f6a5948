#pragma once

#include "engine/core/Component.h"
#include "engine/core/Task.h"

namespace Zorvan {

// One of the motions of a panel that folds away, such as the minimap.
class SideMenuAnimation : public Component {
 public:
  virtual void Initialize() = 0;
  virtual void OpenImmediate() = 0;
  virtual void CloseImmediate() = 0;
  virtual Task<> OpenAsync(CancelToken token) = 0;
  virtual Task<> CloseAsync(CancelToken token) = 0;
};

}  // namespace Zorvan
