/*
 * Decides once, at creation, whether the mirror is on; scenes loaded later do not change it.
 */
#include "app/room/furniture/InteriorGlass.h"

#include "engine/core/App.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

void InteriorGlass::OnCreate() {
  const SceneManager& scenes = App::Current().Scenes();
  _mirror->SetActive(scenes.IsLoaded("MyRoom") || scenes.IsLoaded("UserRoom"));
}

}  // namespace Zorvan
