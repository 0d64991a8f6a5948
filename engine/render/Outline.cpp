#include "engine/render/Outline.h"

#include "engine/core/AppStatic.h"
#include "engine/render/frame/RenderWorld.h"

namespace Zorvan {

namespace {

const AppStatic<std::weak_ptr<void>> Hiding;

}  // namespace

std::shared_ptr<void> Outline::HideAll() {
  std::shared_ptr<void> hiding = Hiding->lock();
  if (!hiding) *Hiding = hiding = std::make_shared<char>();
  return hiding;
}

bool Outline::AreAllHidden() {
  return !Hiding->expired();
}

void Outline::OnEnabled() {
  RenderWorld::Current().Outlines.push_back(this);
}

void Outline::OnDisabled() {
  std::erase(RenderWorld::Current().Outlines, this);
}

}  // namespace Zorvan
