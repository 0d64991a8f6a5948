#pragma once

#include "app/world/builder/AreaHandler.h"

namespace Zorvan {

class MainSystem;

// Places one kind of object in every area that is built; see AreaBuilder::AddFactory.
class AreaObjectFactory : public Component {
 public:
  void Init(Ref<MainSystem> system);
  // Once for an area, with its scene loaded and active, beside all other factories. What is made
  // without a parent goes with the area. A failure fails the whole build.
  virtual Task<> BuildAsync(AreaHandlerPtr handler, CancelToken token) = 0;

 protected:
  Ref<MainSystem> mainSystem;
};

}  // namespace Zorvan
