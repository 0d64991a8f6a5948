#include "engine/render/Outline.h"

#include "engine/render/frame/RenderWorld.h"

namespace Zorvan {

void Outline::OnEnabled() {
  RenderWorld::Current().Outlines.push_back(this);
}

void Outline::OnDisabled() {
  std::erase(RenderWorld::Current().Outlines, this);
}

}  // namespace Zorvan
