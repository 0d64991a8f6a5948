#pragma once

#include "app/core/SceneTransitionManager.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

class MainSystem;

// The area scenes and their builder; before the features that add factories to it.
void AddAreasFeature(MainSystem& mainSystem);

// A scene that is nothing but its main component until that builds an area.
template <class TScene>
void RegisterAreaScene() {
  const std::string name = SceneNameOf<TScene>();
  App::Current().Scenes().Register(name, [name] {
    const Ref<Component> main = SceneObject::Create(name)->Add<TScene>();
    // Nobody would lead the user out of it.
    if (!main) throw SceneError("\"" + name + "\" could not be made");
  });
}

}  // namespace Zorvan
