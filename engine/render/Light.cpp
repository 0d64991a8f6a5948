/*
 * Lists a light in the current RenderWorld for as long as it is enabled.
 */
#include "engine/render/Light.h"

#include "engine/render/frame/RenderWorld.h"

namespace Zorvan {

void Light::OnEnabled() {
  RenderWorld::Current().Lights.push_back(this);
}

void Light::OnDisabled() {
  std::erase(RenderWorld::Current().Lights, this);
}

}  // namespace Zorvan
