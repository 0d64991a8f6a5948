#pragma once

#include "app/core/SceneTransitionManager.h"
#include "app/ui/layout/UiLayers.h"
#include "engine/assets/Template.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"
#include "engine/ui/Canvas.h"

namespace Zorvan {

// A scene that is one screen: its main component on a canvas, built from the component's template.
template <class TScene>
void RegisterSceneScreen(const std::string& sceneName = SceneNameOf<TScene>()) {
  App::Current().Scenes().Register(sceneName, [] {
    const Canvas* canvas = Canvas::Create(Template::ShortNameOf<TScene>(), UiLayers::Views);
    Template::Instantiate<TScene>(canvas->Owner());
  });
}

}  // namespace Zorvan
