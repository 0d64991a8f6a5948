#pragma once

#include <string_view>

#include "engine/core/SceneManager.h"
#include "tour/Visitor.h"

namespace Zorvan {

// The first active thing of this name outside all canvases; "a/b" is a "b" below an "a".
inline SceneObject* InWorld(Visitor& who, std::string_view path) {
  const std::string_view name = path.substr(0, path.find('/'));
  for (const Scene* scene : who.GetApp().Scenes().Loaded()) {
    for (SceneObject* root : scene->Roots()) {
      for (SceneObject* each : root->Descendants()) {
        if (each->Name() != name) continue;
        return name == path ? each : each->FindDescendant(path.substr(name.size() + 1));
      }
    }
  }
  return nullptr;
}

}  // namespace Zorvan
