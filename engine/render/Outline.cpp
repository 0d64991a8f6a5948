/*
 * Lists enabled outlines in the current render world by raw pointer, so OnDisabled must take them
 * out again. Hiding all is counted apart and leaves that list alone.
 */
#include "engine/render/Outline.h"

#include "engine/core/AppStatic.h"
#include "engine/core/Holds.h"
#include "engine/render/frame/RenderWorld.h"

namespace Zorvan {

namespace {

const AppStatic<Holds> Hiding;

}  // namespace

std::shared_ptr<void> Outline::HideAll() {
  return Hiding->Take();
}

bool Outline::AreAllHidden() {
  return Hiding->IsAny();
}

void Outline::OnEnabled() {
  RenderWorld::Current().Outlines.push_back(this);
}

void Outline::OnDisabled() {
  std::erase(RenderWorld::Current().Outlines, this);
}

}  // namespace Zorvan
