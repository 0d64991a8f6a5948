/*
 * Registers a factory for each area scene under the scene's own name. When a factory runs, it
 * creates an object of that name and adds the scene to it as a component.
 */
#include "app/core/areas/AreaScenes.h"

#include "app/core/areas/BackstageScene.h"
#include "app/core/areas/IndoorOfflineScene.h"
#include "app/core/areas/IndoorScene.h"
#include "app/core/areas/MeetAndGreetScene.h"
#include "app/core/areas/RoofScene.h"
#include "app/core/areas/WaitingRoomScene.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

namespace {

template <class TScene>
void RegisterScene() {
  const std::string name = SceneNameOf<TScene>();
  // The name is captured by copy because the factory may run after this function has returned.
  App::Current().Scenes().Register(name, [name] { SceneObject::Create(name)->Add<TScene>(); });
}

}  // namespace

void AreaScenes::Register() {
  RegisterScene<IndoorScene>();
  RegisterScene<IndoorOfflineScene>();
  RegisterScene<RoofScene>();
  RegisterScene<WaitingRoomScene>();
  RegisterScene<MeetAndGreetScene>();
  RegisterScene<BackstageScene>();
}

}  // namespace Zorvan
