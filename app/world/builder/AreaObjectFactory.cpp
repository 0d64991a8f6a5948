/*
 * Stores the main system for the derived factories to use.
 */
#include "app/world/builder/AreaObjectFactory.h"

#include "app/core/MainSystem.h"

namespace Zorvan {

void AreaObjectFactory::Init(Ref<MainSystem> system) {
  mainSystem = system;
}

}  // namespace Zorvan
