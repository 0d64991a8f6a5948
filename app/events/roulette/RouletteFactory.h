#pragma once

#include "app/world/builder/AreaObjectFactory.h"

namespace Zorvan {

class InteractableRoulette;

// Places the roulettes that the master data gives an area.
class RouletteFactory : public AreaObjectFactory {
 public:
  Task<> BuildAsync(AreaHandlerPtr handler, CancelToken token) override;

  static Task<Ref<InteractableRoulette>> CreateAsync(const MasterTalkTheme* talkTheme,
                                                     CancelToken token);
};

}  // namespace Zorvan
