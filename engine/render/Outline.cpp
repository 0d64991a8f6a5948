#include "engine/render/Outline.h"

#include "engine/core/AppStatic.h"
#include "engine/render/frame/RenderWorld.h"

namespace Zorvan {

namespace {

const AppStatic<bool> OutlinesAreHidden;

}  // namespace

void Outline::SetAllHidden(bool areHidden) {
  *OutlinesAreHidden = areHidden;
}

bool Outline::AreAllHidden() {
  return *OutlinesAreHidden;
}

void Outline::OnEnabled() {
  RenderWorld::Current().Outlines.push_back(this);
}

void Outline::OnDisabled() {
  std::erase(RenderWorld::Current().Outlines, this);
}

}  // namespace Zorvan
